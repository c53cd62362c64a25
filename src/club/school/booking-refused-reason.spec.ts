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
const paid = { Key: 'ella', IsActive: true, AmountPayStatus: 'Paid' as const };
const isChecked = { ...paid, AmountPayStatus: 'Pending Verification' as const };

const isFull = 'No more places available to book';
const isDue = 'Pay due amount for Mia Hartley from Dashboard to book another place, Thank you.';

it.each([
  { when: 'nobody has a place', places: undefined, says: undefined },
  { when: 'others have paid for the last ones', places: [paid, isChecked], says: isFull },
  {
    when: 'one of them was paid and given up',
    places: [paid, { ...paid, IsActive: false }],
    says: isFull,
  },
  {
    when: 'others have the last ones and still to pay',
    places: [paid, { ...due, Key: 'ella' }],
    says: undefined,
  },
  { when: 'a child has still to pay', places: [due], says: isDue },
  { when: 'the unpaid place was given up', places: [{ ...due, IsActive: false }], says: undefined },
  {
    when: 'nobody is chosen',
    places: [due],
    chosen: '',
    says: 'Select a member to book a place for the sesion',
  },
  { when: 'it is full and nobody is chosen', places: [paid, paid], chosen: '', says: isFull },
])('says "$says" when $when', ({ places, chosen = 'sam', says }) => {
  expect(bookingRefusedReason({ GroupSize: '2', Member: places }, family, chosen)).toBe(says);
});
