import { type CalendarDay, dateParts } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { NotPayableReason, Payable } from '../../payment/check/payable.ts';
import type { Court } from '../court-record.ts';
import { dayKey, type DayKeyTime, dayKeyTimes } from '../day-key.ts';
import { type SlotTimes, timeKey, timeText } from '../slot-times.ts';
import { type BookingsByDay, bookingsPath, isTaken } from '../slots/booked-slots.ts';
import { holdsInOrder, holdsPath, isHeldByAnother, type SlotHold } from '../slots/slot-hold.ts';

export interface PayableSlot {
  readonly slot: SlotTimes;
  readonly court: Pick<WithKey<Court>, '$key' | 'CourtName' | 'ParentClubkey'>;
  readonly day: CalendarDay;
}

export interface HeldPayableSlot extends PayableSlot {
  readonly slot: SlotTimes & { readonly BlockedKey?: string };
  readonly court: WithKey<Court>;
  /** Whether the hold is stored under noon or midnight of its day. */
  readonly dayKeyTime: DayKeyTime;
}

/**
 * For the check before a payment: someone else may have booked the slot. Bookings can be stored
 * under either key of their day.
 */
export function bookedPayables(one: PayableSlot): Payable[] {
  const { slot, court, day } = one;
  return dayKeyTimes.map((moment) => {
    const key = dayKey(day, moment);
    const notPayableReason: NotPayableReason<BookingsByDay[string]> = (_part, booked) =>
      booked && isTaken({ [key]: booked }, day, slot) ? 'has already been booked' : undefined;
    return { ...payable(one, `${bookingsPath(court)}/${key}`), notPayableReason };
  });
}

/**
 * For the check before a payment: the hold may have expired, and another member may hold the slot.
 * On a page that was open for long, the slot itself may have ended.
 */
export function heldPayable(one: HeldPayableSlot, memberKey: string): Payable {
  const { slot, court, day, dayKeyTime } = one;
  const notPayableReason: NotPayableReason<Record<string, SlotHold>> = (_part, holds) => {
    if (endOf(one) <= Date.now()) return 'has finished';
    return isHeldByAnother(holdsInOrder(holds), slot, memberKey)
      ? 'is being booked by someone else'
      : undefined;
  };
  return { ...payable(one, holdsPath(court.$key, dayKey(day, dayKeyTime))), notPayableReason };
}

/** In the phone's time zone. A slot that ends at 1 am ends on the next day. */
function endOf({ slot: { StartHour, EndHour, EndMin }, day }: HeldPayableSlot): number {
  const { year, month, day: date } = dateParts(day);
  const endDate = Number(EndHour) < Number(StartHour) ? date + 1 : date;
  return new Date(year, month - 1, endDate, Number(EndHour), Number(EndMin)).getTime();
}

function payable({ slot, court }: PayableSlot, path: string): Payable {
  return { path, part: timeKey(slot), name: `${court.CourtName}, ${timeText(slot)}` };
}
