import type { PaymentFields } from '../amounts/payment-fields.ts';
import { notDueReason } from './payable.ts';

const due = { IsActive: true, AmountPayStatus: 'Due', AmountDue: '12.50' } as const;

it.each<{
  when: string;
  place?: PaymentFields & { IsActive?: boolean };
  owed?: string;
  reason?: string;
}>([
  { when: 'it is due', place: due },
  { when: 'its price is still the one on the page', place: due, owed: '12.5' },
  { when: 'its price has gone up', place: due, owed: '10.00', reason: 'has changed price' },
  {
    when: 'it has been paid',
    place: { ...due, AmountPayStatus: 'Paid', AmountDue: '0' },
    owed: '12.50',
    reason: 'has already been paid',
  },
  { when: 'it was cancelled', place: { ...due, IsActive: false }, reason: 'is no longer booked' },
  { when: 'there is no record of it', reason: 'is no longer booked' },
])('finds the reason not to charge for a place when $when: $reason', ({ place, owed, reason }) => {
  expect(notDueReason(place, place, { path: 'place', name: 'Tennis', owed })).toBe(reason);
});
