import type {
  MonthlySubscribeRequest,
  SubscribedMonth,
} from '../../services/web/payment-requests.ts';
import {
  alreadyPaidReason,
  type NotPayableReason,
  type Payable,
} from '../payment/check/payable.ts';
import { paidBySubscriptionReason } from '../session/paid-by-subscription.ts';
import { sessionPath } from '../session/session-record.ts';

export type { SubscribedMonth };

/** What a subscription to a monthly session costs. The amounts are texts: "12.50". */
export interface MonthlyPaymentSummary {
  /** Paid at once: the first month and whatever is due only once. */
  readonly TotalPayable: string;
  /** Paid every month from then on. */
  readonly Monthly: string;
  /** Of the first payment. */
  readonly extraCharge?: string;
  readonly Discount: string;
  /** Key of the activity's setup for cards. */
  readonly setupKey: string;
  readonly PaymentCardType: string;
}

/** The monthly session that somebody subscribes to. */
export interface SubscribedSession {
  readonly $key: string;
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly ActivityKey: string;
}

/** What the pages of a subscription hand to each other. A menu opens them with nothing. */
export interface SubscriptionOrder {
  readonly PaymentObj?: MonthlyPaymentSummary;
  readonly Session?: SubscribedSession;
  /** The chosen months; the first one says who subscribes. */
  readonly Sessions: readonly SubscribedMonth[];
  readonly Description: string;
}

/** No request where something for it is missing. */
export function monthlySubscribeRequest(
  { PaymentObj, Session, Sessions, Description }: SubscriptionOrder,
  currency: string | undefined,
  source: string,
): MonthlySubscribeRequest | undefined {
  const [first] = Sessions;
  if (!PaymentObj || !Session || !first || !currency) return undefined;
  return {
    amount: PaymentObj.TotalPayable,
    description: Description,
    currency,
    source,
    parentclubKey: Session.ParentClubKey,
    clubKey: Session.ClubKey,
    coachKey: Session.CoachKey,
    activityKey: Session.ActivityKey,
    setupKey: PaymentObj.setupKey,
    memberKey: first.MemberKey,
    sessionKey: Session.$key,
    extraCharge: '0.00',
    discount: PaymentObj.Discount,
    PaymentCardType: PaymentObj.PaymentCardType,
    Sessions,
  };
}

/** The months that a subscription begins with, at the place that it is for. */
export function subscribedMonths({
  Session,
  Sessions,
  Description,
}: SubscriptionOrder): readonly Payable[] {
  if (!Session) return [];
  const path = sessionPath({ ...Session, SessionType: 'Group', sessionKey: Session.$key });
  return Sessions.map(({ MonthKey, MemberKey }) => ({
    path: `${path}/Member/${MemberKey}`,
    part: `MonthlySession/${MonthKey}`,
    name: [Description, MonthKey].filter(Boolean).join(', '),
  }));
}

/** A card that pays for the place already would go on to do so. */
export const notSubscribableReason: NotPayableReason<{
  readonly IsSubScribed?: number | string;
}> = (month, place) => paidBySubscriptionReason(place) ?? alreadyPaidReason(month);
