import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { ALREADY_ENROLLED } from '../place/place-check.ts';
import { isFull, isPast, playersOf } from './players.ts';
import type { Tournament } from './tournament-record.ts';

/** Shown to the member. Undefined if the person can enter. */
export function entryRefusedReason(
  tournament: Tournament | null,
  memberKey: string,
  today: CalendarDay,
): string | undefined {
  if (!tournament) return 'This tournament is no longer available';
  if (playersOf(tournament).includes(memberKey)) return ALREADY_ENROLLED;
  if (isPast(tournament.LastEnrolmentDate, today)) return 'You are past Last Date';
  return isFull(tournament) ? 'Tournament is full' : undefined;
}
