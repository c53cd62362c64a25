/*
 * Loads the discounts on each purchase in a basket from the web service. The requests run side by
 * side, and the lists come back in the order of the purchases, so a caller can match them by
 * index. A failed request is logged and leaves only its own entry undefined.
 */
import { inject, Injectable } from '@angular/core';
import { defer, type Observable } from 'rxjs';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import {
  type MembershipDiscount,
  NestMembership,
} from '../../../services/web/nest/nest-membership.ts';
import type { VenueKeys } from '../membership-record.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

@Injectable({ providedIn: 'root' })
export class BasketDiscounts {
  private readonly nest = inject(NestMembership);

  /** Emits once, with a list for each purchase. A list that couldn't be loaded is undefined. */
  of(
    purchases: readonly MembershipPurchase[],
    venue: VenueKeys,
  ): Observable<readonly (readonly MembershipDiscount[] | undefined)[]> {
    // `defer` sends the requests on subscription, and again for each new subscriber.
    return defer(() => Promise.all(purchases.map((purchase) => this.discountsOn(purchase, venue))));
  }

  private async discountsOn(
    { PaymentOptions, SetupKey }: MembershipPurchase,
    { clubKey, parentClubKey }: VenueKeys,
  ): Promise<readonly MembershipDiscount[] | undefined> {
    // Caught for each purchase, because one rejection would make `Promise.all` reject the whole
    // basket.
    try {
      const response = await this.nest.discounts({
        paymentOptiuonType: PaymentOptions ?? '',
        setupKey: SetupKey ?? '',
        clubKey,
        parentClubKey,
      });
      return Object.values(asRecords<MembershipDiscount>(response?.data));
    } catch (failure) {
      console.error("Couldn't load a discount", failure);
      return undefined;
    }
  }
}
