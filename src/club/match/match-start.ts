import { type CalendarDay, calendarDay, dateParts } from '../../services/calendar/calendar-day.ts';
import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { MatchRecord } from '../../services/web/match-records.ts';

/** The start of a match as its record has it: "2027-03-05 18:30" on the clock of the club. */
type Start = MatchRecord['MatchStartDate'];

/** "05-Mar-2027"; empty for a start that can't be read. */
export function startDay(start: Start): string {
  return dateText(start ?? '', 'DD-MMM-YYYY') ?? '';
}

/** "06:30 PM" */
export function startTime(start: Start): string {
  return to12HourClock(start?.split(/[ T]/)[1]);
}

/** "05-Mar-2027, 06:30 PM" */
export function startText(start: Start): string {
  return [startDay(start), startTime(start)].filter(Boolean).join(', ');
}

/** The last day on which a match can be arranged: in ten years, for a leap day the day before it. */
export function latestStart(from: CalendarDay): CalendarDay {
  const { year, month, day } = dateParts(from);
  const later = `${year + 10}-${month}`;
  return calendarDay(`${later}-${day}`) ?? calendarDay(`${later}-${day - 1}`)!;
}

/** Whether the match has begun, if only this minute. One whose start can't be read has. */
export function hasBegun(start: Start, now = Date.now()): boolean {
  return !(moment(start) > now);
}

/** Matches that start at once keep their order, and those without a start come last. */
export function latestFirst<Match extends Pick<MatchRecord, 'MatchStartDate'>>(
  matches: readonly Match[],
): Match[] {
  const start = ({ MatchStartDate }: Match) => moment(MatchStartDate) || 0;
  return [...matches].sort((one, other) => start(other) - start(one));
}

/** On the clock of the phone. */
function moment(start: Start): number {
  return Date.parse(start?.replace(' ', 'T') ?? '');
}
