import type { NestResponse } from './nest/nest-requests.ts';

/** Identifies the card page to open: by `id` for the wallet, by `sessionId` for everything else. */
export type CheckoutSession = NestResponse<{
  readonly sessionId?: string;
  readonly id?: string;
} | null>;

/** Starts a card payment for sessions. Sent as a form, with the fields in this order. */
export interface CheckoutSessionRequest {
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** Required by the service, although there is no card yet. */
  readonly source: 'test';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen payment method's setup. */
  readonly setupKey: string;
  /** Key of the payment request, in the service's spelling. */
  readonly paymentGatewayyKey: string;
  /** 1 if the member pays for a term while enrolling in it. */
  readonly isPayNow?: 0 | 1;
  /** The card service's plan for a monthly session. */
  readonly planId?: string;
}

/** A receipt that the platform emails. Sent as a form, with the fields in this order. */
export interface PaymentMailBody {
  readonly CUSTOMER_NAME: string;
  readonly PAYMENT_REF_NUMBER: string;
  /** Without leading zeros: "2025-3-7". */
  readonly PAYMENT_DATE: string;
  readonly SUB_TOTAL_AMOUNT: string;
  readonly TOTAL_DISCOUNT_AMOUNT: string;
  readonly TOTAL_CHARGES_AMOUNT: string;
  readonly TOTAL_AMOUNT: string;
  readonly PAYMENT_METHOD: string;
  /** One or more addresses, separated by commas. */
  readonly CUSTOMER_EMAIL: string;
  readonly CLUB_OR_PARENT_CLUB_ID: string;
  readonly TYPE_OF_ENTITY: 0;
  readonly SESSION_DETAILS_FROM_ClIENT_SIDE: readonly { readonly SessionName: string }[];
}

/** Asks for the discounts on some dates of a weekly session. */
export interface WeeklyDiscountQuery {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly SessionKey: string;
  readonly NoOfSessions: string;
  readonly MemberKey: string;
  readonly Fee: string;
}

/** The payment request returns these entries unchanged. The last entry contains the total. */
export interface WeeklyDiscountEntry {
  readonly IsAdvBookAvailable?: boolean;
  /** The discount for booking in advance, for each date. */
  readonly DiscountAmt?: number | string;
  /** The discount on all dates together. Only in the last entry. */
  readonly FinalDisc?: number | string;
}

/** What is paid for one date of a weekly session. `SessionKey` is the key of the date. */
export interface WeeklyDatePaid {
  readonly SessionKey: string;
  readonly Amount: string;
  readonly SessionName: string;
}

/**
 * Dates of a weekly session. The platform books them and records the payment. Sent as a form, with
 * the fields in this order.
 */
export interface WeeklyPaymentRequest {
  readonly sessionkey: string;
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** Required by the service, although there is no card. */
  readonly source: 'tok_visa';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly cochKey: string;
  /** Key of the person who takes part. */
  readonly memberKey: string;
  readonly memberClubKey: string;
  readonly discount: readonly WeeklyDiscountEntry[];
  readonly activityKey: string;
  readonly setupKey: string;
  /** For a free booking, the whole record of the place. */
  readonly WeeklySessions: readonly WeeklyDatePaid[] | object;
  readonly EmailObj: PaymentMailBody;
}

/** Subscribes to a monthly session, which the card then pays for every month. Sent as JSON. */
export interface MonthlySubscribeRequest {
  /** Charged immediately. */
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** A token from the card service, or the id of a saved card. */
  readonly source: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly coachKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberKey: string;
  readonly sessionKey: string;
  /** Always zero, because `amount` already includes extra fees. */
  readonly extraCharge: '0.00';
  readonly discount: string;
  readonly PaymentCardType: string;
  readonly Sessions: readonly SubscribedMonth[];
  /** Only for a saved card. */
  readonly accountid?: string;
}

export interface SubscribedMonth {
  /** "Mar-2027" */
  readonly MonthKey: string;
  readonly MemberKey: string;
  readonly SessionFee?: string;
  readonly Fee?: string;
  readonly Day?: string;
  readonly Discount?: unknown;
}
