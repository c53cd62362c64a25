/*
 * Checks the two questions asked before money is taken: whether a booked place is still due, and
 * whether its price is still the one the member saw. The functions are pure, so the table rows
 * hold plain payment fields and the expected text, with undefined meaning that nothing stops the
 * payment.
 */
import type { PaymentFields } from '../amounts/payment-fields.ts';
import { notDueReason, priceReason } from './payable.ts';

/**
 * The rows spread this payable record and override a few fields, so the overrides are what cause
 * the reason.
 */
const due = { IsActive: true, AmountPayStatus: 'Due', AmountDue: '12.50' } as const;

it.each<{
  when: string;
  place?: PaymentFields & { IsActive?: boolean };
  /**
   * If it's left out, the test passes the place itself as the part, as for a place that is paid as
   * a whole.
   */
  part?: PaymentFields & { IsActive?: boolean; IsAvailable?: boolean };
  reason?: string;
}>([
  { when: 'it is due', place: due },
  { when: 'a part of it is due', place: due, part: { AmountPayStatus: 'Due' } },
  {
    when: 'a part of it has been cancelled',
    place: due,
    part: { ...due, IsActive: false },
    reason: 'is no longer booked',
  },
  {
    when: 'the club holds back an installment',
    place: due,
    part: { ...due, IsAvailable: false },
    reason: 'has been cancelled',
  },
  {
    when: 'it has been paid',
    place: { ...due, AmountPayStatus: 'Paid', AmountDue: '0' },
    reason: 'has already been paid',
  },
  {
    when: 'it was free and is confirmed',
    place: { ...due, AmountPayStatus: 'Paid', AmountPaid: '0.00' },
    reason: 'has already been confirmed',
  },
  { when: 'it was cancelled', place: { ...due, IsActive: false }, reason: 'is no longer booked' },
  { when: 'there is no record of it', reason: 'is no longer booked' },
])(
  'finds the reason not to charge for a place when $when: $reason',
  ({ place, part = place, reason }) => {
    // `notDueReason` reads only the part and the place, but its type requires this third argument.
    const payable = { path: 'place', name: 'Tennis', price: 'none' } as const;
    expect(notDueReason(part, place, payable)?.text).toBe(reason);
  },
);

// Amounts are compared as money, not as text: "12.5" equals "£12.50", and "0.00" equals 0. A text
// without an amount must not count as zero.
it.each([
  { when: 'the price is the same', shown: '12.5', AmountDue: '£12.50', reason: undefined },
  { when: 'it is still free', shown: '0.00', AmountDue: 0, reason: undefined },
  { when: 'the price went up', shown: '10', AmountDue: '12.50', reason: 'has changed price' },
  { when: 'it became free', shown: '10', AmountDue: '0', reason: 'has changed price' },
  {
    when: 'the price is a text',
    shown: '0.00',
    AmountDue: 'on request',
    reason: 'has no set price. Please contact the club',
  },
  {
    when: 'there is no price',
    shown: undefined,
    AmountDue: undefined,
    reason: 'has no set price. Please contact the club',
  },
])('compares the price when $when: $reason', ({ shown, AmountDue, reason }) => {
  expect(priceReason({ price: { shown } }, { AmountDue }, undefined)?.text).toBe(reason);
  // With `current`, the price comes from the whole record. The part is undefined here, which shows
  // that `AmountDue` isn't used then.
  const price = { shown, current: ({ Fee }: { Fee: typeof AmountDue }) => Fee };
  expect(priceReason({ price }, undefined, { Fee: AmountDue })?.text).toBe(reason);
  // "none" skips the comparison, even in the rows where the amount has no readable price.
  expect(priceReason({ price: 'none' }, { AmountDue }, undefined)).toBeUndefined();
});
