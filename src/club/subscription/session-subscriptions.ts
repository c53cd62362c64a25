import { inject, Injectable } from '@angular/core';
import { stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { CardSubscription } from '../payment/card-subscription.ts';
import type { CardDetails } from '../payment/card/card-details.ts';
import type { Payable } from '../payment/check/payable.ts';
import { PaymentCheck } from '../payment/check/payment-check.ts';
import { gatewayAccount, type PaymentSetup } from '../payment/method/payment-setup.ts';
import {
  monthlySubscribeRequest,
  subscribedMonths,
  type SubscribedSession,
  type SubscriptionOrder,
} from './session-subscription.ts';

/**
 * Subscribes to monthly sessions, with a new card or a saved one. "sent" means that the card was
 * charged.
 */
@Injectable()
export class SessionSubscriptions {
  private readonly currency = inject(ClubCurrency).current;
  private readonly paymentCheck = inject(PaymentCheck);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestSession);
  private readonly subscription = inject(CardSubscription);

  /** The card account for the session's activity. Undefined if the club takes no subscriptions. */
  async methodFor(session: SubscribedSession): Promise<PaymentSetup | undefined> {
    const { ActivityKey: activityKey, ClubKey: clubKey, ParentClubKey: parentClubKey } = session;
    const activity = { activityKey, clubKey, parentClubKey };
    const { status, data } = await this.nest.subscriptionGateways<PaymentSetup>(activity);
    return Number(status) === 200 ? data?.[0] : undefined;
  }

  async withNewCard(
    order: SubscriptionOrder,
    card: CardDetails,
    method: PaymentSetup | undefined,
  ): Promise<SubmitResult> {
    const paysFor = subscribedMonths(order);
    if (!(await this.areStillPayable(paysFor))) return stopped;
    return this.subscription.withNewCard(card, gatewayAccount(method), paysFor, (token) => {
      const request = this.request(order, token);
      return request && this.nest.subscribeToMonthly(request);
    });
  }

  /** The request for a saved card contains the card's id and the amounts of the order. */
  async withSavedCard(order: SubscriptionOrder, cardId: string): Promise<SubmitResult> {
    const paysFor = subscribedMonths(order);
    if (!(await this.areStillPayable(paysFor))) return stopped;
    return this.subscription.withSavedCard(cardId, paysFor, () => {
      const request = this.request(order, cardId);
      const complete = request && { ...order.PaymentObj, ...request, accountid: cardId };
      return complete && this.nest.subscribeToMonthly(complete);
    });
  }

  /**
   * False if someone has paid since the page was opened, or if the price has changed. The member then
   * sees why. The start page shows the new price.
   */
  private async areStillPayable(paysFor: readonly Payable[]): Promise<boolean> {
    const check = await this.paymentCheck.check(paysFor);
    if (check.kind === 'closed' && check.payables.some(({ hasNewPrice }) => hasNewPrice)) {
      await this.navigation.reset();
    }
    return check.kind === 'payable';
  }

  private request(order: SubscriptionOrder, source: string) {
    return monthlySubscribeRequest(order, this.currency()?.CurrencyCode, source);
  }
}
