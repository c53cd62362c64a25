import {
  calendarDay,
  type CalendarDay,
  type RawDate,
} from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import type { ActivityKeys } from '../payment/method/payment-setup.ts';
import { isSameTime, minuteOfDay, type SlotTimes } from './slot-times.ts';

/** A weekly booking of a court. The club's administrators edit these records. */
export interface RecurringBooking {
  CourtKey: string;
  /** The booking is off unless this is true. */
  IsActive?: boolean;
  /** "Mon,Wed" */
  BookingDays?: string;
  StartDate: RawDate;
  EndDate: RawDate;
  /** "18:00" */
  StartTime: string;
  EndTime: string;
  /** Shown on the booked slots. */
  BookingFor?: string;
  /** Exceptions, by date: "2027-03-05". On that day, they replace the weekly times. */
  Slots?: Record<string, { RecurringSlots?: Record<string, SlotTimes & { IsEnable?: boolean }> }>;
}

export function recurringBookingsPath({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys) {
  return `CourtBooking/RecuringBooking/${ParentClubKey}/${ClubKey}/${ActivityKey}`;
}

/** A slot with its start and end in minutes since midnight. It can end on the next day. */
export interface TimedSlot extends SlotTimes {
  readonly from: number;
  readonly until: number;
}

/** The fields that a recurring booking adds to each slot it takes. */
export interface RecurringMark {
  readonly MemberName?: string;
  readonly RecurringKey?: string;
  readonly RecurringSlotKey?: string;
}

/**
 * Undefined if no recurring booking takes the slot. Only courts can have exceptions for single
 * days, tables can't.
 */
export function recurringMark(
  bookings: readonly WithKey<RecurringBooking>[],
  day: CalendarDay,
  slot: TimedSlot,
  hasSingleDays: boolean,
): RecurringMark | undefined {
  let mark: RecurringMark | undefined;
  for (const booking of bookings) {
    const { BookingFor: MemberName = '', $key } = booking;
    const single = hasSingleDays ? asRecords<SingleDay>(booking.Slots)[day] : undefined;
    if (single) {
      const taken = Object.entries(asRecords<SingleSlot>(single.RecurringSlots)).findLast(
        ([, one]) => one.IsEnable === false && isSameTime(one, slot),
      );
      if (taken) mark = { MemberName, RecurringKey: $key, RecurringSlotKey: taken[0] };
    } else if (isCovered(booking, day, slot)) {
      return { ...mark, MemberName };
    }
  }
  return mark;
}

type SingleDay = NonNullable<RecurringBooking['Slots']>[string];
type SingleSlot = NonNullable<SingleDay['RecurringSlots']>[string];

/**
 * A slot that starts when the booking ends stays free, and so does one that ends when it starts.
 */
function isCovered(booking: RecurringBooking, day: CalendarDay, { from, until }: TimedSlot) {
  const { BookingDays = '', StartTime, EndTime } = parseRecord(booking, { BookingDays: asText });
  const [first, last] = [calendarDay(booking.StartDate), calendarDay(booking.EndDate)];
  return (
    first !== undefined &&
    last !== undefined &&
    first <= day &&
    day <= last &&
    BookingDays.split(',').includes(dateText(day, 'ddd')!) &&
    until > minuteOfDay(StartTime) &&
    from < minuteOfDay(EndTime)
  );
}
