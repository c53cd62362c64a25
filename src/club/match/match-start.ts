import {
  addDays,
  type CalendarDay,
  calendarDay,
  dateParts,
} from '../../services/calendar/calendar-day.ts';
import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { MatchRecord } from '../../services/web/match-records.ts';

/** "2027-03-05 18:30", in the club's time zone. */
type Start = MatchRecord['MatchStartDate'];

/** "05-Mar-2027". Empty if the start can't be read. */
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

/** The next full hour. If today has none left, 9 am tomorrow. */
export function suggestedStart(now = new Date()): { day: CalendarDay; time: string } {
  const [today, hour] = [calendarDay(now.getTime())!, now.getHours() + 1];
  return hour < 24
    ? { day: today, time: `${hour}:00`.padStart(5, '0') }
    : { day: addDays(today, 1), time: '09:00' };
}

/** Matches can start up to ten years ahead. From 29 February, that's 28 February. */
export function latestStart(from: CalendarDay): CalendarDay {
  const { year, month, day } = dateParts(from);
  const later = `${year + 10}-${month}`;
  return calendarDay(`${later}-${day}`) ?? calendarDay(`${later}-${day - 1}`)!;
}

/** Every ten minutes of the day: "18:30", shown as "06:30 PM". */
export function startTimes() {
  return Array.from({ length: 24 * 6 }, (_, index) => {
    const [hour, minute] = [Math.floor(index / 6), (index % 6) * 10];
    const value = [hour, minute].map((part) => `${part}`.padStart(2, '0')).join(':');
    return { value, label: to12HourClock(value) };
  });
}

/** Also true for a match that begins right now, or whose start can't be read. */
export function hasBegun(start: Start, now = Date.now()): boolean {
  return !(moment(start) > now);
}

/** Matches with the same start keep their order. Those without a start come last. */
export function latestFirst<Match extends Pick<MatchRecord, 'MatchStartDate'>>(
  matches: readonly Match[],
): Match[] {
  const start = ({ MatchStartDate }: Match) => moment(MatchStartDate) || 0;
  return [...matches].sort((one, other) => start(other) - start(one));
}

/** In the phone's time zone. */
function moment(start: Start): number {
  return Date.parse(start?.replace(' ', 'T') ?? '');
}
