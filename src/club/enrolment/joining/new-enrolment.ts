/*
 * Builds the records of a new place for the three ways of paying: by term, by installments and by
 * month. Nothing is written here: `placeRecords` picks the builder, checks the values and adds the
 * installments or months as separate parts. Each builder joins the shared person or session fields
 * with its own payment fields. The time is passed in, so the same input gives the same records.
 */
import { kindFromSignedUpType } from '../../member/signed-up-type.ts';
import { type Amount, moneyText } from '../../money/money.ts';
import { dayOf, type SessionMonth } from '../../session/session-months.ts';
import {
  type InstallmentDefinition,
  paymentOptions,
  type Session,
} from '../../session/session-record.ts';
import { commentsAsHtml } from '../../session/session-texts.ts';
import type { InstallmentEntry, MonthEntry } from '../enrolment-record.ts';
import type { SessionParticipant } from './session-participant.ts';

/**
 * The records of a new place. `place` is written to the session and the coach, `member` to the
 * person. Fields without a value are undefined, so that the caller can see what is missing.
 */
export interface NewEnrolment {
  readonly place: Readonly<Record<string, unknown>>;
  readonly member: Readonly<Record<string, unknown>>;
}

/** A place in a term: one fee, due by one date. */
export function termEnrolment(
  session: Session,
  person: SessionParticipant,
  fee: Amount,
): NewEnrolment {
  // Shared by both records, so the place and the member's copy start with the same debt. Nothing
  // is paid yet, so the amount due equals the total.
  const paymentFields = {
    AmountDue: fee,
    AmountPaid: '0',
    AmountPayStatus: 'Due',
    TotalFeesAmount: fee,
  };
  // `IsActive` comes from the person in one record and from the session in the other. The optional
  // flags fall back to false, because `placeRecords` refuses a term booking if a value is missing.
  return {
    place: {
      ...personFields(person),
      ...paymentFields,
      IsActive: person.IsActive,
      PayByDate: session.PayByDate,
      PaidBy: '',
      // Other programs expect this field. It never contains a password.
      Password: '',
    },
    member: {
      ...sessionFields(session),
      ...paymentFields,
      TermKey: session.TermKey,
      Days: session.Days,
      OtherComments: '',
      IsActive: session.IsActive,
      IsTerm: session.IsTerm,
      PaymentOption: paymentOptions.term,
      PayByDate: session.PayByDate,
      SessionFee: fee,
      IsVerified: false,
      PaidBy: '',
      IsAllMembertoEditAmendsFees: session.IsAllMembertoEditAmendsFees ?? false,
      AllowChildCare: session.AllowChildCare ?? false,
    },
  };
}

/**
 * These records hold the whole amount but no amount due. What is owed for each installment is in
 * `installmentEntries`, which must be stored with them.
 */
export function installmentEnrolment(session: Session, person: SessionParticipant): NewEnrolment {
  const FullInstallmentAmount = wholeInstallmentAmount(session, person);
  return {
    place: {
      Key: person.Key,
      ...personFields(person),
      IsActive: person.IsActive,
      FullInstallmentAmount,
    },
    member: {
      ...sessionFields(session),
      TermKey: session.TermKey,
      Days: session.Days,
      OtherComments: commentsAsHtml(session),
      IsActive: session.IsActive,
      IsTerm: session.IsTerm,
      PaymentOption: session.PaymentOption,
      NoOfWeeks: session.NoOfWeeks,
      InstallmentAmountForMember: session.InstallmentAmountForMember,
      InstallmentAmountForNonMember: session.InstallmentAmountForNonMember,
      FullInstallmentAmount,
    },
  };
}

/**
 * The result can be unusable as money if the session has no such price. `placeRecords` then
 * refuses the booking.
 */
export function wholeInstallmentAmount(session: Session, person: SessionParticipant): Amount {
  return paysAsMember(person)
    ? session.FullInstallmentAmountForMember
    : session.FullInstallmentAmountForNonMember;
}

/**
 * People who only signed up for school sessions or camps pay the non-member price for installments.
 */
function paysAsMember({ SignedUpType }: SessionParticipant): boolean {
  // A sign-up type that gives no kind counts as a member, so only a known other kind leads to the
  // non-member price.
  return (kindFromSignedUpType(SignedUpType) ?? 'member') === 'member';
}

/** The installments of a place, by their keys in the session. */
export function installmentEntries(
  session: Session,
  person: SessionParticipant,
): Record<string, InstallmentEntry> {
  // The keys are kept, so that an entry can be matched with its definition in the session. A
  // session without installments gives an empty object.
  return Object.fromEntries(
    Object.entries(session.Installment ?? {}).map(([key, definition]) => [
      key,
      installmentEntry(definition, paysAsMember(person)),
    ]),
  );
}

/**
 * The person's price is fixed here when the place is booked: the entry holds its own copy of the
 * amount, name and dates.
 */
function installmentEntry(definition: InstallmentDefinition, isMember: boolean): InstallmentEntry {
  const amount = moneyText(
    isMember ? definition.InstallmentAmountForMember : definition.InstallmentAmountForNonMember,
  );
  // `IsActive` follows the definition, so an installment that is inactive in the session is
  // inactive for the person too.
  return {
    AmountDue: amount,
    TotalFeesAmount: amount,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    IsAvailable: true,
    IsActive: definition.IsActive,
    TransactionNo: '',
    TransactionDate: '',
    PaidBy: '',
    IsVerified: false,
    Comments: definition.Comments,
    InstallmentName: definition.InstallmentName,
    InstallmentDate: definition.InstallmentDate,
    EarlyPaymentDate: definition.EarlyPaymentDate,
  };
}

