import { isPaidOrPending, type PayStatus } from '../../payment/dues/dues.ts';
import type { PlaceInSession, Session } from '../session-record.ts';

/** Whether the holder of a place, if it is one, takes part on a date. */
export function isBooked(place: PlaceInSession | undefined, dateKey: string): boolean {
  return place?.IsActive === true && place.WeeklySession?.[dateKey]?.IsActive === true;
}

/** How a date stands that was paid, though the club may have taken it away; no value for any other. */
export function paidDateStatus(
  place: PlaceInSession | undefined,
  dateKey: string,
): PayStatus | undefined {
  const date = place?.WeeklySession?.[dateKey];
  return date && isPaidOrPending(date) ? date.AmountPayStatus : undefined;
}

/** How many places a date still has. No value where the club sets no limit. */
export function placesLeft(
  session: Pick<Session, 'Member' | 'ApplyCapacityRestriction' | 'Capacity'>,
  dateKey: string,
): number | undefined {
  const { ApplyCapacityRestriction, Capacity, Member = {} } = session;
  if (ApplyCapacityRestriction !== true || Capacity === undefined) return undefined;
  const taken = Object.values(Member).filter((place) => isBooked(place, dateKey));
  return Number(Capacity) - taken.length;
}
