import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { Court } from '../court-record.ts';
import { dayKeyTime } from '../day-key.ts';
import type { BookedSlot } from '../slots/booked-slots.ts';
import type { DaySlots } from '../slots/day-slots.ts';
import type { HeldSlotToCheck } from '../slots/hold-renewal.ts';

/** A held slot with its court and day. */
export interface SlotToBook extends HeldSlotToCheck {
  readonly slot: BookedSlot;
  readonly court: WithKey<Court>;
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
    if (!day || !court) return [];
    return [{ slot, court, day, holdTime: dayKeyTime(day, CreatedDate) }];
  });
}
