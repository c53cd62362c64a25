import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { NOT_OFFERED } from '../place/place-snapshot.ts';
import { isOffered } from './catalogue.ts';
import type { Session } from './session-record.ts';

/** A session without a `GroupSize` counts as full. */
export function isFull({ Member, GroupSize }: Pick<Session, 'Member' | 'GroupSize'>): boolean {
  const taken = Object.values(Member ?? {}).filter(({ IsActive }) => IsActive === true).length;
  return taken >= (Number(GroupSize) || 0);
}

/** Why the session can't be booked, as a text for the member. Undefined if it can be. */
export function closedReason(session: Session | null, today: CalendarDay): string | undefined {
  if (!session || !isOffered(session, today)) return NOT_OFFERED;
  return isFull(session) ? 'The group is full. Please contact your coach/instructor' : undefined;
}
