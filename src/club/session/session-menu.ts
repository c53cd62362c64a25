import { sortedByField } from '../../services/lists/sorting.ts';

/** An entry in the menu below the session list. It opens one of the list's screens. */
export interface SessionMenuEntry {
  IsEnable?: boolean;
  Sequence: number;
  Code: number | string;
  DisplayName: string;
  /** Empty if the entry has a picture instead. */
  Icon: string;
  ImageUrl?: string;
}

export type ListScreen = 'sessions' | 'venues' | 'categories' | 'activities' | 'none';

const screens: Readonly<Record<string, ListScreen>> = {
  0: 'sessions',
  1: 'venues',
  2: 'categories',
  3: 'activities',
};

export function sessionMenuPath(parentClubKey: string): string {
  return `Menu/Type2/SessionMenu/${parentClubKey}`;
}

export function visibleMenuEntries<Entry extends SessionMenuEntry>(
  entries: readonly Entry[],
): Entry[] {
  return sortedByField(
    entries.filter(({ IsEnable }) => IsEnable === true),
    'Sequence',
  );
}

/** A club without a menu shows its activities. */
export function screenOf(entry: SessionMenuEntry | undefined): ListScreen {
  return entry ? (screens[Number(entry.Code)] ?? 'none') : 'activities';
}
