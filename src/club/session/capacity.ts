import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { NOT_OFFERED } from '../place/place-snapshot.ts';
import { isOffered } from './catalogue.ts';
import type { Session } from './session-record.ts';

/** Whether no place is left. A session without a number of places never has one. */
export function isFull({ Member, GroupSize }: Pick<Session, 'Member' | 'GroupSize'>): boolean {
  const taken = Object.values(Member ?? {}).filter(({ IsActive }) => IsActive === true).length;
  return taken >= (Number(GroupSize) || 0);
}

/** Why nobody can take a place, for the member to read. */
export function closedReason(session: Session | null, today: CalendarDay): string | undefined {
  if (!session || !isOffered(session, today)) return NOT_OFFERED;
  return isFull(session) ? 'The group is full. Please contact your coach/instructor' : undefined;
}
