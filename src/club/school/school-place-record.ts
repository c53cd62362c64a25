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

interface SchoolSessionKeys {
  readonly ParentClubKey: string;
  readonly CoachKey: string;
  readonly $key: string;
}

/** The copy of a place for the session and its coach, with the person's details. */
export interface SchoolSessionMember extends PaymentFields {
  /** The person's key. */
  readonly Key: string;
  /** Empty for an adult. */
  readonly ParentKey: string;
  readonly ParentClubKey: string;
  /** Empty for a school member. */
  readonly ClubKey: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly PhoneNumber?: string;
  readonly IsActive?: boolean;
  /** Whether the person's record is stored under `SchoolMember`. */
  readonly IsSchoolMember: boolean;
}

/** The member's own copy of a place in a school session. */
export interface MemberSchoolSession extends PaymentFields {
  ParentClubKey: string;
  ClubKey: string;
  CoachKey: string;
  CoachName: string;
  ActivityKey: string;
  ActivityCategoryKey: string;
  ActivitySubCategoryKey: string;
  IsExistActivityCategory?: boolean;
  IsExistActivitySubCategory?: boolean;
  FinancialYearKey?: string;
  SchoolKey?: string;
  SchoolName: string;
  SessionName: string;
  SessionType: string;
  StartDate: string;
  EndDate: string;
  NoOfWeeks?: number | string;
  Days: string;
  StartTime: string;
  EndTime?: string;
  Duration?: number | string;
  /** Contains "<br>" for line breaks. */
  Comments?: string;
  SessionFee?: Amount;
  PayByDate?: string;
  PaymentOption?: number | string;
  /** False if the club doesn't accept childcare vouchers. */
  AllowChildCare?: boolean;
  IsAllMembertoEditAmendsFees?: boolean;
  IsActive?: boolean;
}

export function schoolSessionsPath(parentClubKey: string): string {
  return `SchoolSession/${parentClubKey}`;
}

export function schoolSessionPath({ ParentClubKey, $key }: Omit<SchoolSessionKeys, 'CoachKey'>) {
  return `${schoolSessionsPath(ParentClubKey)}/${$key}`;
}

/** Like places in sessions at venues, these have three copies. */
export function schoolCopyPaths(
  session: SchoolSessionKeys,
  owner: PlaceOwnerKeys,
): Required<PlaceCopyPaths> {
  const { ParentClubKey, CoachKey, $key } = session;
  const place = `SchoolSession/${$key}`;
  return {
    session: `${schoolSessionPath(session)}/Member/${owner.memberKey}`,
    coach: `Coach/Type2/${ParentClubKey}/${CoachKey}/${place}/Member/${owner.memberKey}`,
    member: `${placeOwnerPath(owner)}/${place}`,
  };
}

/** Finds the copies of a place on the home screen. */
export function schoolPlacePaths(place: BookedPlace, member: PersonKeys): Required<PlaceCopyPaths> {
  return schoolCopyPaths(place, placeOwnerKeys(place, member));
}
