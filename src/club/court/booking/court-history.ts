/*
 * Turns bookings from the platform into rows for the member's history, and decides whether a
 * booking can still be cancelled. Each row combines the local day of the booking's date with the
 * clock times of its slot. The resulting `startsAt` is the kind of moment that `canBeCancelled`
 * compares with the present.
 */
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { localDate } from '../../../services/calendar/local-date-time.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import type { BookedCourt } from '../../../services/web/nest/court-requests.ts';
import { minuteOfDay } from '../slot-times.ts';

/** A booking as the member sees it in their history. */
export interface HistoryRow {
  readonly booking: BookedCourt;
  /** "05" and "Mar", in the phone's time zone. */
  readonly day: string;
  readonly month: string;
  /** "09:00" */
  readonly start: string;
  readonly end: string;
  /**
   * Made from text without a time zone, such as "2027-03-05T09:05", which JavaScript reads as
   * local time. That format needs two-digit hours, so the stored "9:05:00" can't be used as it is.
   */
  readonly startsAt: Date;
}

export function historyRows(bookings: readonly BookedCourt[]): HistoryRow[] {
  return safeFlatMap(bookings, (booking) => {
    const date = calendarDay(localDate(`${booking.booking_date}`) ?? '');
    // The error costs only this booking its row: `safeFlatMap` logs it and goes on with the
    // others.
    if (!date) throw new Error(`A booking has no valid date: ${booking.booking_date}`);
    return {
      booking,
      day: dateText(date, 'DD')!,
      month: dateText(date, 'MMM')!,
      start: clockTime(booking.slot_start_time),
      end: clockTime(booking.slot_end_time),
      startsAt: new Date(`${date}T${clockTime(booking.slot_start_time)}`),
    };
  });
}

/** "09:00" for "9:00:00" */
function clockTime(time: string): string {
  // "9:05:00" is minute 545, which splits into 9 and 5 and becomes "09:05".
  const minutes = minuteOfDay(time);
  return [Math.floor(minutes / 60), minutes % 60]
    .map((part) => `${part}`.padStart(2, '0'))
    .join(':');
}

/** Members can cancel until `limit` hours before the start, and never after it. */
export function canBeCancelled(startsAt: Date, limit: unknown, now = Date.now()): boolean {
  const hours = (startsAt.getTime() - now) / 3_600_000;
  // A limit of undefined or unreadable text becomes NaN, which makes the comparison false. Null
  // counts as 0 and allows cancelling up to the start. The first condition matters for a negative
  // limit, which would otherwise allow it after the start.
  return hours >= 0 && hours > Number(limit);
}
