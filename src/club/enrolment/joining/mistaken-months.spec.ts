/*
 * Checks which unpaid months are dropped when a place is booked again from March 2025. The cases
 * vary the age of the old booking and its months.
 */
import type { PlaceSnapshot } from '../../place/place-snapshot.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { monthOf } from '../../session/session-months.ts';
import { mistakenMonths } from './mistaken-months.ts';

const now = Date.parse('2025-02-20T12:00Z');
const session = { StartDate: '2024-11-01', EndDate: '2025-05-31' } as ListedSession;
const due = { IsActive: true, AmountPayStatus: 'Due' };
const paid = { ...due, AmountPayStatus: 'Paid' };

it.each([
  { when: 'six days ago', daysAgo: 6, months: { 'Dec-2024': due }, found: ['Dec-2024'] },
  { when: 'eight days ago', daysAgo: 8, months: { 'Dec-2024': due }, found: [] },
  { when: 'at an unknown time', daysAgo: undefined, months: { 'Dec-2024': due }, found: [] },
  {
    when: 'today, with one month paid',
    daysAgo: 0,
    months: { 'Nov-2024': paid, 'Dec-2024': due },
    found: ['Dec-2024'],
  },
  { when: 'today, from the same month', daysAgo: 0, months: { 'Mar-2025': due }, found: [] },
])('finds $found if the old place was booked $when', ({ daysAgo, months, found }) => {
  // A day has 86,400,000 ms. An undefined date counts as time 0 in `mistakenMonths`, so it is far
  // older than a week.
  const UpdatedDate = daysAgo === undefined ? undefined : now - daysAgo * 86_400_000;
  const copy = { IsActive: false, UpdatedDate, MonthlySession: months };
  // The inactive flag of the copy doesn't matter here: only the flags of its months do.
  const before = { session: copy, coach: null, member: copy } as PlaceSnapshot;
  // Only months before March can be found, so 'Mar-2025' itself stays.
  const monthly = { month: monthOf('2025-03-01'), days: 'Tue', fee: '32.00', planId: undefined };
  expect(mistakenMonths({ session, monthly }, before, now)).toEqual(found);
});
