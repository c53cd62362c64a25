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
    const slots = Object.values(asRecords<CourtBooking>(Slots)).flatMap((booking) =>
      Object.values(asRecords<BookedSlot>(booking.SlotInfo))
        .filter(({ IsEnable }) => IsEnable !== true)
        .map((slot) => ({
          ...slot,
          MemberName: bookerName(booking),
          BookedMemberKey: booking.BookedMemberKey,
        })),
    );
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

/** "Sam H", as shown to other members. "N/A " if the booking doesn't include the booker's name. */
function bookerName({ BookedMemberKey, Member }: CourtBooking): string {
  const members = Object.values(asRecords<BookedMember>(Member));
  const booker = BookedMemberKey
    ? members.find(({ MemberKey }) => MemberKey === BookedMemberKey)
    : members[0];
  const { FirstName, LastName } = parseRecord(booker ?? { MemberKey: '' }, {
    FirstName: asText,
    LastName: asText,
  });
  return `${FirstName || 'N/A'} ${(LastName ?? '').charAt(0)}`;
}
