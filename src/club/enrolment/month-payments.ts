import { dateText } from '../../services/calendar/date-text.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import type { EnrolmentRow, MonthOfPlace } from './enrolment-rows.ts';
import type { PaidPart } from './receipt/paid-part.ts';

/** A member's card subscription to a monthly session, as the platform stores it. */
export interface MonthlySubscription {
  /** 0 not subscribed, 1 subscribed. The card of a subscribed member is charged every month. */
  readonly IsSubScribed: number | string;
  readonly IsActive?: boolean;
  readonly MonthlySession?: Readonly<Record<string, SubscriptionMonth>>;
}

export interface SubscriptionMonth extends PaidPart {
  readonly MonthKey: string;
  readonly IsActive?: boolean;
  readonly PayByDate: string;
}

/** A month of a monthly place, and the state of its payment. */
interface MonthPayment {
  /** "Mar-2025". Empty for a subscription's month that is neither paid nor due. */
  readonly name: string;
  /** Undefined in other cases, for example if the club hasn't verified the payment yet. */
  readonly payment?: 'paid' | 'to pay' | 'scheduled';
  /** "05-Mar" */
  readonly paidOn?: string;
  readonly month: PaidPart;
}

export function monthPayments(
  place: EnrolmentRow,
  subscription: MonthlySubscription | undefined,
): MonthPayment[] {
  return subscription
    ? activeInOrder(Object.values(subscription.MonthlySession ?? {})).map((month) =>
        monthOfSubscription(month, Number(subscription.IsSubScribed) === 1),
      )
    : activeInOrder(place.MonthlySession ?? []).map((month) =>
        monthOfPlace(month, Number(place.IsSubScribed) === 2),
      );
}

function activeInOrder<Month extends { IsActive?: boolean; PayByDate: string }>(
  months: readonly Month[],
): Month[] {
  return sortedByField(months, 'PayByDate').filter(({ IsActive }) => IsActive === true);
}

function monthOfPlace(month: MonthOfPlace, isCancelled: boolean): MonthPayment {
  const { Key: name, AmountPayStatus } = month;
  if (AmountPayStatus === 'Paid') return { name, month, payment: 'paid' };
  return AmountPayStatus === 'Due' && !isCancelled
    ? { name, month, payment: 'to pay' }
    : { name, month };
}

function monthOfSubscription(month: SubscriptionMonth, isCharged: boolean): MonthPayment {
  const { MonthKey: name, AmountPayStatus, TransactionDate } = month;
  switch (AmountPayStatus) {
    case 'Paid':
      return { name, month, payment: 'paid', paidOn: dateText(TransactionDate, 'DD-MMM') };
    case 'Due':
      return { name, month, payment: isCharged ? 'scheduled' : 'to pay' };
    default:
      return { name: '', month };
  }
}

/** The status of the subscription as a text for the member. It can be empty. */
export function subscriptionStatus(
  place: EnrolmentRow,
  subscription: MonthlySubscription | undefined,
): string {
  if (!subscription) {
    return ['Not Subscribed', '', 'Subscription Cancelled'][Number(place.IsSubScribed ?? 0)] ?? '';
  }
  if (subscription.IsActive !== true) return '';
  return Number(subscription.IsSubScribed) === 1 ? 'Subscription Activated' : 'Not Subscribed';
}
