import {
  type Dues,
  type EnrolmentCopy,
  type HolderKeys,
  holderPath,
} from '../enrolment/enrolment-record.ts';
import type { Amount } from '../money/money.ts';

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
export interface SchoolPlaceKeys extends HolderKeys {
  readonly CoachKey: string;
  readonly schoolSessionKey: string;
}

export function schoolPlacePath(copy: EnrolmentCopy, keys: SchoolPlaceKeys): string {
  const { ParentClubKey, CoachKey, schoolSessionKey, memberKey } = keys;
  const session = `SchoolSession/${schoolSessionKey}`;
  switch (copy) {
    case 'session':
      return `SchoolSession/${ParentClubKey}/${schoolSessionKey}/Member/${memberKey}`;
    case 'coach':
      return `Coach/Type2/${ParentClubKey}/${CoachKey}/${session}/Member/${memberKey}`;
    case 'member':
      return `${holderPath(keys)}/${session}`;
  }
}
