/** A date such as "2021-03-05". It's the same in every time zone, and sorts as text. */
export type CalendarDay = string;

/**
 * A date from the club's records: "2021-03-05" or "2021-3-5", both perhaps followed by a time,
 * "05-Mar-2021", or epoch milliseconds, perhaps as text.
 */
export type RawDate = string | number;

const DAY_LENGTH = 86_400_000;

/** Returns undefined if the text isn't a date. */
export function calendarDay(date: RawDate): CalendarDay | undefined {
  const day = dayNumber(date);
  return Number.isNaN(day) ? undefined : dayFromNumber(day);
}

/** The date in the phone's time zone. */
export function today(): CalendarDay {
  return dayFromNumber(dayNumber(Date.now()));
}

/** Throws if the text isn't a date. */
export function addDays(date: RawDate, days: number): CalendarDay {
  return dayFromNumber(dayNumber(date) + days);
}

/** Returns `NaN` if one of the texts isn't a date. */
export function daysBetween(from: RawDate, to: RawDate): number {
  return dayNumber(to) - dayNumber(from);
}

/**
 * Counts the weeks from the first day to the last, including both. The last week can be partial.
 */
export function weeksSpanned(first: RawDate, last: RawDate): number {
  return Math.ceil((daysBetween(first, last) + 1) / 7) + 0;
}

/**
 * The age in years. The birthday counts from the first day of its month. `birth` is "2010-05" or a
 * full date.
 */
export function ageByMonth(birth: string): number {
  const [, year, month = 1] = /^(\d{4})(?:-(\d{1,2}))?/.exec(birth) ?? [];
  const [thisYear, thisMonth] = today().split('-');
  const months = (Number(thisYear) - Number(year)) * 12 + Number(thisMonth) - Number(month);
  return Math.trunc(months / 12) + 0;
}

/** Indexed from 0, as in JavaScript's `Date`. */
export const MONTHS: readonly string[] = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(
  ' ',
);

/** The numbers are `NaN` and the name is empty if the text isn't a date. */
export function dateParts(date: RawDate): {
  year: number;
  month: number;
  day: number;
  monthName: string;
} {
  const moment = new Date(dayNumber(date) * DAY_LENGTH);
  const month = moment.getUTCMonth();
  return {
    year: moment.getUTCFullYear(),
    month: month + 1,
    day: moment.getUTCDate(),
    monthName: MONTHS[month] ?? '',
  };
}

/** "2021-3-5", perhaps with a time, but without a time zone. */
const PLAIN_DATE = /^(\d{4})-(\d{1,2})-(\d{1,2})(?:[T ][^Z+-]*)?$/;

/** "5-Mar-2021", with or without a leading zero. */
const DATE_WITH_MONTH_NAME = /^(\d{1,2})-([A-Z][a-z]{2})-(\d{4})$/;

const MILLISECONDS = /^\d{11,}$/;

/** "05/04/2024" is 4 May for the browser, but 5 April for a British club. */
const AMBIGUOUS_DATE = /^\d{1,2}\/\d{1,2}\/\d+$/;

/** Days since 1 January 1970, or `NaN` if the text isn't a date. */
function dayNumber(date: RawDate): number {
  if (AMBIGUOUS_DATE.test(`${date}`)) return NaN;
  // Times with a time zone are converted to the phone's time zone. Plain dates aren't.
  const moment = MILLISECONDS.test(`${date}`) ? Number(date) : date;
  const [year, month, day] = plainDateParts(`${date}`) ?? localDateParts(new Date(moment));
  const number = Date.UTC(year, month, day) / DAY_LENGTH;
  return new Date(number * DAY_LENGTH).getUTCMonth() === month ? number : NaN;
}

function plainDateParts(text: string): [year: number, month: number, day: number] | undefined {
  const plainDate = PLAIN_DATE.exec(text);
  if (plainDate) return [Number(plainDate[1]), Number(plainDate[2]) - 1, Number(plainDate[3])];
  const [, day, month = '', year] = DATE_WITH_MONTH_NAME.exec(text) ?? [];
  return MONTHS.includes(month) ? [Number(year), MONTHS.indexOf(month), Number(day)] : undefined;
}

function localDateParts(moment: Date): [year: number, month: number, day: number] {
  return [moment.getFullYear(), moment.getMonth(), moment.getDate()];
}

function dayFromNumber(day: number): CalendarDay {
  return new Date(day * DAY_LENGTH).toISOString().slice(0, 10);
}
