import { type CalendarDay, calendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../member/person-record.ts';

/** Days on which a club is closed. */
export interface Holiday {
  HolidayName: string;
  /** The first and the last day. They are equal if the club closes for one day. */
  HolidayStartDate: string;
  HolidayEndDate: string;
}

export function holidaysPath(
  { parentClubKey, clubKey }: Pick<PersonKeys, 'parentClubKey' | 'clubKey'>,
  yearKey: string,
): string {
  return `Holiday/Type2/${parentClubKey}/${clubKey}/${yearKey}`;
}

/** A holiday as the page shows it. */
export interface ClosedDays {
  readonly key: string;
  readonly name: string;
  /** "5 Apr 2024 → 8 Apr 2024", or one day. Dates that can't be read show as they are stored. */
  readonly days: string;
  /** For sorting. Dates that can't be read come last. */
  readonly start: CalendarDay;
}

export function closedDays(holiday: WithKey<Partial<Holiday>>): ClosedDays {
  const { $key, HolidayName, HolidayStartDate, HolidayEndDate } = holiday;
  const dates = new Set([asText(HolidayStartDate), asText(HolidayEndDate)].filter(Boolean));
  return {
    key: $key,
    name: asText(HolidayName),
    days: [...dates].map((date) => dateText(parseDay(date), 'D MMM YYYY') ?? date).join(' → '),
    start: parseDay(asText(HolidayStartDate)) ?? '9999-12-31',
  };
}

/**
 * Reads the day at the start of a text and ignores the time and time zone after it. Undefined for
 * dates such as "05/04/2024", which could mean two days.
 */
function parseDay(date: string): CalendarDay | undefined {
  const [day] = /^(?:\d{4}-\d{1,2}-\d{1,2}|\d{1,2}-[A-Z][a-z]{2}-\d{4})/.exec(date) ?? [];
  return day && calendarDay(day);
}
