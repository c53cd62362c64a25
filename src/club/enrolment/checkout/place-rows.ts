import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { Amount } from '../../money/money.ts';
import type { PlaceOwner } from '../../place/family-places.ts';
import type { PlaceLocation } from '../../place/places-at-own-venue.ts';
import type { MemberSession, WeeklyEntry } from '../enrolment-record.ts';
import type { MailRow, WeeklyPaymentRow } from './payment-rows.ts';

/** The fields of a place that its payment rows and mail rows repeat. */
interface NamedPlace
  extends
    PlaceLocation,
    Pick<PlaceOwner, '$key' | 'key' | 'FirstName' | 'LastName'>,
    Pick<
      MemberSession,
      | 'SessionName'
      | 'SessionType'
      | 'ParentClubKey'
      | 'ClubKey'
      | 'CoachKey'
      | 'CoachName'
      | 'ActivityKey'
      | 'FinancialYearKey'
      | 'PayByDate'
    > {
  readonly ClubName?: string;
  readonly UserName: string;
  /** The key of the signed-in member. Only set for the family's other members. */
  readonly ParentMemberKey?: string;
}

/**
 * The payment rows and mail rows of a weekly place's dates. The dates are already booked, or are
 * booked by this payment.
 */
export function dateRows(
  place: NamedPlace,
  dates: readonly (WeeklyEntry & { readonly Key: string })[],
  member: SignedInPerson,
): { sessionDetails: WeeklyPaymentRow[]; SessionDetailsForMailPurpose: MailRow[] } {
  return {
    sessionDetails: dates.map((date) => ({
      ...paymentFields(place, date.AmountDue, member),
      FinancialYearKey: '',
      ParentMemberKey: member.memberKey,
      PaymentOption: 102,
      PaymentFrom: 'enroll',
      WeeklySessionKey: date.Key,
      IndividualSession: date.SessionName,
      SessionDate: date.SessionDate,
      Day: date.Day,
      StartTime: date.StartTime,
      EndTime: date.EndTime,
      AmountPayStatus: date.AmountPayStatus,
      PayByDate: place.PayByDate,
      UserName: fullName(place),
      IsChild: place.ParentMemberKey !== undefined,
    })),
    SessionDetailsForMailPurpose: dates.map((date) => ({
      ...mailFields(place),
      IndividualSession: date.SessionName,
      Days: date.Day ?? '',
      StartTime: date.StartTime,
      EndTime: date.EndTime,
      AmountPayStatus: date.AmountPayStatus,
      WeeklyKey: date.Key,
    })),
  };
}

/** The fields that all payment rows share. */
export function paymentFields(place: NamedPlace, fee: Amount, member: SignedInPerson) {
  return {
    SessionKey: place.$key,
    ActivityKey: place.ActivityKey,
    CoachKey: place.CoachKey,
    ClubKey: place.ClubKey,
    CoachName: place.CoachName,
    FinancialYearKey: place.FinancialYearKey,
    ParentClubKey: place.ParentClubKey,
    SessionName: place.SessionName,
    SessionType: place.SessionType,
    SessionFee: fee,
    Fee: fee,
    MemberKey: place.key,
    MemberName: place.UserName,
    ParentMemberKey: place.ParentMemberKey ?? '',
    MemberClubKey: place.MemberClubKey ?? member.clubKey,
  };
}

/** The fields that the mail rows of months and dates share. */
export function mailFields(place: NamedPlace) {
  return {
    $key: place.$key,
    UserName: fullName(place),
    SessionName: place.SessionName,
    CoachName: place.CoachName,
    ClubName: place.ClubName ?? '',
    MemberKey: place.key,
    ParentKey: place.ParentMemberKey ?? '',
  };
}
