import { isPaidOrPending, type PayStatus } from '../../payment/amounts/payment-fields.ts';
import type { PlaceInSession, Session } from '../session-record.ts';

export function isBooked(place: PlaceInSession | undefined, dateKey: string): boolean {
  return place?.IsActive === true && place.WeeklySession?.[dateKey]?.IsActive === true;
}

/**
 * The status of a date that has been paid, even if the member no longer has it. Undefined if it
 * hasn't been paid.
 */
export function paidDateStatus(
  place: PlaceInSession | undefined,
  dateKey: string,
): PayStatus | undefined {
  const date = place?.WeeklySession?.[dateKey];
  return date && isPaidOrPending(date) ? date.AmountPayStatus : undefined;
}

/** Undefined if the club sets no limit. */
export function placesLeft(
  session: Pick<Session, 'Member' | 'ApplyCapacityRestriction' | 'Capacity'>,
  dateKey: string,
): number | undefined {
  const { ApplyCapacityRestriction, Capacity, Member = {} } = session;
  if (ApplyCapacityRestriction !== true || Capacity === undefined) return undefined;
  const taken = Object.values(Member).filter((place) => isBooked(place, dateKey));
  return Number(Capacity) - taken.length;
}
