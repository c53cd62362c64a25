/*
 * Holds the shape of a club's tab configuration rows, the path they are stored under and their
 * conversion into menu entries.
 */
import type { MenuEntry } from '../../services/settings/shared-services.ts';

/** A row of the club's tab configuration. The row whose role is -1 describes the layout. */
export interface TabConfigRow {
  IsVisible: boolean;
  Role: number | string;
  IsTabView?: boolean;
  DisplayText: string;
  Component: string;
  Icon: string;
  Type: number | string;
  Level: number | string;
  TabSequenceNo: number;
}

export function tabConfigPath(parentClubKey: string): string {
  return `TabConfig/Member/${parentClubKey}`;
}

export function isLayoutRow(row: Pick<TabConfigRow, 'Role'>): boolean {
  // Role can be stored as a number or as text, so -1 and "-1" both count.
  return Number(row.Role) === -1;
}

/**
 * IsVisible and IsTabView aren't carried over, so check them on the row.
 */
export function menuEntry(row: TabConfigRow): MenuEntry {
  return {
    Title: row.DisplayText || row.Component,
    Component: row.Component,
    Icon: row.Icon,
    Role: row.Role,
    Type: row.Type,
    Level: row.Level,
    TabSequenceNo: row.TabSequenceNo,
  };
}
