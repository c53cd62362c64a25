import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { Dues } from '../payment/dues.ts';
import { type BookedPlace, holderOf } from '../place/booked-place.ts';
import { type CopyPaths, holderPath } from '../place/place-copies.ts';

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
  IsAllMembertoEditAmendsFees?: boolean;
  IsActive?: boolean;
}

/** Like a place in a session of a venue, this one stands three times. */
export function schoolPlacePaths(place: BookedPlace, member: PersonKeys): CopyPaths {
  const { ParentClubKey, CoachKey, MemberKey, $key } = place;
  return {
    session: `SchoolSession/${ParentClubKey}/${$key}/Member/${MemberKey}`,
    coach: `Coach/Type2/${ParentClubKey}/${CoachKey}/SchoolSession/${$key}/Member/${MemberKey}`,
    member: `${holderPath(holderOf(place, member))}/SchoolSession/${$key}`,
  };
}
