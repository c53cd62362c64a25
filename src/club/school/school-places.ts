import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../place/family-places.ts';
import { type PlaceOwnerDetails, placeOwnerDetails } from '../place/place-owner-details.ts';
import { placesOf } from '../place/places-of.ts';
import type { Venue } from '../venue/venue.ts';
import type { MemberSchoolSession } from './school-place-record.ts';

/** A place for the home screen and the pages that it opens. */
export interface SchoolPlace extends MemberSchoolSession, PlaceOwner, PlaceOwnerDetails {
  /** Undefined if the club has removed the venue. */
  readonly ClubName?: string;
}

/** The family's places in school sessions. A place is listed until its last day is over. */
export function schoolPlaces(
  family: readonly FamilyMemberWithPlaces[],
  member: SignedInPerson,
  venues: readonly WithKey<Venue>[],
  today: CalendarDay,
): SchoolPlace[] {
  return safeFlatMap(placesOf<MemberSchoolSession>(family, 'SchoolSession'), (place) => {
    const isListed = place.IsActive === true && daysBetween(today, place.EndDate) >= 0;
    if (!isListed) return [];
    const venue = venues.find(({ $key }) => $key === place.ClubKey);
    return { ...place, ...placeOwnerDetails(member, place), ClubName: venue?.ClubName };
  });
}
