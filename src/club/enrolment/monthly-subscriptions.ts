import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import type { MonthlySubscription } from './month-payments.ts';

@Injectable({ providedIn: 'root' })
export class MonthlySubscriptions {
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);

  /** No value where the platform holds none that is open or running, or doesn't answer. */
  async of({ ParentClubKey, $key, key }: BookedPlace): Promise<MonthlySubscription | undefined> {
    try {
      const { data } = await this.overlays.withLoader('Please wait...', () =>
        this.nest.monthlySubscription<MonthlySubscription | null>(ParentClubKey, $key, key),
      );
      return ['0', '1'].includes(`${data?.IsSubScribed}`) ? data! : undefined;
    } catch (failure) {
      console.error('The subscription is unknown', failure);
      return undefined;
    }
  }
}
