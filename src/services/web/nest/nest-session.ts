import { inject, Injectable } from '@angular/core';
import type {
  CheckoutSession,
  CheckoutSessionRequest,
  MonthlySubscribeRequest,
  PaymentMailBody,
  WeeklyDiscountEntry,
  WeeklyDiscountQuery,
  WeeklyPaymentRequest,
} from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** The number of sessions in an activity, and in each of its categories. */
export interface SessionCount {
  readonly ActivityKey: string;
  readonly ActivityName: string;
  readonly sessionCount: number;
  readonly category?: readonly {
    readonly ActivityCategoryKey: string;
    readonly ActivityCategoryName: string;
    readonly sessionCount: number;
  }[];
}

/** Cancels a member's place in a monthly session, and its card subscription. */
interface MonthlyRemovalRequest {
  readonly SessionKey: string;
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly MemberKey: string;
  readonly MemberClubKey: string;
}

/** An activity at a venue. */
interface GatewayQuery {
  readonly activityKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

/** Sessions of the venues, their payments and subscriptions: `/session/…` */
@Injectable({ providedIn: 'root' })
export class NestSession {
  private readonly nest = inject(NestRequests);

  counts(parentClubKey: string): Promise<NestResponse<readonly SessionCount[] | null>> {
    return this.nest.get('/session/sessionmemberappcount', { parentclub: parentClubKey });
  }

  /** A member's card subscription to a monthly session. `data` is empty if there is none. */
  monthlySubscription<T>(
    parentClubKey: string,
    sessionKey: string,
    memberKey: string,
  ): Promise<NestResponse<T>> {
    const query = { parentClubKey, sessionKey, memberKey };
    return this.nest.get('/session/getmembermonthlyses', query);
  }

  /** The response can be empty. */
  removeFromMonthly(request: MonthlyRemovalRequest): Promise<NestResponse | null> {
    return this.nest.put('/session/removememberfrommonthly', request);
  }

  /** Payment methods that support subscriptions, with their card accounts. */
  subscriptionGateways<T>(activity: GatewayQuery): Promise<NestResponse<readonly T[] | null>> {
    return this.nest.get('/session/paymentgateway', { ...activity });
  }

  subscribeToMonthly(request: MonthlySubscribeRequest): Promise<NestResponse> {
    return this.nest.post('/session/subscribemonthlysession', request);
  }

  checkout(request: CheckoutSessionRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/session/createPaymentSession', request);
  }

  /** Also subscribes the card to all later months. */
  monthlyCheckout(request: CheckoutSessionRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/session/createmonthlypaymentsession', request);
  }

  /** Enrols the members of a payment request that needs no card. */
  enrolWithoutCard(paymentRequestKey: string): Promise<NestResponse> {
    const form = { paymentGatewayyKey: paymentRequestKey };
    return this.nest.submitForm('/session/termPayNowNoncardPayment', form);
  }

  weeklyDiscounts(selection: WeeklyDiscountQuery): Promise<readonly WeeklyDiscountEntry[]> {
    return this.nest.get('/session/weekly/discounts', { ...selection });
  }

  weeklyCheckout(payment: WeeklyPaymentRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/session/weekly/v1/stripecreatepaymentweekly', payment);
  }

  payWeeklyWithoutCard(payment: WeeklyPaymentRequest): Promise<NestResponse> {
    return this.nest.submitForm('/session/weekly/v1/paybynoncard', payment);
  }

  mailReceipt(receipt: PaymentMailBody): Promise<void> {
    return this.nest.postForm('/session/sessionemail', receipt);
  }
}
