/*
 * Takes a monthly membership order through its last checks and then either subscribes with a new
 * card or confirms it as free. Both routes first ask whether the order can still be paid, which
 * covers the members' records and then freshly loaded costs. If a check fails, neither the card
 * step nor the confirmation starts.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CLUB_UNREACHABLE } from '../../../services/cloud/fresh-records.ts';
import { stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import {
  type MonthlyMembershipAmounts,
  NestMembership,
} from '../../../services/web/nest/nest-membership.ts';
import { CardSubscription } from '../../payment/card-subscription.ts';
import type { CardDetails } from '../../payment/card/card-details.ts';
import { PaymentCheck } from '../../payment/check/payment-check.ts';
import { gatewayAccount } from '../../payment/method/payment-setup.ts';
import type { MembershipHolder } from '../member-with-membership.ts';
import { Memberships } from '../memberships.ts';
import { FreeMemberships } from './free-memberships.ts';
import type { MembershipGateway } from './membership-gateway.ts';
import { subscriptionPayables, subscriptionPrice } from './membership-payables.ts';
import {
  membershipSubscriptionRequest,
  type MonthlyMembershipOrder,
} from './membership-subscription.ts';

/** Sets up monthly card payments for a membership. */
@Injectable()
export class MembershipSubscriptions {
  private readonly freeMemberships = inject(FreeMemberships);
  private readonly memberships = inject(Memberships);
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestMembership);
  private readonly overlays = inject(Overlays);
  private readonly subscription = inject(CardSubscription);

  /** "sent" means that the card was charged. */
  async withNewCard(
    order: MonthlyMembershipOrder,
    card: CardDetails,
    gateway: MembershipGateway | undefined,
  ): Promise<SubmitResult> {
    // Must come before the card step, so that no card is used for an order that has changed in the
    // meantime.
    if (!(await this.isStillPayable(order))) return stopped;
    const paysFor = subscriptionPayables(order);
    // The callback runs once there is a token for the card, which becomes the request's source.
    // Without a currency or members there is no request, so the platform isn't called and the
    // callback returns undefined.
    return this.subscription.withNewCard(card, gatewayAccount(gateway), paysFor, (token) => {
      const request = membershipSubscriptionRequest(order, gateway, token);
      return request && this.nest.subscribe(request);
    });
  }

  /** For a membership that costs nothing, now or later. */
  async withoutCard(order: MonthlyMembershipOrder): Promise<void> {
    if (!(await this.isStillPayable(order))) return;
    await this.freeMemberships.confirm(subscriptionPayables(order), this.navigation);
  }

  /**
   * True only if both checks pass and the costs could be loaded. The order of the checks matters:
   * costs are requested only after the records have passed.
   */
  private async isStillPayable(order: MonthlyMembershipOrder): Promise<boolean> {
    // The platform has no costs for a membership that has since been removed.
    const members = subscriptionPayables(order);
    if (!(await this.paymentCheck.areStillPayable(members, this.navigation))) return false;
    // The loader covers just the request for the costs, not the payment checks before and after
    // it.
    const current = await this.overlays.withLoader('Please wait', () =>
      this.currentCosts(order.holder),
    );
    // Without current costs there is nothing to compare the order with, so it stops here and tells
    // the member why.
    if (!current) {
      this.overlays.toast(CLUB_UNREACHABLE, { kind: 'error', duration: 4000 });
      return false;
    }
    return this.paymentCheck.areStillPayable([subscriptionPrice(order, current)], this.navigation);
  }

  /**
   * Gives null instead of throwing, so the caller has one case to handle for any failed load.
   */
  private async currentCosts(holder: MembershipHolder): Promise<MonthlyMembershipAmounts | null> {
    try {
      // Takes the first value and then unsubscribes. The await is needed: without it, a rejected
      // promise would leave the method without reaching the catch. A stream that ends without a
      // value rejects too, and so also gives null.
      return await firstValueFrom(this.memberships.monthlyAmounts(holder));
    } catch (failure) {
      console.error("Couldn't load what the membership costs", failure);
      return null;
    }
  }
}
