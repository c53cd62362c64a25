import {
  closed,
  type NotPayableReason,
  paidReason,
  type PaymentTarget,
} from '../../payment/check/payable.ts';
import { bookedText } from '../booking/booked-text.ts';
import { dayKey } from '../day-key.ts';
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
    const key = dayKey(day);
    const notPayableReason: NotPayableReason<BookingsByDay[string]> = (_part, ofDay) => {
      const [booking] = ofDay ? bookingsOfSlot({ [key]: ofDay }, day, slot) : [];
      if (!booking) return undefined;
      return booking.BookedMemberKey === payerKey
        ? paidReason(undefined)
        : closed('has been booked by someone else');
    };
    return {
      path: `${bookingsPath(court)}/${key}`,
      part: timeKey(slot),
      name: slotName(one),
      arrivedText: `${bookedText(slots)}.`,
      shownIn: 'Booking History',
      notPayableReason,
    };
  });
}
