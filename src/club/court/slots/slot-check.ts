import { inject, Injectable } from '@angular/core';
import { type CalendarDay, dateParts } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { Court } from '../court-record.ts';
import { keysOfDay } from '../day-key.ts';
import { dayAndTimeText, type SlotTimes } from '../slot-times.ts';
import { type BookingsByDay, bookingsOfSlot, bookingsPath } from './booked-slots.ts';
import { courtHoldsPath, type HoldsByDay, isHeldByAnother } from './slot-hold.ts';

/** A slot of a court or table on one day. */
export interface SlotToCheck {
  readonly slot: SlotTimes;
  readonly court: Pick<WithKey<Court>, '$key' | 'CourtName' | 'ParentClubkey' | 'ActivityKey'>;
  readonly day: CalendarDay;
}

/** "unknown" means that the club can't be reached. The member has seen an error. */
type SlotState =
  'free' | 'finished' | 'booked' | 'booked by the member' | 'held by another' | 'unknown';

/**
 * - "yours": the member has already booked all of the slots.
 * - "failed": the club can't be reached. The member has seen an error.
 */
export type SlotCheckResult =
  | { readonly kind: 'free' }
  | { readonly kind: 'failed' }
  | { readonly kind: 'yours' | 'taken'; readonly reason: string };

/**
 * Finds out whether the member can have a slot now. Every hold and every booking of the app asks
 * this first, because the page may be old.
 */
@Injectable({ providedIn: 'root' })
export class SlotCheck {
  private readonly freshRecords = inject(FreshRecords);
  private readonly member = inject(SignedInMember).person;
  private readonly overlays = inject(Overlays);

  async stateOf({ slot, court, day }: SlotToCheck): Promise<SlotState> {
    const records = await this.freshRecords.read(
      [bookingsPath(court), courtHoldsPath(court.$key)],
      keysOfDay(day),
    );
    if (!records) return 'unknown';
    const [bookings, holds] = records as readonly [BookingsByDay | null, HoldsByDay | null];
    const memberKey = this.member()?.memberKey ?? '';
    const [booking] = bookingsOfSlot(bookings, day, slot);
    if (booking) return booking.BookedMemberKey === memberKey ? 'booked by the member' : 'booked';
    if (endOf(slot, day) <= Date.now()) return 'finished';
    return isHeldByAnother(holds, slot, memberKey) ? 'held by another' : 'free';
  }

  /** Call this just before a booking. Gives the reasons for all slots that the member can't have. */
  check(slots: readonly SlotToCheck[]): Promise<SlotCheckResult> {
    return this.overlays.withLoader('Please wait', () => this.checkWithoutLoader(slots));
  }

  async checkWithoutLoader(slots: readonly SlotToCheck[]): Promise<SlotCheckResult> {
    const states = await Promise.all(slots.map((one) => this.stateOf(one)));
    if (states.includes('unknown')) return { kind: 'failed' };
    const reasons = slots.flatMap((one, index) => {
      const text = reasonTexts[states[index]!];
      return text ? `${slotName(one)} ${text}.` : [];
    });
    if (!reasons.length) return { kind: 'free' };
    const areOwn = states.every((state) => state === 'booked by the member');
    return { kind: areOwn ? 'yours' : 'taken', reason: reasons.join(' ') };
  }
}

const reasonTexts: Readonly<Record<SlotState, string | undefined>> = {
  free: undefined,
  unknown: undefined,
  finished: 'has finished',
  booked: 'has already been booked',
  'booked by the member': 'is already booked for you',
  'held by another': 'is being booked by someone else',
};

/** "Court 1, 9:00 - 10:00 (Fri 5 Mar)" */
export function slotName({ slot, court, day }: SlotToCheck): string {
  return `${court.CourtName}, ${dayAndTimeText(slot, day)}`;
}

/** In the phone's time zone. A slot that ends at 1 am ends on the next day. */
function endOf({ StartHour, EndHour, EndMin }: SlotTimes, day: CalendarDay): number {
  const { year, month, day: date } = dateParts(day);
  const endDate = Number(EndHour) < Number(StartHour) ? date + 1 : date;
  return new Date(year, month - 1, endDate, Number(EndHour), Number(EndMin)).getTime();
}
