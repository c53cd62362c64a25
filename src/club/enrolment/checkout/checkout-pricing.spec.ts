/*
 * Checks how the platform's weekly discount entries become the price per date, the totals and the
 * list that is passed on. The last entry holds the discount for all dates together.
 */
import { expect, it } from 'vitest';
import type { CheckoutItem } from './checkout-items.ts';
import { weeklyPrices } from './checkout-pricing.ts';

const advance = { IsAdvBookAvailable: true, DiscountAmt: 1.5 };
const total = { FinalDisc: '4.5' };

it.each([
  {
    when: 'it has no discount',
    entries: [total],
    fee: '8.50',
    discount: '0.00',
    payable: '25.50',
    passedOn: 0,
  },
  {
    when: 'booking in advance costs less',
    entries: [advance, { DiscountAmt: 9 }, total],
    fee: '7.00',
    discount: '4.50',
    payable: '21.00',
    passedOn: 2,
  },
  {
    when: 'the discount is higher than the price',
    entries: [{ IsAdvBookAvailable: true, DiscountAmt: 9 }, { FinalDisc: '27' }],
    fee: '0.00',
    discount: '25.50',
    payable: '0.00',
    passedOn: 1,
  },
])('prices a weekly booking when $when', ({ entries, fee, discount, payable, passedOn }) => {
  // The total of 25.50 comes from `AmountToShow`, not from the single item below.
  const prices = weeklyPrices({ AmountToShow: '25.5' }, entries);
  const items = prices.priced([
    { PaymentOption: 102, Fee: '8.50', SessionFee: '8.50' } as CheckoutItem,
  ]);
  // Only `Fee` is reduced, and only by advance booking entries: 8.50 less 1.50 is 7.00, while the
  // entry of 9 is ignored.
  expect(items).toMatchObject([{ Fee: fee, SessionFee: '8.50' }]);
  expect(prices.totals(items)).toEqual({ full: '25.50', discount, payable });
  expect(prices.weeklyDiscounts).toEqual(entries.slice(0, passedOn));
});
