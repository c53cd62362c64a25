/*
 * Checks the names of the day buttons in both the row and the calendar, which has to be opened
 * first.
 */
import { DayChoice } from './day-choice.ts';
import { findAll, showPage, tap, textOf } from '../../testing/screen.ts';

it("begins each day's name with the text that it shows, for voice control", async () => {
  await showPage(DayChoice, { days: ['2027-03-05', '2027-03-06'], day: '2027-03-05' });
  await tap('Friday, March 5th, 2027');
  const days = findAll('button[aria-pressed]');
  // Two days in the row and the 31 days of March in the calendar.
  expect(days).toHaveLength(2 + 31);
  for (const day of days) expect(day.ariaLabel).toMatch(new RegExp(`^${textOf(day)}\\b`));
});
