import { rangeText } from '../texts/joined-texts.ts';
import { dateParts, type RawDate } from './calendar-day.ts';
import { ordinalSuffix, setDay } from './calendar-texts.ts';

const WEEKDAYS = 'Sun Mon Tue Wed Thu Fri Sat'.split(' ');

/**
 * Formats a date: "D-MMM-YYYY" gives "5-Mar-2021", "Do MMM" gives "5th Mar", "ddd" gives "Fri" and
 * "dddd" gives "Friday". Returns undefined if the text isn't a date.
 */
export function dateText(date: RawDate | undefined, pattern: string): string | undefined {
  const { year, month, day, monthName } = dateParts(date ?? '');
  if (!monthName) return undefined;
  const weekday = WEEKDAYS[new Date(Date.UTC(year, month - 1, day)).getUTCDay()]!;
  const forms: Readonly<Record<string, string | number | undefined>> = {
    YYYY: year,
    YY: twoDigits(year % 100),
    MMM: monthName,
    MM: twoDigits(month),
    M: month,
    DD: twoDigits(day),
    Do: `${day}${ordinalSuffix(day)}`,
    D: day,
    dddd: setDay(weekday),
    ddd: weekday,
  };
  return pattern.replace(/YYYY|YY|MMM|MM|M|DD|Do|D|dddd|ddd/g, (part) => `${forms[part]}`);
}

/** "5-Mar-2021 to 9-Mar-2021". See `rangeText` for missing dates. */
export function dateRangeText(
  start: RawDate | undefined,
  end: RawDate | undefined,
  separator: string,
): string {
  const [first, last] = [start, end].map((date) => dateText(date, 'D-MMM-YYYY'));
  return rangeText(first, last, separator);
}

/** "2021-3-5", as in some of the club's records. Empty if the text isn't a date. */
export function unpaddedDate(date: RawDate): string {
  return dateText(date, 'YYYY-M-D') ?? '';
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}
