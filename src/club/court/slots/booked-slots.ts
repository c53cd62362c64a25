import { calendarDay, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { asRecords, asText, parseRecord } from '../../../services/cloud/parse-record.ts';
import type { Amount } from '../../money/money.ts';
import type { Court } from '../court-record.ts';
import { isSameTime, type SlotTimes } from '../slot-times.ts';

/** One booking of a court or table. */
export interface CourtBooking {
  BookedMemberKey?: string;
  BookedMemberName?: string;
  AmountPaystatus?: string;
  IsActive?: boolean;
  IsEnable?: boolean;
  BookTime?: number;
  /** The records hold it as a text. */
  IsCancel?: 'true' | 'false';
  SlotInfo?: Record<string, BookedSlot>;
  Member?: Record<string, BookedMember>;
}

export interface BookedSlot extends SlotTimes {
  Price?: Amount;
  /** True on a slot that is free again. */
  IsEnable?: boolean;
  BlockedKey?: string;
}

export interface BookedMember {
  MemberKey: string;
  FirstName?: string;
  LastName?: string;
}

/** The bookings of a court by the key of their day. */
export type BookingsByDay = Readonly<Record<string, { Slots?: Record<string, CourtBooking> }>>;

/** Where a court's bookings lie, beside a copy of its record. */
export function bookedCourtPath(court: Pick<Court, 'ParentClubkey'> & { $key: string }): string {
  return `CourtBooking/ParentClub/${court.ParentClubkey}/${court.$key}`;
}

export function bookingsPath(court: Pick<Court, 'ParentClubkey'> & { $key: string }): string {
  return `${bookedCourtPath(court)}/SlotsTime`;
}

interface TakenSlot extends SlotTimes {
  /** "Sam H" */
  readonly MemberName: string;
  /** Of the hold that it was booked with. */
  readonly BlockedKey?: string;
}

/** The booked slots of each calendar day, whichever hour its bookings lie under. */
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
        .map((slot) => ({ ...slot, MemberName: bookerName(booking) })),
    );
    days.set(day, [...(days.get(day) ?? []), ...slots]);
  }
  return days;
}

/** Whether somebody has booked exactly this slot. */
export function isTaken(
  bookings: BookingsByDay | null | undefined,
  day: CalendarDay,
  slot: SlotTimes,
): boolean {
  return (takenSlots(bookings).get(day) ?? []).some((taken) => isSameTime(taken, slot));
}

/** "Sam H", as others read it on the slot; "N/A " where the booking names nobody. */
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
