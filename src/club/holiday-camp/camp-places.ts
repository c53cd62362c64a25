import { type CalendarDay, dateParts, daysBetween } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../place/family-places.ts';
import { type PlaceOwnerDetails, placeOwnerDetails } from '../place/place-owner-details.ts';
import { placesOf } from '../place/places-of.ts';
import type { MemberCampSession, MemberHolidayCamp } from './member-camp.ts';

/** A place for the home screen and the pages that it opens. */
export interface CampPlace
  extends Omit<MemberHolidayCamp, 'Session'>, PlaceOwner, PlaceOwnerDetails {
  readonly IsHolidayCampMember: boolean;
  readonly Session: readonly (MemberCampSession & { readonly Key: string })[];
  /** Whether any of its sessions is still booked. */
  readonly IsShow: boolean;
  readonly StartDateDay?: number;
  /** "Feb" */
  readonly StartDateMonth: string;
}

type OwnedCamp = MemberHolidayCamp & PlaceOwner;

/**
 * The family's places in holiday camps, as far as something was paid for them. All others are in
 * the basket. A place is listed until its last day is over.
 */
export function campPlaces(
  family: readonly FamilyMemberWithPlaces[],
  member: SignedInPerson,
  today: CalendarDay,
): CampPlace[] {
  return safeFlatMap(placesOf<MemberHolidayCamp>(family, 'HolidayCamp'), (place) =>
    isListed(place, member, today) ? campPlace(place, member) : [],
  );
}

function isListed(place: OwnedCamp, member: SignedInPerson, today: CalendarDay): boolean {
  return (
    place.IsActive === true &&
    daysBetween(today, place.EndDate ?? '') >= 0 &&
    Boolean(place.Transaction ?? place.TransactionNo) &&
    // If the payment status is empty, the member's own place is hidden. A child's place isn't.
    (place.key !== member.memberKey || place.AmountPayStatus !== '')
  );
}

function campPlace(place: OwnedCamp, member: SignedInPerson): CampPlace {
  const sessions = Object.entries(asRecords<MemberCampSession>(place.Session));
  const Session = sessions.map(([Key, session]) => ({ ...session, Key }));
  const { day, monthName } = dateParts(place.StartDate ?? '');
  return {
    ...place,
    ...placeOwnerDetails(member, place),
    IsHolidayCampMember: member.kind === 'holiday-camp member',
    Session,
    IsShow: Session.some(({ IsActive }) => IsActive === true),
    StartDateDay: day || undefined,
    StartDateMonth: monthName,
  };
}
