/*
 * Turns the slots of one payment into payment targets, one per slot, each with the place of the
 * court's bookings and a function that judges them. No booking gives no reason, the payer's own
 * booking counts as paid, and a booking by anyone else closes the slot.
 */
import {
  closed,
  type NotPayableReason,
  paidReason,
  type PaymentTarget,
} from '../../payment/check/payable.ts';
import { bookedText } from '../booking/booked-text.ts';
import { keysOfDay } from '../day-key.ts';
import { timeKey } from '../slot-times.ts';
import { type BookingsByDay, bookingsOfSlot, bookingsPath } from '../slots/booked-slots.ts';
import { slotName, type SlotToCheck } from '../slots/slot-check.ts';

/** A payment for a slot has arrived once the platform has booked it for the payer. */
export function slotPaymentTargets(
  slots: readonly SlotToCheck[],
  payerKey: string,
): PaymentTarget[] {
  return slots.map((one) => {
    const { slot, court, day } = one;
    const notPayableReason: NotPayableReason<BookingsByDay> = (_part, bookings) => {
      // Only the first booking with exactly the same start and end decides. One from 9:00 to 10:30
      // doesn't match a slot from 9:00 to 10:00.
      const [booking] = bookingsOfSlot(bookings, day, slot);
      if (!booking) return undefined;
      return booking.BookedMemberKey === payerKey
        ? paidReason(undefined)
        : closed('has been booked by someone else');
    };
    return {
      path: bookingsPath(court),
      children: keysOfDay(day),
      part: `${day}/${timeKey(slot)}`,
      name: slotName(one),
      arrivedText: `${bookedText(slots)}.`,
      shownIn: 'Booking History',
      notPayableReason,
    };
  });
}
