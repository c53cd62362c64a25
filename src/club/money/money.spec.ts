/*
 * Checks the money helpers on typed, missing and calculated amounts. Results are turned into text
 * or plain numbers before they are compared, because toBe compares Big objects by identity, not by
 * value.
 */
import { expect, it } from 'vitest';
import {
  type AnyAmount,
  difference,
  exactSum,
  moneyText,
  percentage,
  shownAmount,
  splitInProportion,
  sumOf,
} from './money.ts';

// Rounding comes before adding: 1.005 becomes 1.01, so the first total is 1.01 + 0.10 + 0.20 =
// 1.31, and three times 0.335 gives 3 × 0.34 = 1.02.
it.each([
  {
    when: 'floating-point numbers would lose a penny',
    amounts: ['1.005', '0.10', 0.2],
    total: '1.31',
  },
  {
    when: 'each amount is rounded to whole pence',
    amounts: ['0.335', '0.335', '0.335'],
    total: '1.02',
  },
  { when: 'some are not amounts', amounts: ['5', undefined, null, '', 'free'], total: '5.00' },
  { when: 'there are no amounts', amounts: [], total: '0.00' },
])('adds up to $total when $when', ({ amounts, total }) => {
  expect(moneyText(sumOf(amounts))).toBe(total);
});

// A comma before exactly three digits separates thousands, and one before the last one or two
// digits marks decimals. In "1.250,00" the comma therefore becomes a second point, which Big
// refuses.
it.each([
  { typed: '£12', amount: '12.00' },
  { typed: '-£ 3.5', amount: '-3.50' },
  { typed: '12,50', amount: '12.50' },
  { typed: '5 €', amount: '5.00' },
  { typed: '-19,50£ ', amount: '-19.50' },
  { typed: '1,250', amount: '1250.00' },
  { typed: '€1,234,567.80', amount: '1234567.80' },
  { typed: '1.250,00', amount: undefined },
  { typed: '10 %', amount: undefined },
])('reads "$typed" as $amount', ({ typed, amount }) => {
  expect(moneyText(typed)).toBe(amount);
});

it.each([
  { typed: '10%', figure: '10' },
  { typed: ' 2,5 % ', figure: '2.5' },
  { typed: 7.5, figure: '7.5' },
  { typed: 'a tenth', figure: undefined },
])('reads "$typed" as $figure per cent', ({ typed, figure }) => {
  expect(percentage(typed)?.toString()).toBe(figure);
});

it('subtracts an amount, or nothing if it is missing', () => {
  // With plain numbers, 0.3 - 0.1 falls just short of 0.2.
  expect([difference('0.3', 0.1), difference(12, undefined)].map(Number)).toEqual([0.2, 12]);
});

// The last share is what the rounded ones before it leave: 100 - 33.33 - 33.33 = 33.34. If the
// others add up to zero, it takes the whole amount.
it.each([
  {
    when: 'the others are equal',
    amount: '180',
    others: ['60', '60', 60],
    shares: '60.00 60.00 60.00',
  },
  {
    when: 'a penny is left',
    amount: '100',
    others: ['60', '60', '60'],
    shares: '33.33 33.33 33.34',
  },
  {
    when: 'the first is twice as high as the second',
    amount: '81.00',
    others: [60, 30],
    shares: '54.00 27.00',
  },
  { when: 'there is only one', amount: '75.6', others: ['80'], shares: '75.60' },
  {
    when: 'the others are zero or missing',
    amount: '10',
    others: ['0', undefined],
    shares: '0.00 10.00',
  },
])('splits $amount into $shares when $when', ({ amount, others, shares }) => {
  expect(
    splitInProportion(others, amount)
      .map((share) => moneyText(share))
      .join(' '),
  ).toBe(shares);
});

// Rounding comes before grouping, so 999.999 gains a comma as £1,000.00.
it.each<{ amount: AnyAmount; shown: string }>([
  { amount: '84', shown: '£84.00' },
  { amount: 0, shown: '£0.00' },
  { amount: 1234.5, shown: '£1,234.50' },
  { amount: '1234567', shown: '£1,234,567.00' },
  { amount: 999.999, shown: '£1,000.00' },
  { amount: exactSum([0.125, 12]), shown: '£12.13' },
  { amount: 'on request', shown: 'on request' },
  { amount: undefined, shown: '' },
  { amount: null, shown: '' },
])('shows $amount as "$shown"', ({ amount, shown }) => {
  expect(shownAmount(amount, '£')).toBe(shown);
});
