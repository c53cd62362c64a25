/*
 * Reads the subscription of one booked place from the server behind a loader, and turns a failed
 * request or an unusable answer into undefined.
 */
import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import type { MonthlySubscription } from './month-payments.ts';

@Injectable({ providedIn: 'root' })
export class MonthlySubscriptions {
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);

  /** Undefined if the platform has no current subscription, or if it doesn't respond. */
  async of({ ParentClubKey, $key, key }: BookedPlace): Promise<MonthlySubscription | undefined> {
    try {
      const { data } = await this.overlays.withLoader('Please wait...', () =>
        this.nest.monthlySubscription<MonthlySubscription | null>(ParentClubKey, $key, key),
      );
      // The template string treats the number 1 and the text "1" alike. Null data becomes
      // "undefined", which isn't in the list, so `data!` never returns null.
      return ['0', '1'].includes(`${data?.IsSubScribed}`) ? data! : undefined;
    } catch (error) {
      console.error("Couldn't read the subscription", error);
      return undefined;
    }
  }
}
