/*
 * Turns the places of a family into rows for display, leaving out those that are inactive or over.
 * Each row gets its venue's name and a payment state.
 */
import { calendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { FamilyMemberWithPlaces } from '../place/family-places.ts';
import { placesOf } from '../place/places-of.ts';
import type { Venue } from '../venue/venue.ts';
import { pendingState, withCombinedPayment } from './checkout/payment-lists.ts';
import type { MemberSession } from './enrolment-record.ts';
import { enrolmentRow, type EnrolmentRow, withVenueName } from './enrolment-rows.ts';

export interface CurrentEnrolment extends EnrolmentRow {
  /** The state of its payment. */
  readonly state: ReturnType<typeof pendingState>;
}

/** The family's current places, paid or not: the member's own, then each child's. */
export function currentEnrolments(
  family: readonly FamilyMemberWithPlaces[],
  venues: readonly WithKey<Venue>[],
  now: Date,
): CurrentEnrolment[] {
  // Reckoned once, so that the filter and all rows go by the same day.
  const today = calendarDay(now.getTime()) ?? '';
  // The last day still counts: a place that ends today is 0 days away and stays, one that ended
  // yesterday is at -1 and goes. The state is taken from the stored place, not from the row made
  // of it.
  return safeFlatMap(placesOf<MemberSession>(family, 'Session'), (place) =>
    place.IsActive === true && daysBetween(today, place.EndDate ?? '') >= 0
      ? {
          ...withVenueName(enrolmentRow(place, today), venues),
          state: pendingState(withCombinedPayment(place)),
        }
      : [],
  );
}
