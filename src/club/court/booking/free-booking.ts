import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { PaymentCheck } from '../../payment/check/payment-check.ts';
import { dayKey } from '../day-key.ts';
import { bookedPayables, heldPayable } from '../payment/slots-to-pay.ts';
import { isSameTime } from '../slot-times.ts';
import {
  bookedCourtPath,
  type BookedMember,
  type BookingsByDay,
  bookingsPath,
  takenSlots,
} from '../slots/booked-slots.ts';
import { holdsPath } from '../slots/slot-hold.ts';
import type { BookingPartner } from './booking-partners.ts';
import type { SlotToBook } from './held-slots.ts';
import { newBooking } from './new-booking.ts';

/** Books slots that cost nothing. The app writes no other bookings by itself. */
@Injectable({ providedIn: 'root' })
export class FreeBooking {
  private readonly firebase = inject(FirebaseService);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly member = inject(SignedInMember).person;
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** Returns true if all slots are booked. Otherwise none is, and the member has seen why. */
  async book(slots: readonly SlotToBook[], members: readonly BookedMember[]): Promise<boolean> {
    if (!slots.length || !(await this.areFree(slots))) return false;
    const now = Date.now();
    const bookings = slots.map(({ slot, court, day, dayKeyTime }) => ({
      path: `${bookingsPath(court)}/${dayKey(day, dayKeyTime)}/Slots`,
      key: this.firebase.newKey(),
      booking: newBooking(slot, members, () => this.firebase.newKey(), now),
    }));
    const courts = slots.map(({ court }) => {
      const { $key: _key, ...fields } = court;
      return { path: bookedCourtPath(court), fields };
    });
    const isWritten = await this.writer.save([
      ...courts,
      ...bookings.map(({ path, key, booking }) => ({ path, fields: { [key]: booking } })),
    ]);
    if (!isWritten) return false;
    if (await this.isDoubleBooked(slots)) {
      await this.writer.save(bookings.map(({ path, key }) => ({ path, fields: { [key]: null } })));
      this.overlays.toast('Someone has just booked this slot. Please choose another.', {
        kind: 'error',
        duration: 8000,
        closeButton: true,
      });
      return false;
    }
    this.release(slots);
    return true;
  }

  /** Holds expire after a few minutes, and the page can be open for longer. */
  private async areFree(slots: readonly SlotToBook[]): Promise<boolean> {
    const memberKey = this.member()?.memberKey ?? '';
    const payables = slots.flatMap((one) => [...bookedPayables(one), heldPayable(one, memberKey)]);
    return (await this.paymentCheck.findNotPayable(payables))?.length === 0;
  }

  /** If the write had to wait for a connection, someone else may have booked the slot first. */
  private async isDoubleBooked(slots: readonly SlotToBook[]): Promise<boolean> {
    const paths = slots.map(({ court }) => bookingsPath(court));
    const bookings = await this.freshRecords.read<BookingsByDay>(paths);
    return slots.some(({ slot, day }, index) =>
      takenSlots(bookings?.[index])
        .get(day)
        ?.some((taken) => isSameTime(taken, slot) && taken.BlockedKey !== slot.BlockedKey),
    );
  }

  private release(slots: readonly SlotToBook[]): void {
    for (const { slot, court, day, dayKeyTime } of slots) {
      if (!slot.BlockedKey) continue;
      this.firebase
        .deleteFromFb(`${holdsPath(court.$key, dayKey(day, dayKeyTime))}/${slot.BlockedKey}`)
        .catch((error: unknown) => console.error("A hold wasn't released", error));
    }
  }
}

/** The partners as stored in the booking. `ClubKey` is empty unless the booker is a member. */
export function bookedMembers(
  partners: readonly BookingPartner[],
  isMember: boolean,
): BookedMember[] {
  return partners.map(({ Key: MemberKey, ...partner }) => ({
    ...partner,
    ...(!isMember && { ClubKey: '' }),
    MemberKey,
  }));
}
