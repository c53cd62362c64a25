/*
 * Checks the rules that decide whether someone can book again and what they have already paid: who
 * counts as enrolled, how many parts are paid, and whether an earlier booking still matters for a
 * new start date.
 */
import { countPaidParts, isEnrolled, placeSince, type PlaceSnapshot } from './place-snapshot.ts';

it.each([
  { what: 'an active place without a subscription', place: { IsActive: true }, isActive: true },
  { what: 'a cancelled place', place: { IsActive: false }, isActive: false },
  { what: 'no place', place: undefined, isActive: false },
  { what: 'a running subscription', place: { IsActive: true, IsSubScribed: 1 }, isActive: true },
  { what: 'a cancelled subscription', place: { IsActive: true, IsSubScribed: 2 }, isActive: false },
  {
    what: 'an empty subscription state',
    place: { IsActive: true, IsSubScribed: '' },
    isActive: true,
  },
])('counts $what as enrolled: $isActive', ({ place, isActive }) => {
  expect(isEnrolled(place)).toBe(isActive);
});

// The count goes down through nested objects and lists. For the paid month, the place and
// `MonthlySession` add 0, March adds 1 and April 0, which makes 1.
it.each([
  { what: 'a missing record', place: null, parts: 0 },
  { what: 'an unpaid place', place: { AmountPayStatus: 'Due' }, parts: 0 },
  {
    what: 'a place with a pending payment',
    place: { AmountPayStatus: 'Pending Verification' },
    parts: 1,
  },
  {
    what: 'a place with a paid month',
    place: { MonthlySession: { 'Mar-2025': { AmountPayStatus: 'Paid' }, 'Apr-2025': {} } },
    parts: 1,
  },
  {
    what: 'a place with a list of two paid installments',
    place: { Installment: [{ AmountPayStatus: 'Paid' }, { AmountPayStatus: 'Paid' }] },
    parts: 2,
  },
])('counts the paid parts of $what: $parts', ({ place, parts }) => {
  expect(countPaidParts(place)).toBe(parts);
});

// Only an end before the new start rules a payment out. From 2024-12-20 to 2025-01-07 is 18 days,
// so it is dropped. An end on the start day itself is 0 days and still counts.
it.each([
  { when: 'it ended before the new start', EndDate: '2024-12-20', counts: false },
  { when: 'it runs until the new start', EndDate: '2025-01-07', counts: true },
  { when: 'its last day is unknown', EndDate: undefined, counts: true },
])('counts what was paid for a place: $counts, when $when', ({ EndDate, counts }) => {
  const paid = { AmountPayStatus: 'Paid' } as const;
  // Only the person's own copy has an `EndDate`, yet it decides for all three copies.
  const place: PlaceSnapshot = { session: paid, coach: paid, member: { ...paid, EndDate } };
  const nothing = { session: null, coach: null, member: null };
  expect(placeSince('2025-01-07', place)).toEqual(counts ? place : nothing);
});
