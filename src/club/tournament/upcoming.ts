import { calendarDay } from '../../services/calendar/calendar-day.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { Tournament } from './tournament-record.ts';

/** The list shows a tournament until its last day ends in UTC, whatever the phone's time zone. */
export function isUpcoming(
  { EndDate, TournmentStatus = 1 }: Pick<Tournament, 'EndDate' | 'TournmentStatus'>,
  now: Date,
): boolean {
  const lastDay = calendarDay(EndDate ?? '') ?? '';
  return lastDay >= now.toISOString().slice(0, 10) && Number(TournmentStatus) === 1;
}

/** Searches names, activities and locations. An empty text finds all tournaments. */
export function searchTournaments<Shown extends Tournament>(
  searched: string,
  tournaments: readonly Shown[],
): readonly Shown[] {
  if (!searched.trim()) return tournaments;
  const lowerCased = searched.toLowerCase();
  return tournaments.filter(({ TournamentName, ActivityName, Location }) =>
    [TournamentName, ActivityName, Location?.LocationName].some((field) =>
      asText(field).toLowerCase().includes(lowerCased),
    ),
  );
}
