import { inject, Injectable } from '@angular/core';
import { dateText } from '../../../services/calendar/date-text.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { asMoney } from '../../money/money.ts';
import { Courts } from '../courts.ts';
import { dayKey } from '../day-key.ts';
import { minuteOfDay, startText } from '../slot-times.ts';
import {
  bookedCourtPath,
  type BookedMember,
  type BookingsByDay,
  bookingsOfSlot,
  bookingsPath,
} from '../slots/booked-slots.ts';
import { SlotCheck, type SlotCheckResult, slotName } from '../slots/slot-check.ts';
import { holdsPath } from '../slots/slot-hold.ts';
import type { BookingPartner } from './booking-partners.ts';
import type { SlotToBook } from './held-slots.ts';
import { newBooking } from './new-booking.ts';

/** What decides about the prices. */
interface FreeBooker {
  readonly isMember: boolean;
  readonly isTable: boolean;
}

type FreeBookingResult = { readonly kind: 'booked' } | Exclude<SlotCheckResult, { kind: 'free' }>;

/** Books slots that cost nothing. The app writes no other bookings by itself. */
@Injectable({ providedIn: 'root' })
export class FreeBooking {
  private readonly firebase = inject(FirebaseService);
  private readonly courts = inject(Courts);
  private readonly slotCheck = inject(SlotCheck);
  private readonly writer = inject(RecordWriter);
  private readonly freshRecords = inject(FreshRecords);

  /** Books all of the slots or none. They belong to one court or table. */
  async book(
    slots: readonly SlotToBook[],
    members: readonly BookedMember[],
    booker: FreeBooker,
  ): Promise<FreeBookingResult> {
    const check = await this.slotCheck.check(slots);
    if (check.kind !== 'free') return check;
    const priceCheck = await this.checkPrices(slots, booker);
    if (priceCheck.kind !== 'free') return priceCheck;
    const now = Date.now();
    const bookings = slots.map(({ slot, court, day }) => ({
      path: `${bookingsPath(court)}/${dayKey(day)}/Slots`,
      key: this.firebase.newKey(),
      booking: newBooking(slot, members, () => this.firebase.newKey(), now),
    }));
    const courts = slots.map(({ court }) => {
      const { $key: _key, ...fields } = court;
      return { path: bookedCourtPath(court), fields };
    });
    // The bookings come first, because the writer reads the first merge back if it has to.
    const isWritten = await this.writer.saveIfOnline([
      ...bookings.map(({ path, key, booking }) => ({ path, fields: { [key]: booking } })),
      ...courts,
    ]);
    if (!isWritten) return { kind: 'failed' };
    if (await this.isDoubleBooked(slots)) {
      await this.writer.save(bookings.map(({ path, key }) => ({ path, fields: { [key]: null } })));
      return { kind: 'taken', reason: 'Someone else has just booked this slot.' };
    }
    this.release(slots);
    return { kind: 'booked' };
  }

  /** The club may have set a price since the member chose the slots. */
  private async checkPrices(
    slots: readonly SlotToBook[],
    { isMember, isTable }: FreeBooker,
  ): Promise<SlotCheckResult> {
    const { court } = slots[0]!;
    const [priceOf] =
      (await this.freshRecords.read([this.courts.slotPrices({ court, isTable }, isMember)])) ?? [];
    if (!priceOf) return { kind: 'failed' };
    const priced = slots.find(({ slot, day }) =>
      asMoney(priceOf(dateText(day, 'ddd')!, minuteOfDay(startText(slot))))?.gt(0),
    );
    if (!priced) return { kind: 'free' };
    return { kind: 'taken', reason: `${slotName(priced)} is no longer free of charge.` };
  }

  /** Someone else may have booked the slot between the check and the write. */
  private async isDoubleBooked(slots: readonly SlotToBook[]): Promise<boolean> {
    const paths = slots.map(({ court }) => bookingsPath(court));
    const bookings = await this.freshRecords.read<BookingsByDay>(paths);
    return slots.some(({ slot, day }, index) =>
      bookingsOfSlot(bookings?.[index], day, slot).some(
        ({ BlockedKey }) => BlockedKey !== slot.BlockedKey,
      ),
    );
  }

  private release(slots: readonly SlotToBook[]): void {
    for (const { slot, court, day, holdTime } of slots) {
      if (!slot.BlockedKey) continue;
      this.firebase
        .deleteFromFb(`${holdsPath(court.$key, dayKey(day, holdTime))}/${slot.BlockedKey}`)
        .catch((error: unknown) => console.error("A hold wasn't released", error));
    }
  }
}

/** The partners as stored in the booking. `ClubKey` is empty unless the booker is a member. */
export function bookedMembers(
  partners: readonly BookingPartner[],
  isMember: boolean,
): BookedMember[] {
  return partners.map(({ Key: MemberKey, ...partner }): BookedMember => ({
    ...partner,
    ...(!isMember && ({ ClubKey: '' } satisfies Partial<BookedMember>)),
    MemberKey,
  }));
}
