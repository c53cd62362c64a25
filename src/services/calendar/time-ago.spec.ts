/*
 * Checks the labels around the unit boundaries, with a fixed `now` passed in so that the results
 * don't depend on the machine's clock.
 */
import { timeAgo } from './time-ago.ts';

const day = 86_400_000;
const now = Date.parse('2027-03-05T12:00:00Z');

it.each([
  { age: 999, label: '0 sec' },
  { age: 1500, label: '1 sec' },
  { age: 59_999, label: '59 secs' },
  { age: 60_000, label: '1 min' },
  { age: day - 1, label: '23 hrs' },
  { age: 30.5 * day, label: '30 days' },
  { age: 31 * day, label: '1 month' },
  { age: 62 * day, label: '2 months' },
  { age: 364 * day, label: '11 months' },
  { age: 365 * day, label: '1 yr' },
  { age: 730 * day, label: '2 yrs' },
  { age: -1, label: '' },
])('returns "$label" after $age milliseconds', ({ age, label }) => {
  expect(timeAgo(now - age, now)).toBe(label);
});

// The first date is 49 hours before `now`, and 49 / 24 rounded down gives 2 days.
it.each([
  { date: '2027-03-03T11:00:00Z', label: '2 days' },
  { date: 'lately', label: '' },
  { date: undefined, label: '' },
])('returns "$label" for $date', ({ date, label }) => {
  expect(timeAgo(date, now)).toBe(label);
});
