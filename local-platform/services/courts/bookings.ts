/*
 * Reads and writes the bookings of courts and tables, which are stored below each court by day.
 * bookingsOf flattens that tree into one entry per slot, with times worked out for sorting and
 * adding up. isBooked and book work on a single slot, and book doesn't check that it is free, so
 * callers have to ask isBooked first.
 */
import { newBooking } from '../../../src/club/court/booking/new-booking.ts';
import type { Court } from '../../../src/club/court/court-record.ts';
import type { SlotTimes } from '../../../src/club/court/slot-times.ts';
import {
  bookedCourtPath,
  type BookedMember,
  type BookedSlot,
  type BookingsByDay,
  bookingsPath,
  type CourtBooking,
  isTaken,
  memberWhoBooked,
} from '../../../src/club/court/slots/booked-slots.ts';
import { calendarDay, type CalendarDay } from '../../../src/services/calendar/calendar-day.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import type { ListedCourt } from './court-records.ts';

/** A booked slot, with its court and day. */
export interface StoredBooking {
  /** The path below `CourtBooking/ParentClub`. The app uses it as the booking's id. */
  readonly id: string;
  readonly court: ListedCourt;
  readonly day: CalendarDay;
  readonly slot: BookedSlot;
  readonly booking: CourtBooking;
  readonly startsAt: Date;
  readonly minutes: number;
}

/** The member's bookings without cancelled ones, earliest first. */
export function bookingsOf(
  database: RecordTree,
  parentClub: string,
  member: string,
): StoredBooking[] {
  const courts = database.read<Record<string, Court>>(`CourtBooking/ParentClub/${parentClub}`);
  return Object.entries(courts ?? {})
    .flatMap(([$key, court]) => storedBookings(parentClub, { ...court, $key }))
    .filter(
      ({ booking }) =>
        memberWhoBooked(booking)?.MemberKey === member && booking.IsCancel !== 'true',
    )
    .sort((one, other) => one.startsAt.getTime() - other.startsAt.getTime());
}

function storedBookings(
  parentClub: string,
  { SlotsTime, ...court }: ListedCourt & { readonly SlotsTime?: BookingsByDay },
): StoredBooking[] {
  return Object.entries(SlotsTime ?? {}).flatMap(([dayKey, { Slots }]) =>
    Object.entries(Slots ?? {}).flatMap(([key, booking]) =>
      Object.values(booking.SlotInfo ?? {}).map((slot) => {
        const start = Number(slot.StartHour) * 60 + Number(slot.StartMin);
        const end = Number(slot.EndHour) * 60 + Number(slot.EndMin);
        const startsAt = new Date(Number(dayKey));
        // The minutes roll over into hours: a start at 18:30 is 1110 minutes, which setHours turns
        // into 18:30 local time. This replaces whatever hour the day key had.
        startsAt.setHours(0, start);
        return {
          id: `${parentClub}/${court.$key}/SlotsTime/${dayKey}/Slots/${key}`,
          court,
          day: calendarDay(Number(dayKey))!,
          slot,
          booking,
          startsAt,
          // A table's slot can end after midnight.
          minutes: end > start ? end - start : end + 24 * 60 - start,
        };
      }),
    ),
  );
}

export function isBooked(
  database: RecordTree,
  court: ListedCourt,
  dayKey: number,
  slot: SlotTimes,
): boolean {
  const bookings = database.read<BookingsByDay>(bookingsPath(court));
  return isTaken(bookings, calendarDay(dayKey)!, slot);
}

/** Saves a booking, with a copy of its court's record. */
export function book(
  database: RecordTree,
  { $key, ...court }: ListedCourt,
  dayKey: number,
  slot: BookedSlot,
  members: readonly BookedMember[],
  extraFields: Partial<CourtBooking> = {},
): void {
  const courtWithKey = { ...court, $key };
  // Merging updates the court's own fields and keeps the bookings that are stored beside them.
  database.merge(bookedCourtPath(courtWithKey), court);
  const booking = { ...newBooking(slot, members, newKey), ...extraFields };
  // Each booking gets a new key, so a second booking for the same slot would be added and not
  // replace the first.
  database.push(`${bookingsPath(courtWithKey)}/${dayKey}/Slots`, booking);
}
