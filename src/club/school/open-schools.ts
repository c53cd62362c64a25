import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import { isOpen } from './offered-sessions.ts';
import type { SchoolSession } from './school-session-record.ts';
import type { School } from './school.ts';

/** A school as the list hands it on. */
export interface OpenSchool extends School {
  /** Those that members can still join. */
  readonly Sessions: readonly WithKey<SchoolSession>[];
}

/** What can be joined in each school, by its key. */
type OpenSessions = ReadonlyMap<string, readonly WithKey<SchoolSession>[]>;

export function openSessions(
  sessions: readonly WithKey<SchoolSession>[],
  today: CalendarDay,
): OpenSessions {
  const open = sessions.filter((session) => isOpen(session, today));
  const schools = new Set(open.map(({ SchoolKey }) => SchoolKey));
  return new Map(
    [...schools].map((school) => [school, open.filter(({ SchoolKey }) => SchoolKey === school)]),
  );
}

/** Those with most to join first, and equal ones by their names. */
export function sortedSchools(
  schools: readonly WithKey<School>[],
  open: OpenSessions,
): WithKey<School>[] {
  const count = ({ $key }: WithKey<School>) => open.get($key)?.length ?? 0;
  const named = schools.map((school) => ({ ...school, SchoolName: asText(school.SchoolName) }));
  return sortedByField(named, 'SchoolName').toSorted((one, other) => count(other) - count(one));
}
