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

/** How long ago something was written: "5 days". Empty for the future and for what is no moment. */
export function timeAgo(written: RawDate | undefined, now = Date.now()): string {
  const age = now - new Date(written ?? NaN).getTime();
  if (!(age >= 0)) return '';
  const unit = units.find(({ length }) => age >= length) ?? units.at(-1)!;
  const count = Math.floor(age / unit.length);
  return `${count} ${count < 2 ? unit.one : unit.several}`;
}
