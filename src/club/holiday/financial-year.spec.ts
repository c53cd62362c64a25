/*
 * Checks which years yearsAt picks for a day and how yearLabel words a year. Short texts such as
 * "Apr 2024 Mar 2025" become records through yearOf. The expected years are given as positions in
 * the list, so the order within each list matters.
 */
import { type FinancialYear, yearLabel, yearsAt } from './financial-year.ts';

const yearOf = (span: string) => {
  const [StartMonth, StartYear, EndMonth, EndYear] = span.split(' ') as [
    string,
    string,
    string,
    string,
  ];
  // The start year stays text while the end year becomes a number. A calendar year is then found
  // only if yearsAt converts both before it compares them.
  return { StartMonth, StartYear, EndMonth, EndYear: Number(EndYear) };
};

const calendarYears = ['Jan 2024 Dec 2024', 'Jan 2025 Dec 2025', 'Jan 2026 Dec 2026'];
const fromApril = ['Apr 2024 Mar 2025', 'Apr 2025 Mar 2026'];

// With years from April, 31 March 2025 is still in the first: March has index 2, which isn't below
// 3 - 1. On 1 April it is below 4 - 1, so the second year is picked, with none after it.
it.each([
  { years: calendarYears, day: '2025-01-01', picked: [1, 2] },
  { years: calendarYears, day: '2025-12-31', picked: [1, 2] },
  { years: calendarYears, day: '2026-06-15', picked: [2] },
  { years: fromApril, day: '2025-03-31', picked: [0, 1] },
  { years: fromApril, day: '2025-04-01', picked: [1] },
  // A calendar year comes first. The next year is the one that the club added after it.
  { years: ['Apr 2024 Mar 2025', 'Jan 2025 Dec 2025'], day: '2025-02-10', picked: [1] },
  { years: ['Apr 2025 Mar 2026', 'Apr 2024 Mar 2025'], day: '2025-05-10', picked: [0, 1] },
  // An unknown month counts as started, and as over.
  { years: ['april 2025 Mar 2026'], day: '2025-02-10', picked: [0] },
  { years: ['Jan 2025 December 2025'], day: '2025-02-10', picked: [0] },
  { years: ['Apr 2024 March 2025'], day: '2025-02-10', picked: [] },
  { years: fromApril, day: '2027-01-01', picked: [] },
  { years: [], day: '2025-02-10', picked: [] },
])('picks the years $picked of $years on $day', ({ years, day, picked }) => {
  const known = years.map(yearOf);
  const { current, next } = yearsAt(known, day) ?? {};
  // Without the filter, a current year that is last in its list would leave an undefined entry and
  // never equal a single position.
  expect([current, next].filter(Boolean)).toEqual(picked.map((index) => known[index]));
});

it.each([
  { lacks: 'nothing', changes: {}, label: 'FY Apr 2024 - Mar 2025' },
  { lacks: 'its first month', changes: { StartMonth: undefined }, label: 'FY 2024 - Mar 2025' },
  { lacks: 'its end', changes: { EndMonth: undefined, EndYear: '' }, label: 'FY Apr 2024' },
])('labels a year that lacks $lacks as "$label"', ({ changes, label }) => {
  // The changes are spread last, so that undefined or an empty text replaces the part from yearOf.
  expect(yearLabel({ ...yearOf('Apr 2024 Mar 2025'), ...changes } as FinancialYear)).toBe(label);
});
