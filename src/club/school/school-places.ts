import type { Listed } from '../../services/cloud/database-door.ts';
import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { rowsOf } from '../../services/lists/rows-of.ts';
import type { FamilyPerson, PlaceOwner } from '../place/family-places.ts';
import { placesOf } from '../place/places-of.ts';
import { type PlaceHolder, placeHolder } from '../place/place-holder.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { Venue } from '../venue/venue.ts';
import type { MemberSchoolSession } from './school-place-record.ts';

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
  return rowsOf(placesOf<MemberSchoolSession>(family, 'SchoolSession'), (place) => {
    const isListed = place.IsActive === true && daysBetween(today, place.EndDate) > 0;
    if (!isListed) return [];
    const venue = venues.find(({ $key }) => $key === place.ClubKey);
    return { ...place, ...placeHolder(member, place), ClubName: venue?.ClubName };
  });
}
