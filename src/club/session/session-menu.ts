import { sortedByField } from '../../services/lists/sorting.ts';

/** An entry at the foot of the session list; each leads to one of the list's screens. */
export interface SessionMenuEntry {
  IsEnable?: boolean;
  Sequence: number;
  Code: number | string;
  DisplayName: string;
  /** Empty when the entry shows a picture. */
  Icon: string;
  ImageUrl?: string;
}

/** A part of the session list that fills the screen. */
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
