/*
 * Checks when a session counts as full and which reason a member gets if it can't be booked. The
 * days are fixed, with 2025-03-14 as today.
 */
import { closedReason, isFull } from './capacity.ts';
import type { Session } from './session-record.ts';

/**
 * Builds a `Member` map with the active places first. `places(9, 1)` has ten entries, of which the
 * last is inactive, so nine places are taken.
 */
const places = (active: number, former = 0) =>
  Object.fromEntries(
    Array.from({ length: active + former }, (_, n) => [`member${n}`, { IsActive: n < active }]),
  );

// A group size may be a number or a text such as '10'. A missing one counts as 0, and 0 taken
// places already reach that.
it.each([
  { when: 'every place is taken', GroupSize: 10, Member: places(10), full: true },
  { when: 'someone has left', GroupSize: '10', Member: places(9, 1), full: false },
  { when: 'nobody has enrolled yet', GroupSize: 10, Member: undefined, full: false },
  { when: 'it has no group size', GroupSize: undefined, Member: undefined, full: true },
])('isFull is $full when $when', ({ full, ...session }) => {
  expect(isFull(session)).toBe(full);
});

/**
 * One of two places is taken, so this can be booked until a case changes it.
 */
const open = { IsActive: true, EndDate: '2025-05-30', GroupSize: 2, Member: places(1) };

// The private session is full as well. Its expected reason shows that being offered is checked
// before the group's size.
it.each([
  { when: 'a place is free', changes: {}, reason: undefined },
  { when: 'it is its last day', changes: { EndDate: '2025-03-14' }, reason: undefined },
  {
    when: 'the last place is taken',
    changes: { Member: places(2) },
    reason: 'The group is full. Please contact your coach/instructor',
  },
  {
    when: 'the club has withdrawn it',
    changes: { IsActive: false },
    reason: 'This session is no longer available',
  },
  {
    when: 'it has become private',
    changes: { GroupStatus: '0', Member: places(2) },
    reason: 'This session is no longer available',
  },
])('closedReason is "$reason" when $when', ({ changes, reason }) => {
  expect(closedReason({ ...open, ...changes } as Session, '2025-03-14')).toBe(reason);
});
