import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { ALREADY_ENROLLED } from '../place/place-check.ts';
import { isEnrolmentOver, isFull, playersOf } from './players.ts';
import { isCancelled, type Tournament } from './tournament-record.ts';

export const NOT_YET_OPEN = "This tournament isn't open for entries yet. Please contact the club.";
export const CANCELLED = 'This tournament has been cancelled.';

/** Why nobody can enter a tournament now. Undefined if it's open for entries. */
export function entriesClosedReason(
  tournament: Tournament,
  today: CalendarDay,
): string | undefined {
  if (isCancelled(tournament)) return CANCELLED;
  if (isEnrolmentOver(tournament, today)) return 'The last date to enrol has passed';
  // New entries go into the last group.
  if (!Object.keys(tournament.Group ?? {}).length) return NOT_YET_OPEN;
  return isFull(tournament) ? 'Tournament is full' : undefined;
}

/** Shown to the member. Undefined if the person can enter. */
export function entryRefusedReason(
  tournament: Tournament | null,
  memberKey: string,
  today: CalendarDay,
): string | undefined {
  if (!tournament) return 'This tournament is no longer available';
  if (playersOf(tournament).includes(memberKey)) return ALREADY_ENROLLED;
  return entriesClosedReason(tournament, today);
}
