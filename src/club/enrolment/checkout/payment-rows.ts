import type { Amount } from '../../money/money.ts';
import type { PayStatus } from '../../payment/amounts/payment-fields.ts';
import type { InstallmentEntry } from '../enrolment-record.ts';

/** One amount to pay for a place in a session. All payment pages use this form. */
export type PaymentRow =
  TermPaymentRow | InstallmentPaymentRow | MonthlyPaymentRow | WeeklyPaymentRow;

export interface TermPaymentRow extends PayablePlace {
  readonly PaymentOption: 100;
  readonly PayByDate?: string | number;
  readonly MemberName: string;
  /** Whether the member price applies. Only set if the payment also books the place. */
  readonly IsEnable?: boolean;
  /** The session's first day. Only set if the payment also books the place. */
  readonly StartDate?: string;
}

export interface InstallmentPaymentRow extends PayablePlace {
  readonly PaymentOption: 104;
  /** All installments of the place. `IsSelected` marks those that are paid now. */
  readonly Installment: readonly InstallmentToPay[];
}

/** One month of a monthly place. */
export interface MonthlyPaymentRow extends PayablePlace {
  readonly PaymentOption: 101;
  readonly IsActive?: boolean;
  /** "Mar-2025" */
  readonly MonthlySessionKey: string;
  readonly PayByDate: string;
}

/** One date of a weekly place. */
export interface WeeklyPaymentRow extends PayablePlace {
  readonly PaymentOption: 102;
  readonly PaymentFrom: 'enroll' | 'paynow';
  readonly WeeklySessionKey: string;
  readonly IndividualSession?: string;
  readonly SessionDate: string;
  readonly Day?: string;
  readonly StartTime?: string;
  readonly EndTime?: string;
  readonly AmountPayStatus?: PayStatus;
  readonly PayByDate?: string | number;
  readonly UserName: string;
  readonly IsChild: boolean;
  /** Whether the member price applies. Only set if the payment also books the date. */
  readonly IsEnable?: boolean;
}

interface PayablePlace {
  readonly SessionKey: string;
  readonly ActivityKey: string;
  readonly CoachKey: string;
  readonly ClubKey: string;
  readonly CoachName: string;
  readonly FinancialYearKey: string;
  readonly ParentClubKey: string;
  readonly SessionName: string;
  readonly SessionType: string;
  readonly SessionFee: Amount;
  /** Starts equal to `SessionFee`. Discounts then change one of the two. */
  readonly Fee: Amount;
  /** The key of the person who takes part. */
  readonly MemberKey: string;
  readonly MemberName?: string;
  /** The key of a child's parent. Empty for the signed-in member. */
  readonly ParentMemberKey: string;
  readonly MemberClubKey?: string;
  /** Whether the member has tapped this one. */
  readonly IsSelected?: boolean;
}

export interface InstallmentToPay extends InstallmentEntry {
  readonly Key: string;
  IsSelected?: boolean;
}

/**
 * What the receipt and the notifications say about a payment row. It belongs to the payment row
 * with the same session key. For a weekly place, the member's key has to match too.
 */
export interface MailRow {
  /** The session's key. */
  readonly $key: string;
  readonly UserName: string;
  readonly SessionName: string;
  readonly Days: string;
  readonly StartTime?: string;
  readonly CoachName: string;
  readonly ClubName?: string;
  readonly MemberKey?: string;
  readonly ParentKey?: string;
  readonly MonthlyKey?: string;
  readonly WeeklyKey?: string;
  /** The name of a weekly place's date. */
  readonly IndividualSession?: string;
  readonly EndTime?: string;
  readonly AmountPayStatus?: PayStatus;
}
