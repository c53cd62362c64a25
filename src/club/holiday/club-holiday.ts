import { type CalendarDay, calendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../member/person-record.ts';

/** Days on which a club is closed. */
export interface Holiday {
  HolidayName: string;
  /** Its first and its last day, the same text for one day. */
  HolidayStartDate: string;
  HolidayEndDate: string;
}

export function holidaysPath(
  { parentClubKey, clubKey }: Pick<PersonKeys, 'parentClubKey' | 'clubKey'>,
  yearKey: string,
): string {
  return `Holiday/Type2/${parentClubKey}/${clubKey}/${yearKey}`;
}

/** A holiday as members read it. */
export interface ClosedDays {
  readonly key: string;
  readonly name: string;
  /** "5 Apr 2024 → 8 Apr 2024", or the one day; a date that can't be read stands as it is stored. */
  readonly days: string;
  /** One that can't be read comes after all others. */
  readonly start: CalendarDay;
}

export function closedDays(holiday: WithKey<Partial<Holiday>>): ClosedDays {
  const { $key, HolidayName, HolidayStartDate, HolidayEndDate } = holiday;
  const dates = new Set([asText(HolidayStartDate), asText(HolidayEndDate)].filter(Boolean));
  return {
    key: $key,
    name: asText(HolidayName),
    days: [...dates].map((date) => dateText(namedDay(date), 'D MMM YYYY') ?? date).join(' → '),
    start: namedDay(asText(HolidayStartDate)) ?? '9999-12-31',
  };
}

/**
 * The day that stands in a text, whatever time zone follows it. No value for one such as "05/04/2024",
 * which can be read in two ways.
 */
function namedDay(date: string): CalendarDay | undefined {
  const [day] = /^(?:\d{4}-\d{1,2}-\d{1,2}|\d{1,2}-[A-Z][a-z]{2}-\d{4})/.exec(date) ?? [];
  return day && calendarDay(day);
}
