/** A day of the calendar as "2021-03-05": the same in every time zone, and sorted as a text. */
export type CalendarDay = string;

/**
 * A date as the club's records hold it: "2021-03-05", "2021-3-5", either with a time after it,
 * "05-Mar-2021", or epoch milliseconds, at times as a text.
 */
export type RawDate = string | number;

const DAY_LENGTH = 86_400_000;

/** The day that a date names; no value for a text that names none. */
export function calendarDay(date: RawDate): CalendarDay | undefined {
  const day = dayNumber(date);
  return Number.isNaN(day) ? undefined : dayOfNumber(day);
}

/** The day on the phone's calendar. */
export function today(): CalendarDay {
  return dayOfNumber(dayNumber(Date.now()));
}

/** Throws for a text that names no day. */
export function addDays(date: RawDate, days: number): CalendarDay {
  return dayOfNumber(dayNumber(date) + days);
}

/** Not a number when one of the two is no date. */
export function daysBetween(from: RawDate, to: RawDate): number {
  return dayNumber(to) - dayNumber(from);
}

/** Weeks begun from the first day to the last, both included. */
export function weeksSpanned(first: RawDate, last: RawDate): number {
  return Math.ceil((daysBetween(first, last) + 1) / 7) + 0;
}

/** Whole years from the month of birth, "2010-05" or a longer date, to this month. */
export function ageByMonth(birth: string): number {
  const [, year, month = 1] = /^(\d{4})(?:-(\d{1,2}))?/.exec(birth) ?? [];
  const [thisYear, thisMonth] = today().split('-');
  const months = (Number(thisYear) - Number(year)) * 12 + Number(thisMonth) - Number(month);
  return Math.trunc(months / 12) + 0;
}

export const MONTHS: readonly string[] = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(
  ' ',
);

/** The parts of a date without leading zeros; each is not a number for a text that names no day. */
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

/** A day, alone or with a time that names no time zone. */
const NAMED_DAY = /^(\d{4})-(\d{1,2})-(\d{1,2})(?:[T ][^Z+-]*)?$/;

/** "5-Mar-2021", with or without a leading zero. */
const DAY_WITH_MONTH_NAME = /^(\d{1,2})-([A-Z][a-z]{2})-(\d{4})$/;

const MILLISECONDS = /^\d{11,}$/;

/** "05/04/2024" is the fourth of May to the browser, and the fifth of April to a British club. */
const TWO_DAYS = /^\d{1,2}\/\d{1,2}\/\d+$/;

/** Days since the first of January 1970; not a number for a text that names no day. */
function dayNumber(date: RawDate): number {
  if (TWO_DAYS.test(`${date}`)) return NaN;
  // A moment, unlike a day, falls on the day that the phone's own calendar shows then.
  const moment = MILLISECONDS.test(`${date}`) ? Number(date) : date;
  const [year, month, day] = namedParts(`${date}`) ?? localParts(new Date(moment));
  const number = Date.UTC(year, month, day) / DAY_LENGTH;
  return new Date(number * DAY_LENGTH).getUTCMonth() === month ? number : NaN;
}

function namedParts(text: string): [year: number, month: number, day: number] | undefined {
  const inDigits = NAMED_DAY.exec(text);
  if (inDigits) return [Number(inDigits[1]), Number(inDigits[2]) - 1, Number(inDigits[3])];
  const [, day, month = '', year] = DAY_WITH_MONTH_NAME.exec(text) ?? [];
  return MONTHS.includes(month) ? [Number(year), MONTHS.indexOf(month), Number(day)] : undefined;
}

function localParts(moment: Date): [year: number, month: number, day: number] {
  return [moment.getFullYear(), moment.getMonth(), moment.getDate()];
}

function dayOfNumber(day: number): CalendarDay {
  return new Date(day * DAY_LENGTH).toISOString().slice(0, 10);
}
