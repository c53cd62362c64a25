import { type PersonKind, personPath } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import { sessionPath, type SessionKeys } from '../session/session-record.ts';

/** Who has a place. */
export interface HolderKeys {
  readonly ParentClubKey: string;
  readonly memberKey: string;
  /** The club that the person belongs to, which may not be the session's. */
  readonly memberClubKey: string;
  /** How the person came to the club, if not as a member of a venue. */
  readonly memberKind?: PersonKind;
}

/**
 * One person's place in a session stands three times: under the session, under the coach and under
 * the person. The first two are equal when the person enrols.
 */
export interface EnrolmentKeys extends SessionKeys, HolderKeys {}

export const enrolmentCopies = ['session', 'coach', 'member'] as const;
export type EnrolmentCopy = (typeof enrolmentCopies)[number];

export function enrolmentPath(copy: EnrolmentCopy, keys: EnrolmentKeys): string {
  const { ParentClubKey, CoachKey, sessionKey, memberKey } = keys;
  switch (copy) {
    case 'session':
      return `${sessionPath(keys)}/Member/${memberKey}`;
    case 'coach':
      return `Coach/Type2/${ParentClubKey}/${CoachKey}/Session/${sessionKey}/Member/${memberKey}`;
    case 'member':
      return `${holderPath(keys)}/Session/${sessionKey}`;
  }
}

/** The person's own record. */
export function holderPath(keys: HolderKeys): string {
  const { ParentClubKey, memberClubKey, memberKey, memberKind = 'member' } = keys;
  return personPath({
    kind: memberKind,
    parentClubKey: ParentClubKey,
    clubKey: memberClubKey,
    memberKey,
  });
}

export type PayStatus = 'Due' | 'Pending Verification' | 'Paid' | '';

/** What is owed and paid, on an enrolment as on each of its months and installments. */
export interface Dues {
  AmountDue?: Amount;
  AmountPaid?: Amount;
  AmountPayStatus?: PayStatus;
  TotalFeesAmount?: Amount;
  TransactionNo?: string;
  TransactionDate?: string;
  PaidBy?: string;
}

/** The person's own copy, which the home screen lists. */
export interface MemberSession extends Dues {
  ParentClubKey: string;
  ClubKey: string;
  CoachKey: string;
  CoachName: string;
  ActivityKey: string;
  ActivityCategoryKey: string;
  ActivitySubCategoryKey: string;
  FinancialYearKey: string;
  TermKey?: string;
  SessionName: string;
  SessionType: string;
  StartDate: string;
  EndDate: string;
  StartTime: string;
  Duration: number | string;
  Days: string;
  /** Line breaks stand as "<br>". */
  Comments?: string;
  OtherComments?: string;
  GroupSize?: number;
  IsActive?: boolean;
  IsEnable?: boolean;
  IsTerm?: boolean;
  PaymentOption?: number | string;
  PayByDate?: string | number;
  SessionFee?: Amount;
  IsVerified?: boolean;
  IsAllMembertoEditAmendsFees?: boolean;
  IsAllMembertoEditFees?: boolean;
  AllowChildCare?: boolean;
  NoOfWeeks?: number | string;
  /** How many dates a weekly session has. */
  NoOfSessions?: number | string;
  FullInstallmentAmount?: Amount;
  Installment?: Record<string, InstallmentEntry>;
  MonthlySession?: Record<string, MonthEntry>;
  WeeklySession?: Record<string, WeeklyEntry>;
  Attendance?: Record<string, AttendanceEntry>;
  /** 0 not yet set up, 1 running, 2 cancelled. */
  IsSubScribed?: number | string;
  IsCancelled?: boolean;
  Stripe_PlanId?: string;
  Stripe_ProductId?: string;
  UpdatedDate?: number;
}

export interface InstallmentEntry extends Dues {
  IsAvailable?: boolean;
  IsActive?: boolean;
  IsVerified?: boolean;
  Comments?: string;
  InstallmentName?: string;
  InstallmentDate?: string;
  EarlyPaymentDate?: string;
}

/** One month of a monthly enrolment, keyed by the month as "Mar-2025". */
export interface MonthEntry extends Dues {
  IsActive?: boolean;
  Month: string;
  Days: string;
  IsPaid?: string | boolean;
  /** The day as the session has it, without a leading zero: "2025-03-5". */
  PayByDate: string;
}

/** One dated occurrence of a weekly enrolment. */
export interface WeeklyEntry extends Dues {
  IsActive?: boolean;
  SessionName?: string;
  SessionDate: string;
  Day?: string;
  StartTime?: string;
  EndTime?: string;
}

/** What the coach recorded for one date. */
export interface AttendanceEntry {
  WeeklySessionKey?: string;
  AttendanceOn?: string | number;
  /** "Done" or "Canceled" */
  AttendanceStatus?: string | number | boolean;
  /** Whether the person came; for a date that took place. */
  IsPresent?: boolean;
  CanceledReason?: string;
  Comments?: string;
}
