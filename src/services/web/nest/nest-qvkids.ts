import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** A parent, and the activity whose card account charges them. */
export interface CardInputObj {
  readonly parentMemberKey: string;
  readonly activityKey: string;
  readonly parentClubKey: string;
  readonly clubKey: string;
}

/** 1 for monthly payments, 2 for yearly ones. */
export type KidsSubscriptionOption = 1 | 2;

/** The card account that charges for the kids' app. */
export interface KidsCardAccount {
  readonly UserId?: string;
  /** The card service needs this key to create tokens. */
  readonly SharedSecret?: string;
  readonly Currency?: string;
}

/** A child's subscription to the kids' app. */
export interface KidsAppSubscription {
  /** Identifies the subscription, together with `SubscriptionKey`. */
  readonly QvkidsLoginSetupKey: string;
  readonly SubscriptionKey: string;
  readonly SetupOptions: KidsSubscriptionOption;
  /** 0 if the subscription is free. */
  readonly Amount: number | string;
  /** Free days before the first charge. */
  readonly TrialInDays?: number;
  /** Epoch milliseconds, sometimes as text. */
  readonly EnrolledOnLocal: number | string;
  /** The day of the month on which payments are taken, as text. */
  readonly EnrolledOnUTC: string;
}

/** A child's login for the kids' app. */
export interface KidsAppLogin {
  readonly Id: string;
  /** The name that the child signs in with. */
  readonly UserId: string;
  readonly PrimaryActivityKey?: string;
  readonly SecondaryActivityKey?: string;
  readonly SubscriptionStatus?: KidsAppSubscription | null;
}

/** The subscriptions to the kids' app that a club sells. */
export interface KidsAppSetup {
  /** 1 for monthly subscriptions, 2 for yearly ones, 3 for both. */
  readonly SetupOptions: number;
  readonly MonthlyFeeAmount?: number | string;
  readonly YearlyFeeAmount?: number | string;
  /** Free days before the first charge. */
  readonly TrialInDays?: number;
}

/** Sent with the fields in this order. */
interface KidsSubscriptionRequest {
  /** The parent's key. */
  readonly memberKey: string;
  /** Only for free subscriptions. */
  readonly cardId?: 'n/a';
  readonly SetupOptions: KidsSubscriptionOption;
  readonly childKey: string;
}

/** The kids' app, and the card customers of parents: `/qvkids/…` */
@Injectable({ providedIn: 'root' })
export class NestQvkids {
  private readonly nest = inject(NestRequests);

  /**
   * The parent's customer id with a card account. Without one, `data` is null or its id is empty.
   */
  cardCustomer(
    stripeConnectedAccountId: string,
    parentKey: string,
  ): Promise<NestResponse<{ readonly ID?: string } | null>> {
    return this.nest.get('/qvkids/stripememberId', { stripeConnectedAccountId, parentKey });
  }

  /**
   * Responds with the plain login, not with a `NestResponse`. If the child has none, it responds
   * with an error, nothing or an empty record.
   */
  loginStatus(childKey: string): Promise<Partial<KidsAppLogin> | null | undefined> {
    return this.nest.get(`/qvkids/loginstatus/${childKey}`);
  }

  /** `data` is null if the club sells no subscriptions. */
  setup(parentClubKey: string): Promise<NestResponse<KidsAppSetup | null> | null> {
    return this.nest.get(`/qvkids/setup/${parentClubKey}`);
  }

  /** Starts a free subscription immediately. For others, it responds with the card page to open. */
  subscribe(request: KidsSubscriptionRequest): Promise<CheckoutSession> {
    return this.nest.post('/qvkids/paybystripeconnect', request);
  }

  /** An empty response, or one without a status, also means success. */
  cancel({
    QvkidsLoginSetupKey,
    SubscriptionKey,
  }: KidsAppSubscription): Promise<Partial<NestResponse> | null> {
    return this.nest.delete(`/qvkids/subscription/${QvkidsLoginSetupKey}/${SubscriptionKey}`);
  }

  /** Responds with the plain account, not with a `NestResponse`. */
  cardAccount(member: CardInputObj): Promise<KidsCardAccount | null> {
    return this.nest.post('/qvkids/stripeConfig', member);
  }

  createCardCustomer(customer: CardInputObj): Promise<NestResponse> {
    return this.nest.post('/qvkids/useraccount', customer);
  }

  /** Whether the club offers the kids' app. */
  async isOffered(parentClubKey: string): Promise<boolean> {
    const status = await this.nest.get<NestResponse | null>(`/qvkids/checkstatus/${parentClubKey}`);
    return (status?.data ?? null) !== null;
  }
}
