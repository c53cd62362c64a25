import type { NestResponse } from './nest/nest-requests.ts';

/** The card page to open. The wallet's answer names it `id`. */
export type CheckoutSession = NestResponse<{
  readonly sessionId?: string;
  readonly id?: string;
} | null>;

/** What a card payment of session dues is about, sent as a form in this order. */
export interface CheckoutSessionRequest {
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** The service expects the field, though no card is involved yet. */
  readonly source: 'test';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  /** Key of the chosen method's setup. */
  readonly setupKey: string;
  /** Key of the payment request. The service spells it so. */
  readonly paymentGatewayyKey: string;
  /** 1 when a term is paid while enrolling. */
  readonly isPayNow?: 0 | 1;
  /** The card subscription of a monthly place. */
  readonly planId?: string;
}

/** A receipt for the platform to mail, sent as a form in this order. */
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
  /** Addresses joined by commas. */
  readonly CUSTOMER_EMAIL: string;
  readonly CLUB_OR_PARENT_CLUB_ID: string;
  readonly TYPE_OF_ENTITY: 0;
  readonly SESSION_DETAILS_FROM_ClIENT_SIDE: readonly { readonly SessionName: string }[];
}

/** Dates of a weekly session to pay for, which the platform reckons the discounts of. */
export interface WeeklyDiscountQuery {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly SessionKey: string;
  readonly NoOfSessions: string;
  readonly MemberKey: string;
  readonly Fee: string;
}

/** The entries go on to the payment as they came. The last one sums up. */
export interface WeeklyDiscountEntry {
  readonly IsAdvBookAvailable?: boolean;
  /** What booking in advance takes off each date. */
  readonly DiscountAmt?: number | string;
  /** What the whole selection gets off; on the last entry. */
  readonly FinalDisc?: number | string;
}

/** One date of a weekly session, by its key, and what is paid for it. */
export interface WeeklyDatePaid {
  readonly SessionKey: string;
  readonly Amount: string;
  readonly SessionName: string;
}

/** Dates of a weekly session, which the platform books and notes as paid; a form in this order. */
export interface WeeklyPaymentRequest {
  readonly sessionkey: string;
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** The service expects the field, though no card is involved. */
  readonly source: 'tok_visa';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly cochKey: string;
  /** Who takes part. */
  readonly memberKey: string;
  readonly memberClubKey: string;
  readonly discount: readonly WeeklyDiscountEntry[];
  readonly activityKey: string;
  readonly setupKey: string;
  /** Of a free booking the whole place that is booked. */
  readonly WeeklySessions: readonly WeeklyDatePaid[] | object;
  readonly EmailObj: PaymentMailBody;
}

/** A monthly session that a card pays from now on, month by month, sent as JSON in this order. */
export interface MonthlySubscribeRequest {
  /** What the card pays at once. */
  readonly amount: string;
  readonly description: string;
  readonly currency: string;
  /** A token of the card service, or the saved card. */
  readonly source: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly coachKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberKey: string;
  readonly sessionKey: string;
  /** Extra fees are in the amount already. */
  readonly extraCharge: '0.00';
  readonly discount: string;
  readonly PaymentCardType: string;
  readonly Sessions: readonly SubscribedMonth[];
  /** The saved card, where one pays. */
  readonly accountid?: string;
}

/** A month of a place, "Mar-2027". */
export interface SubscribedMonth {
  readonly MonthKey: string;
  readonly MemberKey: string;
  readonly SessionFee?: string;
  readonly Fee?: string;
  readonly Day?: string;
  readonly Discount?: unknown;
}
