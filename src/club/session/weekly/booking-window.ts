import { type CalendarDay, daysBetween } from '../../../services/calendar/calendar-day.ts';
import type { Session } from '../session-record.ts';

/**
 * Whether a weekly session can be booked yet. Booking opens `AdvSessionsBooking` weeks and one more
 * before the first day, and stays open. Without that field, it never opens.
 */
export function isBookingOpen(
  { AdvSessionsBooking, StartDate }: Pick<Session, 'AdvSessionsBooking' | 'StartDate'>,
  today: CalendarDay,
): boolean {
  if (AdvSessionsBooking === 'No Limit') return true;
  const weeks = Math.floor(Number(AdvSessionsBooking ?? NaN));
  return daysBetween(today, StartDate ?? '') <= (weeks + 1) * 7;
}
