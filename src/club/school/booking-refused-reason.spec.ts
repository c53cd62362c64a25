/*
 * Checks which refusal the member reads, for a session with two places and a family of Sam and
 * Mia. The cases also fix the order of the checks: a full session comes before a missing choice,
 * and that before an unpaid place.
 */
import type { FamilyMember } from '../member/family.ts';
import { bookingRefusedReason } from './booking-refused-reason.ts';

const family = ['sam', 'mia'].map((key) => ({ key, record: {} }) as FamilyMember);
const due = {
  Key: 'mia',
  FirstName: 'Mia',
  LastName: 'Hartley',
  IsActive: true,
  AmountPayStatus: 'Due' as const,
};
/**
 * Ella isn't in the family, so her places count towards the group size but can't cause the request
 * to pay.
 */
const paid = { Key: 'ella', IsActive: true, AmountPayStatus: 'Paid' as const };
const pending = { ...paid, AmountPayStatus: 'Pending Verification' as const };

const isFull = 'No more places available to book';
const isDue = 'Pay due amount for Mia Hartley from Dashboard to book another place, Thank you.';

// With one paid and one unpaid place, 2 <= 1 is false, so the session isn't full.
it.each([
  { when: 'nobody has a place', places: undefined, reason: undefined },
  { when: 'others have paid for the last places', places: [paid, pending], reason: isFull },
  {
    when: 'one of the paid places was cancelled',
    places: [paid, { ...paid, IsActive: false }],
    reason: isFull,
  },
  {
    when: 'one of the last places is still unpaid',
    places: [paid, { ...due, Key: 'ella' }],
    reason: undefined,
  },
  { when: 'a child has an unpaid place', places: [due], reason: isDue },
  {
    when: 'the unpaid place was cancelled',
    places: [{ ...due, IsActive: false }],
    reason: undefined,
  },
  {
    when: 'nobody is chosen',
    places: [due],
    chosen: '',
    reason: 'Select a member to book a place for the session',
  },
  {
    when: 'the session is full and nobody is chosen',
    places: [paid, paid],
    chosen: '',
    reason: isFull,
  },
])('finds the reason not to book when $when: $reason', ({ places, chosen = 'sam', reason }) => {
  // The default applies only to undefined, so an empty choice stays empty and matches nobody.
  expect(bookingRefusedReason({ GroupSize: '2', Member: places }, family, chosen)).toBe(reason);
});
