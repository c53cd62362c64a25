import { type CalendarDay, daysBetween } from '../../../services/calendar/calendar-day.ts';
import type { Session } from '../session-record.ts';

/**
 * Whether a weekly session can be booked yet. It opens so many whole weeks ahead of its first day
 * that none of them is full any more, and then stays open. One without a window never opens.
 */
export function isBookingOpen(
  { AdvSessionsBooking, StartDate }: Pick<Session, 'AdvSessionsBooking' | 'StartDate'>,
  today: CalendarDay,
): boolean {
  if (AdvSessionsBooking === 'No Limit') return true;
  const weeks = Math.floor(Number(AdvSessionsBooking ?? NaN));
  return daysBetween(today, StartDate ?? '') <= (weeks + 1) * 7;
}
