import type { Session } from '../session-record.ts';
import { placesLeft } from './date-bookings.ts';

const booked = { IsActive: true, WeeklySession: { first: { IsActive: true } } };
const three = { ApplyCapacityRestriction: true, Capacity: '3' };

it.each<{ when: string; session: Partial<Session>; left?: number }>([
  { when: 'nobody has booked', session: three, left: 3 },
  { when: 'two have booked', session: { ...three, Member: { sam: booked, mia: booked } }, left: 1 },
  {
    when: 'one has given the date up',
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
  { when: 'the number is empty', session: { ...three, Capacity: '' }, left: 0 },
  { when: 'there is no number', session: { ApplyCapacityRestriction: true } },
  { when: 'the number limits nothing', session: { Capacity: 3 } },
])('leaves $left when $when', ({ session, left }) => {
  expect(placesLeft(session, 'first')).toBe(left);
});
