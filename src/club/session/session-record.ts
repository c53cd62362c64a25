import type { Amount } from '../money/money.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { PlaceStatus } from '../place/place-snapshot.ts';
import type { ActivityCategory } from '../venue/activity-record.ts';
import type { WeeklyFields } from './weekly/weekly-session.ts';

/**
 * A course that a coach runs for a club, on fixed days of the week between two dates. The club's
 * administrators write it. Members write only inside its `Member` map.
 */
export interface Session extends MonthlyPrices, WeeklyFields {
  ParentClubKey: string;
  ClubKey: string;
  CoachKey: string;
  /** The path segment between the coach and the session: "Group". */
  SessionType: string;
  SessionName: string;
  CoachName: string;
  ActivityKey: string;
  ActivityCategoryKey: string;
  ActivitySubCategoryKey: string;
  IsExistActivityCategory: boolean;
  IsExistActivitySubCategory: boolean;
  Activity?: Record<string, SessionActivity>;
  FinancialYearKey: string;
  TermKey?: string;
  Term?: Record<string, { TermName?: string }>;
  IsTerm?: boolean;
  IsActive?: boolean;
  IsEnable?: boolean;
  GroupStatus?: string | number;
  /** "YYYY-MM-DD", like `EndDate`. */
  StartDate: string;
  EndDate: string;
  /** Short English day names joined by commas. */
  Days: string;
  /** 24-hour time: "17:05". */
  StartTime: string;
  /** Minutes. */
  Duration: number | string;
  /** A date for a term, or the day of each month for a monthly session. */
  PayByDate?: string | number;
  PaymentOption?: number | string;
  GroupSize?: number | string;
  Member?: Record<string, PlaceInSession>;
  SessionFee?: Amount;
  SessionFeeForNonMember?: Amount;
  IsAllowPayLater?: boolean;
  BookingButtonText?: string;
  MemberSessionListingText?: string;
  Comments?: string;
  AllowChildCare?: boolean;
  IsAllMembertoEditAmendsFees?: boolean;
  NoOfWeeks?: number | string;
  Installment?: Record<string, InstallmentDefinition>;
  InstallmentAmountForMember?: Amount;
  InstallmentAmountForNonMember?: Amount;
  FullInstallmentAmountForMember?: Amount;
  FullInstallmentAmountForNonMember?: Amount;
  Stripe_ProductId?: string;
  FreeSesionIntermsOfMonth?: number | string;
  NoOfMonthMustPay?: number | string;
}

/** The session's copy of its activity, with the names of the category and sub-category. */
interface SessionActivity {
  ActivityCategory?: Record<string, ActivityCategory>;
}

/** The fields of a member's place that show whether it is active, and which dates it includes. */
export interface PlaceInSession extends PlaceStatus {
  /** The booked dates of a weekly session, by key. */
  WeeklySession?: Record<string, PaymentFields & { IsActive?: boolean }>;
}

export interface InstallmentDefinition {
  InstallmentName?: string;
  InstallmentDate?: string;
  EarlyPaymentDate?: string;
  InstallmentAmountForMember?: Amount;
  InstallmentAmountForNonMember?: Amount;
  IsActive?: boolean;
  Comments?: string;
}

type DayCount = 'One' | 'Two' | 'Three' | 'Four' | 'Five' | 'Six' | 'Seven';
type PlanCount = 'One' | 'Two' | 'Three' | 'Fourth' | 'Fifth' | 'Sixth' | 'Seventh';

/** A monthly session's fees and card plans, by the number of days a week. */
export type MonthlyPrices = {
  [Field in `AmountFor${DayCount}DayPerWeekFor${'Member' | 'NonMember'}`]?: Amount;
} & { [Field in `Stripe_${PlanCount}Day${'Member' | 'NonMember'}PlanId`]?: string };

export type PaymentKind = 'term' | 'monthly' | 'weekly' | 'installments';

export const paymentOptions = { term: 100, monthly: 101, weekly: 102, installments: 104 } as const;

/**
 * A session without an option is paid by the term. Undefined for an option that the app doesn't
 * know.
 */
export function paymentKind({
  PaymentOption,
}: {
  PaymentOption?: number | string;
}): PaymentKind | undefined {
  switch (Number(PaymentOption ?? paymentOptions.term)) {
    case paymentOptions.term:
      return 'term';
    case paymentOptions.monthly:
      return 'monthly';
    case paymentOptions.weekly:
      return 'weekly';
    case paymentOptions.installments:
      return 'installments';
    default:
      return undefined;
  }
}

export interface SessionKeys {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly SessionType: string;
  readonly sessionKey: string;
}

/** The node that holds a venue's sessions, by coach and session type. */
export function venueSessionsPath(parentClubKey: string, clubKey: string): string {
  return `Session/${parentClubKey}/${clubKey}`;
}

export function sessionPath(keys: SessionKeys): string {
  const venue = venueSessionsPath(keys.ParentClubKey, keys.ClubKey);
  return `${venue}/${keys.CoachKey}/${keys.SessionType}/${keys.sessionKey}`;
}
