/*
 * Checks which places count as current and which payment state they show, with one member, one
 * place and a fixed day. The first table changes the end date or the active flag, the second the
 * payment fields.
 */
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import { currentEnrolments } from './current-enrolments.ts';

/**
 * Months count from zero, so this is 5 March 2025. Noon is far from either midnight.
 */
const today = new Date(2025, 2, 5, 12);
/**
 * Ends one day after `today`. The cases replace or leave out single fields.
 */
const place = { IsActive: true, EndDate: '2025-03-06' };

it.each([
  { when: 'it ends tomorrow', place, listed: true },
  { when: 'it ends today', place: { ...place, EndDate: '2025-03-05' }, listed: true },
  { when: 'it ended yesterday', place: { ...place, EndDate: '2025-03-04' }, listed: false },
  { when: 'it has no end date', place: { IsActive: true }, listed: false },
  { when: 'it was cancelled', place: { ...place, IsActive: false }, listed: false },
])('is listed: $listed, when $when', ({ place, listed }) => {
  const record = { FirstName: 'Sam', LastName: 'Hartley' };
  const sam: FamilyMemberWithPlaces = {
    key: 'sam',
    record,
    ownRecord: { ...record, Session: { tennis: place } },
  };
  expect(currentEnrolments([sam], [], today)).toHaveLength(listed ? 1 : 0);
});

it.each([
  { place: { AmountPayStatus: 'Due' }, state: 'Due' },
  {
    place: {
      AmountPayStatus: 'Due',
      PaymentOption: 102,
      WeeklySession: { one: { IsActive: true, AmountPayStatus: 'Paid' }, two: { IsActive: false } },
    },
    state: 'Paid',
  },
  { place: { AmountPayStatus: 'Due', PaymentOption: 101, IsSubScribed: 1 }, state: 'Scheduled' },
])('shows the payment state "$state" for $place', ({ place: payment, state }) => {
  const record = { FirstName: 'Sam', LastName: 'Hartley' };
  // The case's fields are renamed to `payment`, so that `place` is still the shared one, whose end
  // date keeps the place listed.
  const ownRecord = { ...record, Session: { tennis: { ...place, ...payment } } };
  expect(currentEnrolments([{ key: 'sam', record, ownRecord }], [], today)).toMatchObject([
    { state },
  ]);
});
