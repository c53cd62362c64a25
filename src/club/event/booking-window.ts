import type { EventRecord } from './event-record.ts';

/** Whether no tickets can be booked any more. A date that says nothing closes nothing. */
export function isBookingOver(
  { BookingUntil }: Pick<EventRecord, 'BookingUntil'>,
  now = new Date(),
): boolean {
  return now.getTime() > Date.parse(String(BookingUntil));
}
