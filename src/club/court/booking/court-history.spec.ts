/*
 * Checks the time limit for cancelling, and how stored dates and times become rows of the history.
 */
import type { BookedCourt } from '../../../services/web/nest/court-requests.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { canBeCancelled, historyRows } from './court-history.ts';

const minute = 60_000;
const hour = 60 * minute;

// The limit itself is already too late: 24 hours ahead with a limit of 24 fails, and one more
// minute passes. Without a limit nothing can be cancelled.
it.each([
  { ahead: 24 * hour, limit: 24, canCancel: false },
  { ahead: 24 * hour + minute, limit: '24', canCancel: true },
  { ahead: minute, limit: 0, canCancel: true },
  { ahead: -minute, limit: 0, canCancel: false },
  { ahead: -48 * hour, limit: 24, canCancel: false },
  { ahead: 48 * hour, limit: undefined, canCancel: false },
])('can cancel $ahead ms before the start with a limit of $limit hours: $canCancel', (one) => {
  const now = Date.now();
  expect(canBeCancelled(new Date(now + one.ahead), one.limit, now)).toBe(one.canCancel);
});

it('shows the day of a booking in the local time zone', () => {
  allowLoggedError('A record is left out');
  const booking = { Id: 1, slot_start_time: '9:05:00', slot_end_time: '10:00:00' };
  // In time zones behind UTC this moment falls on 6 March in the ISO text, so a day cut from the
  // text would be wrong there. The second booking has the same moment without `T` and `Z`.
  const late = new Date(2027, 2, 5, 23, 30).toISOString();
  const rows = historyRows([
    { ...booking, booking_date: late },
    { ...booking, booking_date: late.replace('Z', '').replace('T', ' ') },
    { ...booking, booking_date: 'soon' },
  ] as BookedCourt[]);
  // Three bookings give two rows, because 'soon' is no date and its booking is logged and left
  // out.
  expect(rows).toMatchObject([
    { day: '05', month: 'Mar', start: '09:05', end: '10:00', startsAt: new Date(2027, 2, 5, 9, 5) },
    { day: '05' },
  ]);
});
