/*
 * Checks how the price of an installment session is spread over the entries of a payment request.
 * Each case builds one checkout item, runs it through `sessionPaymentItems` and compares the paid
 * amounts and the number of entries with discounts.
 */
import { expect, it } from 'vitest';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { sessionPaymentItems } from './session-payment-request.ts';

const early = { Label: 'Early', Fee: '57', ValueOfDeduction: '5 %', DiscountAmount: '3.00' };

/** Three installments of 60.00. Each costs 57.00 if it's paid early. */
const academy = (ApplyFullSessionAmount: boolean, SessionFee: string, chosen = 3) =>
  ({
    PaymentOption: 104,
    IsSelected: true,
    ApplyFullSessionAmount,
    Fee: '180.00',
    SessionFee,
    Installment: ['one', 'two', 'three'].map((Key, index) => ({
      Key,
      IsActive: true,
      IsAvailable: true,
      AmountPayStatus: 'Due',
      TotalFeesAmount: '60.00',
      AmountDue: '57.00',
      Discount: [early],
      IsSelected: index < chosen,
    })),
  }) as object as CheckoutItem;

// 170.00 over three equal fees is 56.666… each, so the last entry takes a penny less and the sum
// stays 170.00. Paid one by one, each entry has its `AmountDue` of 57.00 and keeps its discount.
it.each([
  {
    what: 'all installments at once',
    paidItem: academy(true, '180'),
    amounts: '60.00 60.00 60.00',
    discounts: 0,
  },
  {
    what: 'all installments, with an odd penny',
    paidItem: academy(true, '170.00'),
    amounts: '56.67 56.67 56.66',
    discounts: 0,
  },
  {
    what: 'two of three installments',
    paidItem: academy(false, '180', 2),
    amounts: '57.00 57.00',
    discounts: 2,
  },
])('records $amounts for $what', ({ paidItem, amounts, discounts }) => {
  let keys = 0;
  // The counter gives a different key at each call, so no record overwrites another.
  const writing = { paymentDate: '2027-1-5', isOffline: false, newKey: () => `${keys++}` };
  const [item] = Object.values(sessionPaymentItems([paidItem], writing) ?? {});
  const entries = Object.values(item?.Installment ?? {});
  expect(entries.map(({ AmountPaid }) => AmountPaid).join(' ')).toBe(amounts);
  expect(entries.filter(({ Discount }) => Discount)).toHaveLength(discounts);
});
