import { calendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { EventRecord } from './event-record.ts';

/**
 * Booking closes at `BookingUntil`. If that is missing or can't be read, it closes after the event's
 * last day.
 */
export function isBookingOver(
  { BookingUntil, EventEndDate }: Partial<Pick<EventRecord, 'BookingUntil' | 'EventEndDate'>>,
  now = new Date(),
): boolean {
  const isEventOver = daysBetween(EventEndDate ?? '', calendarDay(now.getTime()) ?? '') > 0;
  return isEventOver || now.getTime() > Date.parse(String(BookingUntil));
}
