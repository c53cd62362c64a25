import { type CalendarDay, dateParts } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { NotPayableReason, Payable } from '../../payment/check/payable.ts';
import type { Court } from '../court-record.ts';
import { dayKey, type DayKeyTime, dayKeyTimes } from '../day-key.ts';
import { type SlotTimes, timeKey, timeText } from '../slot-times.ts';
import { type BookingsByDay, bookingsPath, isTaken } from '../slots/booked-slots.ts';
import { holdsInOrder, holdsPath, isHeldByAnother, type SlotHold } from '../slots/slot-hold.ts';

/** A slot that money is taken for. */
export interface PayableSlot {
  readonly slot: SlotTimes;
  readonly court: Pick<WithKey<Court>, '$key' | 'CourtName' | 'ParentClubkey'>;
  readonly day: CalendarDay;
}

/** The same while the member holds it. */
export interface HeldPayableSlot extends PayableSlot {
  readonly slot: SlotTimes & { readonly BlockedKey?: string };
  readonly court: WithKey<Court>;
  /** Under which hour of the day it is held. */
  readonly heldAt: DayKeyTime;
}

/**
 * What a payment looks at: nobody is to pay for a slot that somebody has booked meanwhile, under
 * whichever hour of its day.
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
 * A hold that has ended while the member was paying leaves its slot to others. The page may have stood
 * open until the slot itself has ended.
 */
export function heldPayable(one: HeldPayableSlot, memberKey: string): Payable {
  const { slot, court, day, heldAt } = one;
  const notPayableReason: NotPayableReason<Record<string, SlotHold>> = (_part, holds) => {
    if (endOf(one) <= Date.now()) return 'has finished';
    return isHeldByAnother(holdsInOrder(holds), slot, memberKey)
      ? 'is being booked by someone else'
      : undefined;
  };
  return { ...payable(one, holdsPath(court.$key, dayKey(day, heldAt))), notPayableReason };
}

/** By the phone's clock. What ends at one in the morning ends on the next day. */
function endOf({ slot: { StartHour, EndHour, EndMin }, day }: HeldPayableSlot): number {
  const { year, month, day: date } = dateParts(day);
  const endDate = Number(EndHour) < Number(StartHour) ? date + 1 : date;
  return new Date(year, month - 1, endDate, Number(EndHour), Number(EndMin)).getTime();
}

function payable({ slot, court }: PayableSlot, path: string): Payable {
  return { path, part: timeKey(slot), name: `${court.CourtName}, ${timeText(slot)}` };
}
