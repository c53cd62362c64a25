import type { Listed } from '../../services/cloud/database-door.ts';
import { type CalendarDay, daysBetween } from '../../services/common/calendar-day.ts';
import type { Dues } from '../enrolment/enrolment-record.ts';
import { type FamilyPerson, type PlaceOwner, placesOf } from '../member/family-places.ts';
import { type PlaceHolder, placeHolder } from '../member/place-holder.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { Venue } from '../venue/venue.ts';

/** A person's own copy of their place in a session that the club runs in a school. */
export interface MemberSchoolSession extends Dues {
  ParentClubKey: string;
  ClubKey: string;
  SchoolName: string;
  SessionName: string;
  StartDate: string;
  EndDate: string;
  Days: string;
  StartTime: string;
  EndTime?: string;
  IsActive?: boolean;
}

/** A place as the home screen lists it and the pages behind it take it. */
export interface SchoolPlace extends MemberSchoolSession, PlaceOwner, PlaceHolder {
  /** No value where the club no longer plays. */
  readonly ClubName?: string;
}

/** The family's places in school sessions. On its last day a place isn't listed any more. */
export function schoolPlaces(
  family: readonly FamilyPerson[],
  member: SignedInPerson,
  venues: readonly Listed<Venue>[],
  today: CalendarDay,
): SchoolPlace[] {
  return placesOf<MemberSchoolSession>(family, 'SchoolSession')
    .filter(({ IsActive, EndDate }) => IsActive === true && daysBetween(today, EndDate) > 0)
    .map((place) => ({
      ...place,
      ...placeHolder(member, place),
      ClubName: venues.find(({ $key }) => $key === place.ClubKey)?.ClubName,
    }));
}
