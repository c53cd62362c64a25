import type {
  MonthlySubscribeRequest,
  SubscribedMonth,
} from '../../services/web/payment-requests.ts';
import { asMoney } from '../money/money.ts';
import { notDueReason, type NotPayableReason, type Payable } from '../payment/check/payable.ts';
import { paidBySubscriptionReason } from '../session/paid-by-subscription.ts';
import { sessionPath } from '../session/session-record.ts';

export type { SubscribedMonth };

/** What a subscription to a monthly session costs. The amounts are texts: "12.50". */
export interface MonthlyPaymentSummary {
  /** Paid now: the first month, and what is only paid once. */
  readonly TotalPayable: string;
  /** Paid every month from then on. */
  readonly Monthly: string;
  /** The card charge on the first payment. */
  readonly extraCharge?: string;
  readonly Discount: string;
  /** The key of the activity's setup for card payments. */
  readonly setupKey: string;
  readonly PaymentCardType: string;
}

/** The monthly session that the member subscribes to. */
export interface SubscribedSession {
  readonly $key: string;
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly ActivityKey: string;
}

/**
 * The inputs that the subscription pages pass to each other. They are missing if a menu opens the
 * page.
 */
export interface SubscriptionOrder {
  readonly PaymentObj?: MonthlyPaymentSummary;
  readonly Session?: SubscribedSession;
  /** The chosen months. The first one has the key of the person who takes part. */
  readonly Sessions: readonly SubscribedMonth[];
  readonly Description: string;
}

/** Undefined if a required value is missing, or if a price is a text such as "on request". */
export function monthlySubscribeRequest(
  { PaymentObj, Session, Sessions, Description }: SubscriptionOrder,
  currency: string | undefined,
  source: string,
): MonthlySubscribeRequest | undefined {
  const [first] = Sessions;
  if (!PaymentObj || !Session || !first || !currency) return undefined;
  if (!asMoney(PaymentObj.TotalPayable) || !asMoney(PaymentObj.Monthly)) return undefined;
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

/** The months that the subscription pays for first. */
export function subscribedMonths({
  Session,
  Sessions,
  Description,
}: SubscriptionOrder): readonly Payable[] {
  if (!Session) return [];
  const path = sessionPath({ ...Session, SessionType: 'Group', sessionKey: Session.$key });
  return Sessions.map(({ MonthKey, MemberKey, Fee, SessionFee }) => ({
    path: `${path}/Member/${MemberKey}`,
    part: `MonthlySession/${MonthKey}`,
    name: [Description, MonthKey].filter(Boolean).join(', '),
    notPayableReason: notSubscribableReason,
    price: { shown: Fee ?? SessionFee },
  }));
}

/** A second subscription would charge the member twice, because the first one continues. */
const notSubscribableReason: NotPayableReason<{
  readonly IsActive?: boolean;
  readonly IsSubScribed?: number | string;
}> = (month, place, payable) =>
  paidBySubscriptionReason(place) ?? notDueReason(month, place, payable);
