import { inject, Injectable } from '@angular/core';
import type { SubmitResult } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { NestMembership } from '../../../services/web/nest/nest-membership.ts';
import { CardSubscription } from '../../payment/card-subscription.ts';
import type { CardDetails } from '../../payment/card/card-details.ts';
import { PaymentCheck } from '../../payment/check/payment-check.ts';
import { gatewayAccount } from '../../payment/method/payment-setup.ts';
import type { MembershipGateway } from './membership-gateway.ts';
import { subscriptionPayables } from './membership-payables.ts';
import {
  membershipSubscriptionRequest,
  type MonthlyMembershipOrder,
} from './membership-subscription.ts';

/** Sets up monthly card payments for a membership. */
@Injectable()
export class MembershipSubscriptions {
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestMembership);
  private readonly subscription = inject(CardSubscription);

  /** Returns the error to show, or `false` if the member has already been told. */
  async withNewCard(
    order: MonthlyMembershipOrder,
    card: CardDetails,
    gateway: MembershipGateway | undefined,
  ): Promise<SubmitResult<never>> {
    const paysFor = subscriptionPayables(order);
    if (!(await this.paymentCheck.areStillPayable(paysFor, this.navigation))) return false;
    return this.subscription.withNewCard(card, gatewayAccount(gateway), paysFor, (token) => {
      const request = membershipSubscriptionRequest(order, gateway, token);
      return request && this.nest.subscribe(request);
    });
  }
}
