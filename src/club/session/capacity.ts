import type { PlaceInSession, Session } from './session-record.ts';

/** Whether no place is left. A session without a number of places never has one. */
export function isFull({ Member, GroupSize }: Pick<Session, 'Member' | 'GroupSize'>): boolean {
  const taken = Object.values(Member ?? {}).filter(({ IsActive }) => IsActive === true).length;
  return taken >= (Number(GroupSize) || 0);
}

/** Whether the place keeps its holder from enrolling again, as a cancelled subscription doesn't. */
export function isHeld(place: PlaceInSession | undefined): boolean {
  return place?.IsActive === true && !(Number(place.IsSubScribed || 0) > 1);
}
