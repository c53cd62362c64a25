import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { BookedTime } from '../../../services/web/nest/court-requests.ts';
import { exactSum } from '../../money/money.ts';
import type { BookedMinutes } from '../booking-limits.ts';

/**
 * A slot that the member wants in addition to those that they hold. Days are keys from `dayKey`.
 */
interface WantedSlot {
  readonly day: number;
  readonly heldDays: readonly number[];
  /** The length of each slot. */
  readonly minutes: number;
}

/** Counts what the member has booked at the venue, on all its courts. */
export function minutesOfCourts(
  { day, heldDays, minutes }: WantedSlot,
  inAll: BookedTime | undefined,
): BookedMinutes {
  const bookedOnDay = (inAll?.slots ?? []).filter(
    ({ slotsKey }) => calendarDay(Number(slotsKey)) === calendarDay(day),
  );
  const heldOnDay = heldDays.filter((held) => held === day).length;
  return {
    onDay:
      (heldOnDay + 1) * minutes + exactSum(bookedOnDay.map(({ duration }) => duration)).toNumber(),
    inAll: (heldDays.length + 1) * minutes + totalOf(inAll),
  };
}

/**
 * For tables, the daily limit applies to all held slots, whatever their day. Only today's bookings
 * of the table are added.
 */
export function minutesOfTables(
  { heldDays, minutes }: Omit<WantedSlot, 'day'>,
  inAll: BookedTime | undefined,
  today: BookedTime | undefined,
): BookedMinutes {
  const wanted = (heldDays.length + 1) * minutes;
  return { onDay: wanted + totalOf(today), inAll: wanted + totalOf(inAll) };
}

/** The total only counts if the service also lists the bookings. */
function totalOf(booked: BookedTime | undefined): number {
  return booked?.slots ? Number(booked.totalBookingTimeInMin) || 0 : 0;
}
