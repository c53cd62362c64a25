import type { BookedCourt } from '../../../services/web/nest/court-requests.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { canBeCancelled, historyRows } from './court-history.ts';

const minute = 60_000;
const hour = 60 * minute;

it.each([
  { ahead: 24 * hour, limit: 24, can: false },
  { ahead: 24 * hour + minute, limit: '24', can: true },
  { ahead: minute, limit: 0, can: true },
  { ahead: -minute, limit: 0, can: false },
  { ahead: -48 * hour, limit: 24, can: false },
  { ahead: 48 * hour, limit: undefined, can: false },
])('lets a booking be cancelled $ahead ms ahead with a limit of $limit: $can', (one) => {
  const now = Date.now();
  expect(canBeCancelled(new Date(now + one.ahead), one.limit, now)).toBe(one.can);
});

it('shows the day on which the moment of a booking falls here', () => {
  allowLoggedError('A record is left out');
  const booking = { Id: 1, slot_start_time: '9:05:00', slot_end_time: '10:00:00' };
  const late = new Date(2027, 2, 5, 23, 30).toISOString();
  const rows = historyRows([
    { ...booking, booking_date: late },
    { ...booking, booking_date: late.replace('Z', '').replace('T', ' ') },
    { ...booking, booking_date: 'soon' },
  ] as BookedCourt[]);
  expect(rows).toMatchObject([
    { day: '05', month: 'Mar', start: '09:05', end: '10:00', startsAt: new Date(2027, 2, 5, 9, 5) },
    { day: '05' },
  ]);
});
