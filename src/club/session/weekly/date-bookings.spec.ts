/*
 * Checks how many places one date of a weekly session has left, as the capacity minus the members
 * who hold that date.
 */
import type { Session } from '../session-record.ts';
import { placesLeft } from './date-bookings.ts';

const booked = { IsActive: true, WeeklySession: { first: { IsActive: true } } };
const three = { ApplyCapacityRestriction: true, Capacity: '3' };

// A place is taken only if both the member and the date are active, so clearing either flag gives
// it back. Empty capacity text converts to 0 and leaves no places, whereas a missing capacity
// means no limit and gives undefined.
it.each<{ when: string; session: Partial<Session>; left?: number }>([
  { when: 'nobody has booked', session: three, left: 3 },
  { when: 'two have booked', session: { ...three, Member: { sam: booked, mia: booked } }, left: 1 },
  {
    when: 'one has removed the date',
    session: { ...three, Member: { sam: { ...booked, WeeklySession: { first: {} } } } },
    left: 3,
  },
  {
    when: 'one has left the session',
    session: { ...three, Member: { sam: { ...booked, IsActive: false } } },
    left: 3,
  },
  {
    when: 'one has booked another date',
    session: { ...three, Member: { sam: { ...booked, WeeklySession: { second: booked } } } },
    left: 3,
  },
  { when: 'the capacity is empty', session: { ...three, Capacity: '' }, left: 0 },
  { when: 'there is no capacity', session: { ApplyCapacityRestriction: true } },
  { when: 'the club ignores the capacity', session: { Capacity: 3 } },
])('placesLeft is $left when $when', ({ session, left }) => {
  expect(placesLeft(session, 'first')).toBe(left);
});
