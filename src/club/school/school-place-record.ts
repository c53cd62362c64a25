import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { Dues } from '../payment/dues/dues.ts';
import { type BookedPlace, placeOwnerKeys } from '../place/booked-place.ts';
import { type PlaceCopyPaths, type PlaceOwnerKeys, placeOwnerPath } from '../place/place-copies.ts';

/** What tells a session in a school from all others. */
interface SchoolSessionKeys {
  readonly ParentClubKey: string;
  readonly CoachKey: string;
  readonly $key: string;
}

/** A place as the session and its coach hold it, with whom it belongs to. */
export interface SchoolSessionMember extends Dues {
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
  /** Whether the person's own record lies among the school members. */
  readonly IsSchoolMember: boolean;
}

/** A person's own copy of their place in a session that the club runs in a school. */
export interface MemberSchoolSession extends Dues {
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
  /** Line breaks stand as "<br>". */
  Comments?: string;
  SessionFee?: Amount;
  PayByDate?: string;
  PaymentOption?: number | string;
  /** False where the club takes no childcare vouchers. */
  AllowChildCare?: boolean;
  IsAllMembertoEditAmendsFees?: boolean;
  IsActive?: boolean;
}

export function schoolSessionPath({ ParentClubKey, $key }: Omit<SchoolSessionKeys, 'CoachKey'>) {
  return `SchoolSession/${ParentClubKey}/${$key}`;
}

/** Like a place in a session of a venue, this one stands three times. */
export function schoolCopyPaths(
  session: SchoolSessionKeys,
  holder: PlaceOwnerKeys,
): Required<PlaceCopyPaths> {
  const { ParentClubKey, CoachKey, $key } = session;
  const place = `SchoolSession/${$key}`;
  return {
    session: `${schoolSessionPath(session)}/Member/${holder.memberKey}`,
    coach: `Coach/Type2/${ParentClubKey}/${CoachKey}/${place}/Member/${holder.memberKey}`,
    member: `${placeOwnerPath(holder)}/${place}`,
  };
}

/** The same for a place that the home screen lists. */
export function schoolPlacePaths(place: BookedPlace, member: PersonKeys): Required<PlaceCopyPaths> {
  return schoolCopyPaths(place, placeOwnerKeys(place, member));
}
