import { addDays, type CalendarDay, today } from '../../../services/calendar/calendar-day.ts';
import type { Booker } from '../booker.ts';
import type { BookingSetup } from '../booking-setup.ts';

/** The first day that can be booked. Pages start with it. */
export function earliestDay(
  setup: Pick<BookingSetup, 'DefaultCalenderDate'> | undefined,
  today: CalendarDay,
): CalendarDay {
  return addDays(today, Number(setup?.DefaultCalenderDate) || 0);
}

/** Undefined if the day isn't too early. */
export function tooEarlyReason(day: CalendarDay, earliest: CalendarDay): string | undefined {
  if (day < today()) return 'Past date bookings are not allowed';
  return day < earliest ? 'booking not allowed' : undefined;
}

export const TOO_FAR_AHEAD = 'Selected date is not allowed for advance booking';

/** Whether the club lets this person book that far ahead. */
export function isWithinAdvanceLimit(
  day: CalendarDay,
  setup: BookingSetup,
  { isGold, isCoach }: Pick<Booker, 'isGold' | 'isCoach'>,
): boolean {
  const days =
    (isGold ? setup.AdvanceBookingGold : undefined) ??
    (isCoach ? setup.AdvanceBookingCoach : undefined) ??
    setup.AdvanceBookingAllowed;
  return day < addDays(today(), Number(days) || 0);
}
