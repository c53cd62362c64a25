import type { PayStatus } from '../../payment/dues/dues.ts';
import type { InstallmentEntry } from '../enrolment-record.ts';
import type { Amount } from '../../money/money.ts';

/** One amount to pay for a place in a session, as every payment page takes it. */
export type PaymentRow =
  TermPaymentRow | InstallmentPaymentRow | MonthlyPaymentRow | WeeklyPaymentRow;

export interface TermPaymentRow extends PayablePlace {
  readonly PaymentOption: 100;
  readonly PayByDate?: string | number;
  readonly MemberName: string;
}

export interface InstallmentPaymentRow extends PayablePlace {
  readonly PaymentOption: 104;
  /** The enrolment's own list; the payment page marks in it what is to be paid. */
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
  /** What `SessionFee` says. */
  readonly Fee: Amount;
  /** Whose place it is. */
  readonly MemberKey: string;
  readonly MemberName?: string;
  /** The parent of a child; empty for the signed-in member. */
  readonly ParentMemberKey: string;
  readonly MemberClubKey?: string;
  /** The member has tapped this one. */
  readonly IsSelected?: boolean;
}

export interface InstallmentToPay extends InstallmentEntry {
  readonly Key: string;
  IsSelected?: boolean;
}

/**
 * What the receipt and the notices say about a payment row. A payment row finds its own by the
 * session's key, that of a weekly place also by the member's.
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
  /** Name of the date of a weekly place. */
  readonly IndividualSession?: string;
  readonly EndTime?: string;
  readonly AmountPayStatus?: PayStatus;
}
