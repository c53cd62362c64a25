import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import { isOpen } from './offered-sessions.ts';
import type { SchoolSession } from './school-session-record.ts';
import type { School } from './school.ts';

export interface OpenSchool extends School {
  /** The sessions that members can still join. */
  readonly Sessions: readonly WithKey<SchoolSession>[];
}

/** The sessions that members can still join, by the school's key. */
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

/** Schools with more open sessions come first. Equal ones are sorted by name. */
export function sortedSchools(
  schools: readonly WithKey<School>[],
  open: OpenSessions,
): WithKey<School>[] {
  const count = ({ $key }: WithKey<School>) => open.get($key)?.length ?? 0;
  const named = schools.map((school) => ({ ...school, SchoolName: asText(school.SchoolName) }));
  return sortedByField(named, 'SchoolName').toSorted((one, other) => count(other) - count(one));
}
