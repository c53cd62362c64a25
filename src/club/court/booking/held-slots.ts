import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { Court } from '../court-record.ts';
import { dayKey } from '../day-key.ts';
import type { HeldPayableSlot } from '../payment/slots-to-pay.ts';
import type { BookedSlot } from '../slots/booked-slots.ts';
import type { DaySlots } from '../slots/day-slots.ts';

/** A held slot with its court and day. */
export interface SlotToBook extends HeldPayableSlot {
  readonly slot: BookedSlot;
}

/**
 * Held slots with their days, in the order in which the member tapped them. Slots of a table only
 * have `CreatedDate`.
 */
export type HeldSlotsWithDays = ReadonlyMap<
  BookedSlot,
  Partial<DaySlots> & Pick<DaySlots, 'CreatedDate'>
>;

/** `shown` is the court or table of the page. It's used for slots that don't name their court. */
export function slotsToBook(
  held: HeldSlotsWithDays,
  shown: WithKey<Court> | undefined,
): SlotToBook[] {
  return [...held].flatMap(([slot, { CourtInfo: court = shown, CreatedDate }]) => {
    const day = calendarDay(CreatedDate);
    const dayKeyTime = day && dayKey(day) === CreatedDate ? 'noon' : 'midnight';
    return day && court ? [{ slot, court, day, dayKeyTime }] : [];
  });
}
