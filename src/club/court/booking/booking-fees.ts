import { computed, inject, Injectable, signal } from '@angular/core';
import { defer, map } from 'rxjs';
import { combinedState, liveRead } from '../../../services/cloud/live-read.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { FloodlightCost, GuestCost } from '../../../services/web/nest/court-requests.ts';
import type { NestResponse } from '../../../services/web/nest/nest-requests.ts';
import { type Amount, exactSum, orZero } from '../../money/money.ts';

/** The prices of the slots, and the requests for the fees on top. */
export interface FeeSources {
  readonly slotPrices: readonly Amount[];
  readonly floodlight: () => Promise<NestResponse<FloodlightCost | null>>;
  readonly guests: (count: number) => Promise<NestResponse<GuestCost | null>>;
}

/**
 * What a booking costs: slots, floodlights and guests. Each confirmation page provides its own.
 * Late responses for an earlier number of guests are ignored.
 */
@Injectable()
export class BookingFees {
  private readonly overlays = inject(Overlays);
  private readonly sources = signal<FeeSources | undefined>(undefined);

  readonly hasGuests = signal(false);
  readonly guestCount = signal(1);

  readonly slots = computed(() => exactSum(this.sources()?.slotPrices ?? []).toNumber());
  readonly floodlight = liveRead(() => {
    const sources = this.sources();
    return sources && defer(sources.floodlight).pipe(map(costFrom));
  });
  private readonly guests = liveRead(() => {
    const [sources, count] = [this.sources(), this.guestCount()];
    return this.hasGuests() && sources
      ? defer(() => sources.guests(count)).pipe(map(costFrom))
      : undefined;
  });
  readonly guestShares = computed(() => this.guests()?.slot ?? []);

  readonly floodlightPrice = computed(() => orZero(this.floodlight()?.floodLightFees).toNumber());
  readonly guestPrice = computed(() => orZero(this.guests()?.guestfees).toNumber());
  readonly total = computed(() =>
    exactSum([this.slots(), this.floodlightPrice(), this.guestPrice()]).toNumber(),
  );
  /** The state of the total. Another number of guests loads it again. */
  readonly state = computed(() => combinedState(this.floodlight, this.guests));
  /** Whether all fees have loaded. */
  readonly isComplete = computed(
    () => !!this.floodlight() && (!this.hasGuests() || this.guests() !== undefined),
  );

  setSources(sources: FeeSources): void {
    this.sources.set(sources);
  }

  /** The number of guests for the next page. A single guest who costs nothing isn't counted. */
  guestsToBook(): number {
    const counts = this.hasGuests() && (this.guestPrice() > 0 || this.guestCount() !== 1);
    return counts ? this.guestCount() : 0;
  }

  addGuest(): void {
    this.guestCount.update((count) => count + 1);
  }

  removeGuest(): void {
    if (this.guestCount() > 1) return this.guestCount.update((count) => count - 1);
    const text = "No. of guests can't be less than 1.";
    this.overlays.toast(text, { kind: 'error', duration: 3000 });
  }
}

function costFrom<Cost>({ status, data }: NestResponse<Cost | null>): Cost {
  if (Number(status) !== 200 || !data)
    throw new Error(`The request for the fees returned status ${status}`);
  return data;
}
