import { type CalendarDay, dateParts, daysBetween } from '../../services/calendar/calendar-day.ts';
import { records } from '../../services/cloud/read-record.ts';
import { rowsOf } from '../../services/lists/rows-of.ts';
import type { FamilyPerson, PlaceOwner } from '../place/family-places.ts';
import { placesOf } from '../place/places-of.ts';
import { type PlaceHolder, placeHolder } from '../place/place-holder.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { MemberCampSession, MemberHolidayCamp } from './member-camp.ts';

/** A place as the home screen lists it and the pages behind it take it. */
export interface CampPlace extends Omit<MemberHolidayCamp, 'Session'>, PlaceOwner, PlaceHolder {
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
 * The family's places in holiday camps whose payment has begun; the others wait in the basket. On
 * its last day a place isn't listed any more.
 */
export function campPlaces(
  family: readonly FamilyPerson[],
  member: SignedInPerson,
  today: CalendarDay,
): CampPlace[] {
  return rowsOf(placesOf<MemberHolidayCamp>(family, 'HolidayCamp'), (place) =>
    isListed(place, member, today) ? campPlace(place, member) : [],
  );
}

function isListed(place: OwnedCamp, member: SignedInPerson, today: CalendarDay): boolean {
  return (
    place.IsActive === true &&
    daysBetween(today, place.EndDate ?? '') > 0 &&
    Boolean(place.Transaction ?? place.TransactionNo) &&
    // The member's own place without a state isn't listed; a child's is.
    (place.key !== member.memberKey || place.AmountPayStatus !== '')
  );
}

function campPlace(place: OwnedCamp, member: SignedInPerson): CampPlace {
  const sessions = Object.entries(records<MemberCampSession>(place.Session));
  const Session = sessions.map(([Key, session]) => ({ ...session, Key }));
  const { day, monthName } = dateParts(place.StartDate ?? '');
  return {
    ...place,
    ...placeHolder(member, place),
    IsHolidayCampMember: member.kind === 'holiday-camp member',
    Session,
    IsShow: Session.some(({ IsActive }) => IsActive === true),
    StartDateDay: day || undefined,
    StartDateMonth: monthName,
  };
}
