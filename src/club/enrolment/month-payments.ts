import { type RawDate } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import type { EnrolmentRow, MonthOfPlace } from './enrolment-rows.ts';
import type { PaidPart } from './receipt/paid-part.ts';

/** A member's card subscription to a monthly session, as the platform holds it. */
export interface MonthlySubscription {
  /** 0 not subscribed, 1 subscribed: the months are charged by themselves. */
  readonly IsSubScribed: number | string;
  readonly IsActive?: boolean;
  readonly MonthlySession?: Readonly<Record<string, SubscriptionMonth>>;
}

export interface SubscriptionMonth extends PaidPart {
  readonly MonthKey: string;
  readonly IsActive?: boolean;
  readonly PayByDate: string;
  readonly TransactionDate?: RawDate;
}

/** A month of a monthly place, and what there is to do about its payment. */
interface PlannedMonth {
  /** "Mar-2025"; empty for a month that the subscription leaves open. */
  readonly name: string;
  /** No value for a payment that the club has still to check, say. */
  readonly payment?: 'paid' | 'to pay' | 'scheduled';
  /** "05-Mar" */
  readonly paidOn?: string;
  readonly month: PaidPart;
}

export function monthPayments(
  place: EnrolmentRow,
  subscription: MonthlySubscription | undefined,
): PlannedMonth[] {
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

function monthOfPlace(month: MonthOfPlace, isCancelled: boolean): PlannedMonth {
  const { Key: name, AmountPayStatus } = month;
  if (AmountPayStatus === 'Paid') return { name, month, payment: 'paid' };
  return AmountPayStatus === 'Due' && !isCancelled
    ? { name, month, payment: 'to pay' }
    : { name, month };
}

function monthOfSubscription(month: SubscriptionMonth, isCharged: boolean): PlannedMonth {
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

/** How the subscription stands, for the member to read; empty where there is nothing to say. */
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
