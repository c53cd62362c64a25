import { weeksSpanned } from '../../services/common/calendar-day.ts';
import type { PlaceOwner } from '../member/family-places.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { SchoolPlaceKeys } from '../school/school-place-record.ts';
import type { EnrolmentKeys, MemberSession } from './enrolment-record.ts';

/** What the pages about one place know of it, be it in a session of a venue or of a school. */
export interface BookedPlace
  extends
    PlaceOwner,
    Pick<
      MemberSession,
      | 'ParentClubKey'
      | 'ClubKey'
      | 'CoachKey'
      | 'CoachName'
      | 'ActivityKey'
      | 'ActivityCategoryKey'
      | 'ActivitySubCategoryKey'
      | 'SessionName'
      | 'SessionType'
      | 'StartDate'
      | 'EndDate'
      | 'NoOfWeeks'
      | 'Days'
      | 'StartTime'
      | 'Comments'
      | 'SessionFee'
      | 'AmountDue'
      | 'AmountPayStatus'
      | 'FullInstallmentAmount'
      | 'PaymentOption'
      | 'IsAllMembertoEditAmendsFees'
    > {
  readonly Duration?: number | string;
  /** No value where the club no longer plays. */
  readonly ClubName?: string;
  /** The person's name. */
  readonly UserName: string;
}

export function enrolmentKeys(place: BookedPlace, member: PersonKeys): EnrolmentKeys {
  const { ClubKey, SessionType, $key } = place;
  return { ...sharedKeys(place, member), ClubKey, SessionType, sessionKey: $key };
}

export function schoolPlaceKeys(place: BookedPlace, member: PersonKeys): SchoolPlaceKeys {
  return { ...sharedKeys(place, member), schoolSessionKey: place.$key };
}

/** Whoever has the place, their records lie beside those of the signed-in member. */
function sharedKeys({ ParentClubKey, CoachKey, MemberKey }: BookedPlace, member: PersonKeys) {
  return {
    ParentClubKey,
    CoachKey,
    memberKey: MemberKey,
    memberClubKey: member.clubKey,
    memberKind: member.kind,
  };
}

/** "12 weeks" */
export function weeksText({ NoOfWeeks, StartDate, EndDate }: BookedPlace): string {
  return `${NoOfWeeks ?? weeksSpanned(StartDate, EndDate)} weeks`;
}
