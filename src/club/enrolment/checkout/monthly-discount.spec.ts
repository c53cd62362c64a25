/*
 * Runs monthlyDiscount against a price of 120.00 and compares the discount as text. Each case
 * gives the number of months, which picks the code, and the entries to search for it.
 */
import { expect, it } from 'vitest';
import { monthlyDiscount } from './monthly-discount.ts';

const entry = (DiscountCode: string, AbsoluteValue: string, PercentageValue: string) => ({
  DiscountCode,
  AbsoluteValue,
  PercentageValue,
});

it.each([
  { when: 'two months are paid', months: 2, entries: [entry('100', '5', '5')], off: undefined },
  { when: 'the percentage gives less', months: 6, entries: [entry('101', '10', '5')], off: '6.00' },
  { when: 'the fixed amount is less', months: 11, entries: [entry('101', '4', '5')], off: '4.00' },
  { when: 'the number of months has no entry', months: 3, entries: [entry('101', '4', '5')] },
  {
    when: 'a later entry has the same code',
    months: 12,
    entries: [entry('102', '1', '5'), entry('102', '2', '5')],
    off: '2.00',
  },
  { when: 'only a percentage is set', months: 4, entries: [entry('100', '', '5%')], off: '6.00' },
  { when: 'the percentage is 0', months: 4, entries: [entry('100', '10', '0')], off: '0.00' },
  {
    when: 'both values are 0',
    months: 4,
    entries: [entry('100', '0', '0')],
    off: undefined,
  },
])('takes off $off when $when', ({ months, entries, off }) => {
  // Of two values the smaller one counts: 5% of 120.00 is 6.00, which beats a fixed 10 but loses
  // to 4. Cases without off expect undefined.
  expect(monthlyDiscount(entries, months, '120.00')).toBe(off);
});
