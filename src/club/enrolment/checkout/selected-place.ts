import type { WeeklyDiscountEntry } from '../../../services/web/payment-requests.ts';
import type { Amount } from '../../money/money.ts';

/**
 * The place that the payment pages were opened for, with the fields that they need. If the member
 * pays while enrolling, it is the session instead.
 */
export interface SelectedPlace {
  readonly $key?: string;
  /** The session's key if `$key` is missing. */
  readonly sessionkey?: string;
  /** The key of the person who takes part. */
  readonly key?: string;
  readonly PaymentOption?: number | string;
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
  readonly CoachKey?: string;
  readonly ClubName?: string;
  readonly SessionName?: string;
  readonly FirstName?: string;
  readonly LastName?: string;
  readonly AllowChildCare?: boolean;
  /** The card subscription of a monthly place. */
  readonly Stripe_PlanId?: string;
  /** The total of a weekly session's chosen dates, before discounts. */
  readonly AmountToShow?: Amount;
  /** The discounts of a weekly session, as the platform calculated them. */
  readonly Discount?: readonly WeeklyDiscountEntry[];
}
