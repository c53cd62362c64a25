/*
 * Checks which months a session offers between its dates, and how a day of a month becomes a date.
 */
import { dayOf, monthOf, sessionMonths } from './session-months.ts';

// The last month counts only if it reaches the start day, so 15 January to 10 March stops at
// February, and a start on the 31st drops a February that ends on the 29th. These ranges are far
// below the 60-month cap, so the real clock doesn't matter.
it.each([
  { from: '2024-01-15', until: '2024-03-10', months: 'Jan-2024 Feb-2024' },
  { from: '2024-01-15', until: '2024-03-15', months: 'Jan-2024 Feb-2024 Mar-2024' },
  { from: '2024-01-31', until: '2024-02-29', months: 'Jan-2024' },
  { from: '2024-01-31', until: '2024-03-31', months: 'Jan-2024 Feb-2024 Mar-2024' },
  { from: '2024-02-29', until: '2024-04-30', months: 'Feb-2024 Mar-2024 Apr-2024' },
  { from: '2024-05-03', until: '2024-05-28', months: 'May-2024' },
  { from: '2024-11-01', until: '2025-02-01', months: 'Nov-2024 Dec-2024 Jan-2025 Feb-2025' },
  { from: '', until: '2025-02-01', months: '' },
])('offers "$months" from $from until $until', ({ from, until, months }) => {
  const offered = sessionMonths({ StartDate: from, EndDate: until });
  expect(offered.map(({ DBProp }) => DBProp).join(' ')).toBe(months);
});

it('offers the months of the next five years if the session has no end', () => {
  // Month indexes start at 0, so this is 5 March 2027. One month has passed since February, which
  // gives 1 + 60 = 61 months, up to February 2032.
  vi.useFakeTimers({ now: new Date(2027, 2, 5) });
  const months = sessionMonths({ StartDate: '2027-02-01', EndDate: '9999-12-31' });
  expect([months.length, months.at(-1)?.DBProp]).toEqual([61, 'Feb-2032']);
});

// Only a day past the month's end is replaced: 5 stays unpadded, while '30' becomes 29 in the leap
// year 2028.
it.each([
  { month: '2027-06-01', day: 5, date: '2027-06-5' },
  { month: '2027-06-01', day: 31, date: '2027-06-30' },
  { month: '2028-02-01', day: '30', date: '2028-02-29' },
  { month: '2027-12-01', day: 31, date: '2027-12-31' },
])('takes day $day of the month from $month as $date', ({ month, day, date }) => {
  expect(dayOf(monthOf(month), day)).toBe(date);
});
