import { calendarDay, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { asRecords, asText, parseRecord } from '../../../services/cloud/parse-record.ts';
import type { Amount } from '../../money/money.ts';
import type { Court } from '../court-record.ts';
import { isSameTime, type SlotTimes } from '../slot-times.ts';

export interface CourtBooking {
  BookedMemberKey?: string;
  BookedMemberName?: string;
  AmountPaystatus?: string;
  IsActive?: boolean;
  IsEnable?: boolean;
  BookTime?: number;
  IsCancel?: 'true' | 'false';
  SlotInfo?: Record<string, BookedSlot>;
  Member?: Record<string, BookedMember>;
}

export interface BookedSlot extends SlotTimes {
  Price?: Amount;
  /** True if the slot is free again. */
  IsEnable?: boolean;
  BlockedKey?: string;
}

export interface BookedMember {
  MemberKey: string;
  FirstName?: string;
  LastName?: string;
  ClubKey?: string;
}

/** The bookings of a court, by the `dayKey` of their day. */
export type BookingsByDay = Readonly<Record<string, { Slots?: Record<string, CourtBooking> }>>;

/** The path of a copy of the court's record, which also contains the court's bookings. */
export function bookedCourtPath(court: Pick<Court, 'ParentClubkey'> & { $key: string }): string {
  return `CourtBooking/ParentClub/${court.ParentClubkey}/${court.$key}`;
}

export function bookingsPath(court: Pick<Court, 'ParentClubkey'> & { $key: string }): string {
  return `${bookedCourtPath(court)}/SlotsTime`;
}

interface TakenSlot extends SlotTimes {
  /** "Sam H" */
  readonly MemberName: string;
  readonly BookedMemberKey?: string;
  /** The key of the hold that it was booked with. */
  readonly BlockedKey?: string;
}

/** The booked slots of each calendar day, whether stored under its noon or its midnight. */
export function takenSlots(
  bookings: BookingsByDay | null | undefined,
): ReadonlyMap<CalendarDay, readonly TakenSlot[]> {
  const days = new Map<CalendarDay, TakenSlot[]>();
  for (const [key, { Slots }] of Object.entries(asRecords<BookingsByDay[string]>(bookings))) {
    const day = calendarDay(Number(key));
    if (!day) continue;
    const slots = Object.values(asRecords<CourtBooking>(Slots)).flatMap((booking) => {
      const booker = memberWhoBooked(booking);
      return Object.values(asRecords<BookedSlot>(booking.SlotInfo))
        .filter(({ IsEnable }) => IsEnable !== true)
        .map((slot) => ({
          ...slot,
          MemberName: shortName(booker),
          BookedMemberKey: booker?.MemberKey,
        }));
    });
    days.set(day, [...(days.get(day) ?? []), ...slots]);
  }
  return days;
}

/** Only finds bookings with the same start and end. */
export function bookingsOfSlot(
  bookings: BookingsByDay | null | undefined,
  day: CalendarDay,
  slot: SlotTimes,
): readonly TakenSlot[] {
  return (takenSlots(bookings).get(day) ?? []).filter((taken) => isSameTime(taken, slot));
}

export function isTaken(
  bookings: BookingsByDay | null | undefined,
  day: CalendarDay,
  slot: SlotTimes,
): boolean {
  return bookingsOfSlot(bookings, day, slot).length > 0;
}

/** The platform can leave out `BookedMemberKey`. Then the first member is the booker. */
export function memberWhoBooked(booking: CourtBooking): BookedMember | undefined {
  const members = Object.values(asRecords<BookedMember>(booking.Member));
  const key = booking.BookedMemberKey;
  const booker = key
    ? (members.find(({ MemberKey }) => MemberKey === key) ?? { MemberKey: key })
    : members[0];
  return booker && parseRecord(booker, { MemberKey: asText, FirstName: asText, LastName: asText });
}

/** "Sam H", as shown to other members. "N/A " if the booking doesn't include the booker's name. */
function shortName({ FirstName, LastName = '' }: Partial<BookedMember> = {}): string {
  return `${FirstName || 'N/A'} ${LastName.charAt(0)}`;
}
