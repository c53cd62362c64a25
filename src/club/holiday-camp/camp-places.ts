import { type CalendarDay, dateParts, daysBetween } from '../../services/calendar/calendar-day.ts';
import { type FamilyPerson, type PlaceOwner, placesOf } from '../place/family-places.ts';
import { type PlaceHolder, placeHolder } from '../place/place-holder.ts';
import type { SignedInPerson } from '../member/signed-in-member.ts';
import type { CampSession, MemberHolidayCamp } from './member-camp.ts';

/** A place as the home screen lists it and the pages behind it take it. */
export interface CampPlace extends Omit<MemberHolidayCamp, 'Session'>, PlaceOwner, PlaceHolder {
  readonly IsHolidayCampMember: boolean;
  readonly Session: readonly (CampSession & { readonly Key: string })[];
  /** Whether any of its sessions is still booked. */
  readonly IsShow: boolean;
  readonly StartDateDay?: number;
  /** "Feb" */
  readonly StartDateMonth: string;
}

/**
 * The family's places in holiday camps whose payment has begun; the others wait in the basket. On
 * its last day a place isn't listed any more.
 */
export function campPlaces(
  family: readonly FamilyPerson[],
  member: SignedInPerson,
  today: CalendarDay,
): CampPlace[] {
  return placesOf<MemberHolidayCamp>(family, 'HolidayCamp')
    .filter(
      ({ key, IsActive, EndDate, AmountPayStatus, Transaction, TransactionNo }) =>
        IsActive === true &&
        daysBetween(today, EndDate ?? '') > 0 &&
        Boolean(Transaction ?? TransactionNo) &&
        // The member's own place without a state isn't listed; a child's is.
        (key !== member.memberKey || AmountPayStatus !== ''),
    )
    .map((place) => {
      const Session = Object.entries(place.Session ?? {}).map(([Key, session]) => ({
        ...session,
        Key,
      }));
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
    });
}
