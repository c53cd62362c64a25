import type { RawDate } from './calendar-day.ts';

const SECOND = 1000;
const DAY = 86_400 * SECOND;

/** A month counts as 31 days, a year as 365. */
const units = [
  { length: 365 * DAY, one: 'yr', several: 'yrs' },
  { length: 31 * DAY, one: 'month', several: 'months' },
  { length: DAY, one: 'day', several: 'days' },
  { length: 3600 * SECOND, one: 'hr', several: 'hrs' },
  { length: 60 * SECOND, one: 'min', several: 'mins' },
  { length: SECOND, one: 'sec', several: 'secs' },
];

/**
 * The time since a date, such as "5 days". Empty if it's in the future or the text isn't a date.
 */
export function timeAgo(date: RawDate | undefined, now = Date.now()): string {
  const age = now - new Date(date ?? NaN).getTime();
  if (!(age >= 0)) return '';
  const unit = units.find(({ length }) => age >= length) ?? units.at(-1)!;
  const count = Math.floor(age / unit.length);
  return `${count} ${count < 2 ? unit.one : unit.several}`;
}
