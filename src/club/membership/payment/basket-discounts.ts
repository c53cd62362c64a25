import { inject, Injectable } from '@angular/core';
import { defer, type Observable } from 'rxjs';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import {
  type MembershipDiscount,
  NestMembership,
} from '../../../services/web/nest/nest-membership.ts';
import type { VenueKeys } from '../membership-record.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

/** What a venue takes off the memberships in a basket. */
@Injectable({ providedIn: 'root' })
export class BasketDiscounts {
  private readonly nest = inject(NestMembership);

  /** For each purchase, as soon as all have an answer; none for one of which it isn't known. */
  of(
    purchases: readonly MembershipPurchase[],
    venue: VenueKeys,
  ): Observable<readonly (readonly MembershipDiscount[] | undefined)[]> {
    return defer(() => Promise.all(purchases.map((purchase) => this.discountsOn(purchase, venue))));
  }

  private async discountsOn(
    { PaymentOptions, SetupKey }: MembershipPurchase,
    { clubKey, parentClubKey }: VenueKeys,
  ): Promise<readonly MembershipDiscount[] | undefined> {
    try {
      const answer = await this.nest.discounts({
        paymentOptiuonType: PaymentOptions ?? '',
        setupKey: SetupKey ?? '',
        clubKey,
        parentClubKey,
      });
      return Object.values(asRecords<MembershipDiscount>(answer?.data));
    } catch (failure) {
      console.error('A discount is not known', failure);
      return undefined;
    }
  }
}
