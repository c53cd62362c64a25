import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import {
  type PlaceCopyPaths,
  type PlaceOwnerKeys,
  placeOwnerKeys,
  placeOwnerPath,
} from '../place/place-copies.ts';
import { type SessionKeys, sessionPath } from '../session/session-record.ts';

export interface EnrolmentKeys extends SessionKeys, PlaceOwnerKeys {}

export function enrolmentPaths(keys: EnrolmentKeys): Required<PlaceCopyPaths> {
  const { ParentClubKey, CoachKey, sessionKey, memberKey } = keys;
  return {
    session: `${sessionPath(keys)}/Member/${memberKey}`,
    coach: `Coach/Type2/${ParentClubKey}/${CoachKey}/Session/${sessionKey}/Member/${memberKey}`,
    member: `${placeOwnerPath(keys)}/Session/${sessionKey}`,
  };
}

export function sessionPlacePaths(
  place: BookedPlace,
  member: PersonKeys,
): Required<PlaceCopyPaths> {
  const { ClubKey, CoachKey, SessionType, $key } = place;
  const session = { ClubKey, CoachKey, SessionType, sessionKey: $key };
  return enrolmentPaths({ ...placeOwnerKeys(place, member), ...session });
}

/** The copy of the place that is stored with the person. The home screen lists it. */
export interface MemberSession extends PaymentFields {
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
  /** Line breaks are written as "<br>". */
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
  /** 0 not subscribed, 1 active, 2 cancelled. */
  IsSubScribed?: number | string;
  IsCancelled?: boolean;
  Stripe_PlanId?: string;
  Stripe_ProductId?: string;
  UpdatedDate?: number;
}

export interface InstallmentEntry extends PaymentFields {
  IsAvailable?: boolean;
  IsActive?: boolean;
  IsVerified?: boolean;
  Comments?: string;
  InstallmentName?: string;
  InstallmentDate?: string;
  EarlyPaymentDate?: string;
}

/** One month of a monthly enrolment, keyed by the month as "Mar-2025". */
export interface MonthEntry extends PaymentFields {
  IsActive?: boolean;
  Month: string;
  Days: string;
  IsPaid?: string | boolean;
  /** The day has no leading zero: "2025-03-5". */
  PayByDate: string;
}

/** One date of a weekly enrolment. */
export interface WeeklyEntry extends PaymentFields {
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
  /** Whether the person came. Only set if the date took place. */
  IsPresent?: boolean;
  CanceledReason?: string;
  Comments?: string;
}
