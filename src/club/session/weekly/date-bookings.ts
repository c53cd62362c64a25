import type { PlaceInSession, Session } from '../session-record.ts';

/** Whether the holder of a place, if it is one, takes part on a date. */
export function isBooked(place: PlaceInSession | undefined, dateKey: string): boolean {
  return place?.IsActive === true && place.WeeklySession?.[dateKey]?.IsActive === true;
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
