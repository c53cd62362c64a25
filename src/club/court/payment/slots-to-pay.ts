import { type CalendarDay, dateParts } from '../../../services/calendar/calendar-day.ts';
import type { Listed } from '../../../services/cloud/database-door.ts';
import type { Payable, WhyClosed } from '../../payment/look/payable.ts';
import { type BookingsByDay, bookingsPath, isTaken } from '../slots/booked-slots.ts';
import type { Court } from '../court-record.ts';
import { dayKey, dayMoments, type DayMoment } from '../day-key.ts';
import { holdsInOrder, holdsPath, isBlocked, type SlotHold } from '../slots/slot-hold.ts';
import { type SlotTimes, timeKey, timeText } from '../slot-times.ts';

/** A slot that money is taken for. */
export interface PaidSlot {
  readonly slot: SlotTimes;
  readonly court: Pick<Listed<Court>, '$key' | 'CourtName' | 'ParentClubkey'>;
  readonly day: CalendarDay;
}

/** The same while the member holds it. */
export interface SlotToPay extends PaidSlot {
  readonly slot: SlotTimes & { readonly BlockedKey?: string };
  readonly court: Listed<Court>;
  /** Under which hour of the day it is held. */
  readonly heldAt: DayMoment;
}

/**
 * What a payment looks at: nobody is to pay for a slot that somebody has booked meanwhile, under
 * whichever hour of its day.
 */
export function bookedPayables(one: PaidSlot): Payable[] {
  const { slot, court, day } = one;
  return dayMoments.map((moment) => {
    const key = dayKey(day, moment);
    const whyClosed: WhyClosed<BookingsByDay[string]> = (_part, booked) =>
      booked && isTaken({ [key]: booked }, day, slot) ? 'has been booked already' : undefined;
    return { ...payable(one, `${bookingsPath(court)}/${key}`), whyClosed };
  });
}

/**
 * A hold that has ended while the member was paying leaves its slot to others. The page may have stood
 * open until the slot itself has ended.
 */
export function heldPayable(one: SlotToPay, memberKey: string): Payable {
  const { slot, court, day, heldAt } = one;
  const whyClosed: WhyClosed<Record<string, SlotHold>> = (_part, holds) => {
    if (endOf(one) <= Date.now()) return 'is over by now';
    return isBlocked(holdsInOrder(holds), slot, memberKey)
      ? 'is being booked by somebody else'
      : undefined;
  };
  return { ...payable(one, holdsPath(court.$key, dayKey(day, heldAt))), whyClosed };
}

/** By the phone's clock. What ends at one in the morning ends on the next day. */
function endOf({ slot: { StartHour, EndHour, EndMin }, day }: SlotToPay): number {
  const { year, month, day: date } = dateParts(day);
  const endDate = Number(EndHour) < Number(StartHour) ? date + 1 : date;
  return new Date(year, month - 1, endDate, Number(EndHour), Number(EndMin)).getTime();
}

function payable({ slot, court }: PaidSlot, path: string): Payable {
  return { path, part: timeKey(slot), name: `${court.CourtName}, ${timeText(slot)}` };
}
