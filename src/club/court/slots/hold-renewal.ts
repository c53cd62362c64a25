import { inject, Injectable } from '@angular/core';
import { defer, interval, merge, type Observable, takeWhile } from 'rxjs';
import { PhoneForeground } from '../../../phone/foreground.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { dayKey, type DayKeyTime } from '../day-key.ts';
import type { SlotTimes } from '../slot-times.ts';
import type { SlotToCheck } from './slot-check.ts';
import { holdsPath } from './slot-hold.ts';

export interface HeldSlotToCheck extends SlotToCheck {
  readonly slot: SlotTimes & { readonly BlockedKey?: string };
  /** Whether the hold is stored under noon or midnight of its day. */
  readonly holdTime: DayKeyTime;
}

/** Milliseconds. A hold lasts five minutes. */
const RENEWAL_INTERVAL = 2 * 60_000;
/** The last hold then ends after half an hour. */
const RENEWAL_TIME = 25 * 60_000;

@Injectable({ providedIn: 'root' })
export class HoldRenewal {
  private readonly firebase = inject(FirebaseService);
  private readonly foreground = inject(PhoneForeground);

  /**
   * For a page on which the member needs longer than a hold lasts. Emits whenever the holds are due
   * for a check and a renewal. Timers stop while the member is in another app, such as the bank's.
   */
  readonly dueTimes: Observable<unknown> = defer(() => {
    const start = Date.now();
    return merge(interval(RENEWAL_INTERVAL), this.foreground.returned).pipe(
      takeWhile(() => Date.now() - start < RENEWAL_TIME),
    );
  });

  /**
   * Holds the slots for another five minutes. Call this only after `SlotCheck`, because a renewed
   * hold comes before the newer ones of other members. Doesn't wait for a lost connection: the
   * request that follows reports it.
   */
  async renew(slots: readonly HeldSlotToCheck[]): Promise<void> {
    const holds = slots.flatMap(({ slot: { BlockedKey }, court, day, holdTime }) =>
      BlockedKey ? [`${holdsPath(court.$key, dayKey(day, holdTime))}/${BlockedKey}`] : [],
    );
    if (!holds.length) return;
    const fields = { BlockedTime: Date.now() };
    await this.firebase
      .updateIfOnline(holds.map((path) => ({ path, fields })))
      .catch((error: unknown) => console.error("The holds weren't renewed", error));
  }
}
