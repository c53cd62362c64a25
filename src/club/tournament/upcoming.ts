import { calendarDay } from '../../services/calendar/calendar-day.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { Tournament } from './tournament-record.ts';

/** Whether the list shows it: until its last day ends in Greenwich, wherever the phone is. */
export function isUpcoming(
  { EndDate, TournmentStatus = 1 }: Pick<Tournament, 'EndDate' | 'TournmentStatus'>,
  now: Date,
): boolean {
  const lastDay = calendarDay(EndDate ?? '') ?? '';
  return lastDay >= now.toISOString().slice(0, 10) && Number(TournmentStatus) === 1;
}

/** Those in whose name, activity or place the text is found; all for an empty one. */
export function searchTournaments<Shown extends Tournament>(
  searched: string,
  tournaments: readonly Shown[],
): readonly Shown[] {
  if (!searched.trim()) return tournaments;
  const inAnyCase = searched.toLowerCase();
  return tournaments.filter(({ TournamentName, ActivityName, Location }) =>
    [TournamentName, ActivityName, Location?.LocationName].some((field) =>
      asText(field).toLowerCase().includes(inAnyCase),
    ),
  );
}
