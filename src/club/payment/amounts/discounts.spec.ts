/*
 * Pins down how a fixed amount and a percentage compete for one discount, and how the winner is
 * written out. The table feeds `discountLine` with prices and club entries, from clean numbers to
 * typed symbols and unusable values. Two shorter tests cover an entry without any deduction and
 * the text that `deductionText` makes from a `ValueOfDeduction`.
 */
import { describe, expect, it } from 'vitest';
import { deductionText, discountLine } from './discounts.ts';

describe('a discount', () => {
  // An equal pair goes to the percentage, because the fixed amount must be strictly smaller to
  // win. A fixed amount of 0 still competes and wins, so 10% of 40 isn't granted. A negative or
  // unreadable value drops out and leaves the other one.
  it.each([
    {
      when: 'the percentage is the smaller deduction',
      base: '40',
      sum: '5',
      percent: '10',
      off: '4.00',
      left: '36',
      value: '10 %',
    },
    {
      when: 'the fixed amount is the smaller deduction',
      base: '40',
      sum: '3',
      percent: '10',
      off: '3.00',
      left: '37',
      value: '3',
    },
    {
      when: 'both are equal',
      base: 50,
      sum: '5',
      percent: '10',
      off: '5.00',
      left: '45',
      value: '10 %',
    },
    {
      when: 'the fixed amount is 0',
      base: '40',
      sum: '0',
      percent: '10',
      off: '0.00',
      left: '40',
      value: '0',
    },
    {
      when: 'it has no fixed amount',
      base: '40',
      sum: undefined,
      percent: 5,
      off: '2.00',
      left: '38',
      value: '5 %',
    },
    {
      when: 'its percentage is not a number',
      base: '40',
      sum: '5',
      percent: 'n/a',
      off: '5.00',
      left: '35',
      value: '5',
    },
    {
      when: 'the fixed amount is higher than the price',
      base: '4',
      sum: '5',
      percent: '',
      off: '4.00',
      left: '0',
      value: '5',
    },
    {
      when: 'the club has typed "£" and "%"',
      base: '40',
      sum: '£5',
      percent: '10.0%',
      off: '4.00',
      left: '36',
      value: '10.0 %',
    },
    {
      when: 'the club has typed a decimal comma',
      base: '40',
      sum: '2,50',
      percent: '7,5 %',
      off: '2.50',
      left: '37.5',
      value: '2.50',
    },
    {
      when: 'the fixed amount is negative',
      base: '40',
      sum: -3,
      percent: '10',
      off: '4.00',
      left: '36',
      value: '10 %',
    },
    {
      when: 'a fraction of a penny is left',
      base: '0.99',
      sum: '',
      percent: '10',
      off: '0.10',
      left: '0.891',
      value: '10 %',
    },
  ])('takes off $off when $when', ({ base, sum, percent, off, left, value }) => {
    // `Fee` keeps its fractions while `DiscountAmount` has two decimals: 10% of 0.99 is 0.099,
    // which leaves 0.891 but shows 0.10 as deducted.
    const line = discountLine(base, { AbsoluteValue: sum, PercentageValue: percent });
    expect(line).toMatchObject({ DiscountAmount: off, Fee: left, ValueOfDeduction: value });
  });

  it('takes nothing off without a fixed amount or a percentage', () => {
    expect(discountLine('40', { DiscountName: 'Early bird' })).toBeUndefined();
  });

  // The space in "10 %" separates value and unit. Without a "%" after it, the value is shown as
  // money.
  it('is shown as its fixed amount or its percentage', () => {
    expect([deductionText('10 %', '£'), deductionText('5', '£')]).toEqual([
      'less 10%',
      'less £5.00',
    ]);
  });
});
