import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** Whose customer to make, at the card account of which activity. */
export interface CardInputObj {
  readonly parentMemberKey: string;
  readonly activityKey: string;
  readonly parentClubKey: string;
  readonly clubKey: string;
}

/** How often a subscription to the kids' app is paid: 1 monthly, 2 yearly. */
export type KidsSubscriptionOption = 1 | 2;

/** Where cards for the kids' app are kept. */
export interface KidsCardAccount {
  readonly UserId?: string;
  /** The key under which the card service makes tokens. */
  readonly SharedSecret?: string;
  readonly Currency?: string;
}

/** A child's subscription to the kids' app. */
export interface KidsAppSubscription {
  /** This key and the next one name it together. */
  readonly QvkidsLoginSetupKey: string;
  readonly SubscriptionKey: string;
  readonly SetupOptions: KidsSubscriptionOption;
  /** 0 for a free one. */
  readonly Amount: number | string;
  /** Free days before the first charge. */
  readonly TrialInDays?: number;
  /** The moment in epoch milliseconds, at times as a text. */
  readonly EnrolledOnLocal: number | string;
  /** The day of the month on which it is paid, in the platform's words. */
  readonly EnrolledOnUTC: string;
}

/** A child's login at the kids' app. */
export interface KidsAppLogin {
  readonly Id: string;
  /** The name that the child signs in with. */
  readonly UserId: string;
  readonly PrimaryActivityKey?: string;
  readonly SecondaryActivityKey?: string;
  readonly SubscriptionStatus?: KidsAppSubscription | null;
}

/** What a club offers for the kids' app. */
export interface KidsAppSetup {
  /** 1 monthly subscriptions, 2 yearly ones, 3 both. */
  readonly SetupOptions: number;
  readonly MonthlyFeeAmount?: number | string;
  readonly YearlyFeeAmount?: number | string;
  /** Free days before the first charge. */
  readonly TrialInDays?: number;
}

/** A subscription that a parent wants for a child, sent in this order. */
interface KidsSubscriptionRequest {
  /** The parent. */
  readonly memberKey: string;
  /** Only where there is nothing to pay. */
  readonly cardId?: 'n/a';
  readonly SetupOptions: KidsSubscriptionOption;
  readonly childKey: string;
}

/** The accounts of parents, at the card service too: `/qvkids/…` */
@Injectable({ providedIn: 'root' })
export class NestQvkids {
  private readonly nest = inject(NestRequests);

  /** The member's customer at a card account; no data or an empty id where there is none yet. */
  cardCustomer(
    stripeConnectedAccountId: string,
    parentKey: string,
  ): Promise<NestResponse<{ readonly ID?: string } | null>> {
    return this.nest.get('/qvkids/stripememberId', { stripeConnectedAccountId, parentKey });
  }

  /** The login itself; an error, an empty answer or a record without fields where there is none. */
  loginStatus(childKey: string): Promise<Partial<KidsAppLogin> | null | undefined> {
    return this.nest.get(`/qvkids/loginstatus/${childKey}`);
  }

  /** No data where the club sells no subscriptions. */
  setup(parentClubKey: string): Promise<NestResponse<KidsAppSetup | null> | null> {
    return this.nest.get(`/qvkids/setup/${parentClubKey}`);
  }

  /** Subscribes at once where that costs nothing; otherwise it gives the card page to pay on. */
  subscribe(request: KidsSubscriptionRequest): Promise<CheckoutSession> {
    return this.nest.post('/qvkids/paybystripeconnect', request);
  }

  /** An empty answer, or one without a status, tells a success too. */
  cancel({
    QvkidsLoginSetupKey,
    SubscriptionKey,
  }: KidsAppSubscription): Promise<Partial<NestResponse> | null> {
    return this.nest.delete(`/qvkids/subscription/${QvkidsLoginSetupKey}/${SubscriptionKey}`);
  }

  /** The account itself. */
  cardAccount(member: CardInputObj): Promise<KidsCardAccount | null> {
    return this.nest.post('/qvkids/stripeConfig', member);
  }

  createCardCustomer(customer: CardInputObj): Promise<NestResponse> {
    return this.nest.post('/qvkids/useraccount', customer);
  }

  /** Whether the club has the kids' app. */
  async isOffered(parentClubKey: string): Promise<boolean> {
    const answer = await this.nest.get<NestResponse | null>(`/qvkids/checkstatus/${parentClubKey}`);
    return (answer?.data ?? null) !== null;
  }
}
