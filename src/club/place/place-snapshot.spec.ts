import { countPaidParts, isEnrolled } from './place-snapshot.ts';

it.each([
  { when: 'an active place', place: { IsActive: true }, held: true },
  { when: 'a former place', place: { IsActive: false }, held: false },
  { when: 'no place', place: undefined, held: false },
  { when: 'a running subscription', place: { IsActive: true, IsSubScribed: 1 }, held: true },
  { when: 'a cancelled subscription', place: { IsActive: true, IsSubScribed: 2 }, held: false },
  { when: 'one without a state', place: { IsActive: true, IsSubScribed: '' }, held: true },
])('cannot be taken again with $when: $held', ({ place, held }) => {
  expect(isEnrolled(place)).toBe(held);
});

it.each([
  { of: 'nothing', place: null, parts: 0 },
  { of: 'a due place', place: { AmountPayStatus: 'Due' }, parts: 0 },
  {
    of: 'a place whose payment is checked',
    place: { AmountPayStatus: 'Pending Verification' },
    parts: 1,
  },
  {
    of: 'a record with a paid month',
    place: { MonthlySession: { 'Mar-2025': { AmountPayStatus: 'Paid' }, 'Apr-2025': {} } },
    parts: 1,
  },
  {
    of: 'a listed place with two paid installments',
    place: { Installment: [{ AmountPayStatus: 'Paid' }, { AmountPayStatus: 'Paid' }] },
    parts: 2,
  },
])('has $parts settled in $of', ({ place, parts }) => {
  expect(countPaidParts(place)).toBe(parts);
});
