import type { WeeklyDiscountEntry } from '../../../services/web/payment-requests.ts';
import type { Amount } from '../../money/money.ts';

/**
 * The place that the payment pages were opened for or, when somebody pays while enrolling, the
 * session: as much of it as they read.
 */
export interface SelectedPlace {
  readonly $key?: string;
  /** The session's key, where `$key` is missing. */
  readonly sessionkey?: string;
  /** Who takes part, by their key. */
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
  /** What the chosen dates of a weekly session come to before any discount. */
  readonly AmountToShow?: Amount;
  /** Of a weekly session, as the platform has reckoned them. */
  readonly Discount?: readonly WeeklyDiscountEntry[];
}
