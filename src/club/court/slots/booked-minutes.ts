import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { BookedTime } from '../../../services/web/nest/court-requests.ts';
import { exactSum } from '../../money/money.ts';
import type { BookedMinutes } from '../booking-limits.ts';

/** A slot that the member wants beside those that they hold, each by the key of its day. */
interface WantedSlot {
  readonly day: number;
  readonly heldDays: readonly number[];
  /** Of each slot. */
  readonly minutes: number;
}

/** What the member has booked at the venue counts on its day, whichever court it is. */
export function minutesOfCourts(
  { day, heldDays, minutes }: WantedSlot,
  inAll: BookedTime | undefined,
): BookedMinutes {
  const bookedThen = (inAll?.slots ?? []).filter(
    ({ slotsKey }) => calendarDay(Number(slotsKey)) === calendarDay(day),
  );
  const heldThen = heldDays.filter((held) => held === day).length;
  return {
    onDay: (heldThen + 1) * minutes + exactSum(bookedThen.map(({ duration }) => duration)),
    inAll: (heldDays.length + 1) * minutes + totalOf(inAll),
  };
}

/** Tables have one limit for all that is held at once, with what is booked of the table today. */
export function minutesOfTables(
  { heldDays, minutes }: Omit<WantedSlot, 'day'>,
  inAll: BookedTime | undefined,
  today: BookedTime | undefined,
): BookedMinutes {
  const wanted = (heldDays.length + 1) * minutes;
  return { onDay: wanted + totalOf(today), inAll: wanted + totalOf(inAll) };
}

/** The total counts only where the service also names the bookings. */
function totalOf(booked: BookedTime | undefined): number {
  return booked?.slots ? Number(booked.totalBookingTimeInMin) || 0 : 0;
}