/** The days of the week that a person chose, with the fee and the card plan for that many days. */
export interface MonthlyChoice {
  /**
   * Separated by commas in the session's order, such as 'Mon,Wed'. Empty if no day is chosen.
   */
  readonly days: string;
  /**
   * The price of one month. Undefined if the session has no price for that number of days, and
   * then the place can't be booked.
   */
  readonly fee: string | undefined;
  /**
   * May be missing without stopping the booking: `placeRecords` requires only a month and a fee.
   */
  readonly planId: string | undefined;
}

/** The months themselves are written separately, inside each copy of the place. */
export function monthlyEnrolment(
  session: Session,
  person: SessionParticipant,
  { days, fee, planId }: MonthlyChoice,
  now: number,
): NewEnrolment {
  // Shared by both records. `UpdatedDate` matters later: `mistakenMonths` reads it from the
  // member's copy to tell whether the place was booked within the last week.
  const monthly = {
    Days: days,
    AmountDue: fee,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    IsActive: true,
    IsSubScribed: 0,
    IsCancelled: false,
    UpdatedDate: now,
  };
  // `IsTerm` is false here whatever the session's record says, unlike in the other two kinds,
  // which copy it.
  return {
    place: { Key: person.Key, ...personFields(person), ...monthly },
    member: {
      ...sessionFields(session),
      ...monthly,
      OtherComments: commentsAsHtml(session),
      IsTerm: false,
      PaymentOption: session.PaymentOption,
      PayByDate: session.PayByDate,
      IsAllMembertoEditFees: session.IsAllMembertoEditAmendsFees,
      NoOfWeeks: session.NoOfWeeks,
      FreeSesionIntermsOfMonth: session.FreeSesionIntermsOfMonth,
      NoOfMonthMustPay: session.NoOfMonthMustPay,
      Stripe_ProductId: session.Stripe_ProductId,
      Stripe_PlanId: planId,
    },
  };
}

/**
 * Called once for each month from the chosen one to the last. The fee isn't divided: at '72.50',
 * the four months from March to June owe '72.50' each.
 */
export function monthEntry(
  session: Session,
  month: SessionMonth,
  choice: MonthlyChoice,
): MonthEntry {
  // `IsPaid` is text, and 'false' counts as true in a plain condition, so compare it with the
  // text. The pay-by date is worked out for each month separately.
  return {
    IsActive: true,
    Month: month.Month,
    Days: choice.days,
    AmountDue: choice.fee,
    TotalFeesAmount: choice.fee,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    IsPaid: 'false',
    TransactionNo: '',
    TransactionDate: '',
    PayByDate: dayOf(month, session.PayByDate),
  };
}

/**
 * Missing values stay undefined here, which lets the check for a term booking find them. The
 * person's `Key` isn't included: the installment and monthly builders add it themselves.
 */
function personFields(person: SessionParticipant) {
  return {
    ParentClubKey: person.ParentClubKey,
    ClubKey: person.ClubKey,
    ParentKey: person.ParentKey,
    FirstName: person.FirstName,
    LastName: person.LastName,
    DOB: person.DOB,
    EmailID: person.EmailID,
    Gender: person.Gender,
    PhoneNumber: person.PhoneNumber,
    MedicalCondition: person.MedicalCondition,
    Source: person.Source,
    EmergencyContactName: person.EmergencyContactName,
    EmergencyNumber: person.EmergencyNumber,
    IsChild: person.IsChild,
    IsVerified: false,
    OtherComments: '',
    SignedUpType: person.SignedUpType,
  };
}

function sessionFields(session: Session) {
  // These keys may only be missing if the activity has no categories, or the category no levels.
  const noCategory = session.IsExistActivityCategory ? undefined : '';
  // If the category has levels but the key is missing, it stays undefined and a term booking is
  // refused. Without levels it becomes empty text, which passes the check.
  const noLevel = session.IsExistActivitySubCategory ? undefined : '';
  // A group size of '12' becomes 12. Missing or unreadable text becomes 0, so the field is never
  // undefined or NaN.
  return {
    ParentClubKey: session.ParentClubKey,
    ClubKey: session.ClubKey,
    CoachKey: session.CoachKey,
    CoachName: session.CoachName,
    ActivityKey: session.ActivityKey,
    ActivityCategoryKey: session.ActivityCategoryKey ?? noCategory,
    ActivitySubCategoryKey: session.ActivitySubCategoryKey ?? noLevel,
    FinancialYearKey: session.FinancialYearKey,
    SessionName: session.SessionName,
    SessionType: session.SessionType,
    StartDate: session.StartDate,
    EndDate: session.EndDate,
    StartTime: session.StartTime,
    Duration: session.Duration,
    IsExistActivityCategory: session.IsExistActivityCategory,
    IsExistActivitySubCategory: session.IsExistActivitySubCategory,
    Comments: commentsAsHtml(session),
    GroupSize: Number(session.GroupSize) || 0,
  };
}
