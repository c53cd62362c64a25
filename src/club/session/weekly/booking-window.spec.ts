/*
 * Checks on which day booking opens for a weekly session, seen from a fixed today.
 */
import { isBookingOpen } from './booking-window.ts';

const today = '2027-03-08';

// The rows sit on both sides of the limit. With 0 weeks it is (0 + 1) * 7 = 7 days, so 15 March is
// open and 16 March isn't. With 2 weeks it is 21 days, up to 29 March.
it.each([
  { weeks: 'No Limit', StartDate: '2028-01-01', isOpen: true },
  { weeks: '0', StartDate: '2027-03-16', isOpen: false },
  { weeks: '0', StartDate: '2027-03-15', isOpen: true },
  { weeks: '2', StartDate: '2027-03-30', isOpen: false },
  { weeks: 2, StartDate: '2027-03-29', isOpen: true },
  { weeks: '0', StartDate: '2026-09-01', isOpen: true },
  { weeks: undefined, StartDate: '2026-09-01', isOpen: false },
  { weeks: '2', StartDate: undefined as unknown as string, isOpen: false },
])(
  'is open for a session from $StartDate, bookable $weeks weeks in advance: $isOpen',
  ({ weeks, StartDate, isOpen }) => {
    expect(isBookingOpen({ AdvSessionsBooking: weeks, StartDate }, today)).toBe(isOpen);
  },
);
