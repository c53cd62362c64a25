import type { Listed } from '../../services/cloud/database-door.ts';
import { calendarDay } from '../../services/calendar/calendar-day.ts';
import { rowsOf } from '../../services/lists/rows-of.ts';
import type { FamilyPerson } from '../place/family-places.ts';
import { placesOf } from '../place/places-of.ts';
import type { Venue } from '../venue/venue.ts';
import { pendingState, withOnePayment } from './dues/payment-lists.ts';
import type { MemberSession } from './enrolment-record.ts';
import { atVenue, enrolmentRow, type EnrolmentRow } from './enrolment-rows.ts';

export interface RunningPlace extends EnrolmentRow {
  /** How its payment stands. */
  readonly state: ReturnType<typeof pendingState>;
}

/**
 * The family's places that go on, whatever is owed for them: the member's own, then each child's. A
 * last day begins at midnight in Greenwich, so that east of there a place still shows on it.
 */
export function runningPlaces(
  family: readonly FamilyPerson[],
  venues: readonly Listed<Venue>[],
  now: Date,
): RunningPlace[] {
  const midnight = new Date(now).setHours(0, 0, 0, 0);
  const today = calendarDay(midnight) ?? '';
  return rowsOf(placesOf<MemberSession>(family, 'Session'), (place) =>
    place.IsActive === true && midnight < Date.parse(place.EndDate)
      ? {
          ...atVenue(enrolmentRow(place, today), venues),
          state: pendingState(withOnePayment(place)),
        }
      : [],
  );
}
