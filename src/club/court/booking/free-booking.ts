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

/** Books what costs nothing. These are the only bookings that the app writes by itself. */
@Injectable({ providedIn: 'root' })
export class FreeBooking {
  private readonly firebase = inject(FirebaseService);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly member = inject(SignedInMember).person;
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);

  /** Gives true once all slots are booked. Otherwise none is, and the member has been told why. */
  async book(slots: readonly SlotToBook[], members: readonly BookedMember[]): Promise<boolean> {
    if (!slots.length || !(await this.areFree(slots))) return false;
    const now = Date.now();
    const bookings = slots.map(({ slot, court, day, heldAt }) => ({
      path: `${bookingsPath(court)}/${dayKey(day, heldAt)}/Slots`,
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
    if (await this.isSecond(slots)) {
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

  /** A hold ends after some minutes, and this page can be open for longer. */
  private async areFree(slots: readonly SlotToBook[]): Promise<boolean> {
    const memberKey = this.member()?.memberKey ?? '';
    const looked = slots.flatMap((one) => [...bookedPayables(one), heldPayable(one, memberKey)]);
    return (await this.paymentCheck.findNotPayable(looked))?.length === 0;
  }

  /** A write that has waited for the connection comes after what others have booked meanwhile. */
  private async isSecond(slots: readonly SlotToBook[]): Promise<boolean> {
    const paths = slots.map(({ court }) => bookingsPath(court));
    const bookings = await this.freshRecords.read<BookingsByDay>(paths);
    return slots.some(({ slot, day }, index) =>
      takenSlots(bookings?.[index])
        .get(day)
        ?.some((taken) => isSameTime(taken, slot) && taken.BlockedKey !== slot.BlockedKey),
    );
  }

  private release(slots: readonly SlotToBook[]): void {
    for (const { slot, court, day, heldAt } of slots) {
      if (!slot.BlockedKey) continue;
      this.firebase
        .deleteFromFb(`${holdsPath(court.$key, dayKey(day, heldAt))}/${slot.BlockedKey}`)
        .catch((error: unknown) => console.error('A booked slot stays held for a while', error));
    }
  }
}

/** As the records name those who take part. Who isn't a member of the club belongs to no venue. */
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
