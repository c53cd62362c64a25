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

/** A court that is booked every week, as the club's administrators note it. */
export interface RecurringBooking {
  CourtKey: string;
  /** Only true counts. */
  IsActive?: boolean;
  /** "Mon,Wed" */
  BookingDays?: string;
  StartDate: RawDate;
  EndDate: RawDate;
  /** "18:00" */
  StartTime: string;
  EndTime: string;
  /** What the taken slots say. */
  BookingFor?: string;
  /** What holds on single days in place of the weekly times, by "2027-03-05". */
  Slots?: Record<string, { RecurringSlots?: Record<string, SlotTimes & { IsEnable?: boolean }> }>;
}

export function recurringBookingsPath({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys) {
  return `CourtBooking/RecuringBooking/${ParentClubKey}/${ClubKey}/${ActivityKey}`;
}

/** A slot with its start and end in minutes of its day, which can go on after midnight. */
export interface TimedSlot extends SlotTimes {
  readonly from: number;
  readonly until: number;
}

/** What a recurring booking leaves on a slot that it takes. */
export interface RecurringMark {
  readonly MemberName?: string;
  readonly RecurringKey?: string;
  readonly RecurringSlotKey?: string;
}

/**
 * What takes the slot of a day; no value where nothing does. Single days can differ from the weekly
 * times at courts, not at tables.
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

/** Touching ends leave a slot free. */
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
