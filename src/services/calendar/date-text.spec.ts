/*
 * Checks the patterns of `dateText` and the unpadded form of `unpaddedDate`. For text that isn't a
 * date, the first returns undefined and the second an empty text.
 */
import { dateText, unpaddedDate } from './date-text.ts';

// "dddd, ddd" shows that the longer code is matched first, rather than as "ddd" and a leftover
// "d".
it.each([
  { date: '2021-3-5', pattern: 'DD-MMM', text: '05-Mar' },
  { date: '2021-03-05', pattern: 'D-MMM-YYYY', text: '5-Mar-2021' },
  { date: '05-Mar-2021', pattern: 'D/M/YYYY', text: '5/3/2021' },
  { date: '2021-12-31', pattern: 'YYYY-MM-DD', text: '2021-12-31' },
  { date: '2021-03-05', pattern: 'dddd, ddd', text: 'Friday, Fri' },
  { date: '2021-03-05', pattern: 'ddd, Do MMM', text: 'Fri, 5th Mar' },
  { date: 'soon', pattern: 'D-MMM-YYYY', text: undefined },
  { date: undefined, pattern: 'ddd', text: undefined },
])('formats $date with $pattern as $text', ({ date, pattern, text }) => {
  expect(dateText(date, pattern)).toBe(text);
});

it('removes the leading zeros of a date', () => {
  expect([unpaddedDate('2021-03-05'), unpaddedDate('soon')]).toEqual(['2021-3-5', '']);
});
