import type { NotPayableReason, PaymentTarget } from '../../payment/check/payable.ts';
import { dayKey } from '../day-key.ts';
import { timeKey, timeText } from '../slot-times.ts';
import { type BookingsByDay, bookingsPath, isTaken } from '../slots/booked-slots.ts';
import type { SlotToCheck } from '../slots/slot-check.ts';

/** A payment for the slot has arrived once the platform has booked it. */
export function slotPaymentTarget({ slot, court, day }: SlotToCheck): PaymentTarget {
  const key = dayKey(day);
  const notPayableReason: NotPayableReason<BookingsByDay[string]> = (_part, booked) =>
    booked && isTaken({ [key]: booked }, day, slot) ? 'has already been booked' : undefined;
  const name = `${court.CourtName}, ${timeText(slot)}`;
  return { path: `${bookingsPath(court)}/${key}`, part: timeKey(slot), name, notPayableReason };
}
