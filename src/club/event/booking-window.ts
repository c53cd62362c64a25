import type { EventRecord } from './event-record.ts';

/** Booking stays open if the date is missing or can't be read. */
export function isBookingOver(
  { BookingUntil }: Pick<EventRecord, 'BookingUntil'>,
  now = new Date(),
): boolean {
  return now.getTime() > Date.parse(String(BookingUntil));
}
