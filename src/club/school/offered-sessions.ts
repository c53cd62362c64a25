import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { NOT_OFFERED } from '../place/place-snapshot.ts';
import type { ActivityCategory } from '../venue/activity-record.ts';
import type {
  OfferedSchoolSession,
  PlaceInSchool,
  SchoolSession,
} from './school-session-record.ts';

/** Members can still join on the last day. */
export function isOpen({ IsActive, EndDate }: SchoolSession, today: CalendarDay): boolean {
  return Boolean(IsActive) && daysBetween(today, EndDate) >= 0;
}

export const SCHOOL_SESSION_FULL = 'The session is full. Please contact your coach/instructor';

/** Returns why nobody can book a place any more. The member sees this text. */
export function schoolClosedReason(
  session: SchoolSession | null,
  today: CalendarDay,
): string | undefined {
  if (!session || !isOpen(session, today)) return NOT_OFFERED;
  return placesLeft(session) <= 0 ? SCHOOL_SESSION_FULL : undefined;
}

/** Negative if the session is overbooked. */
function placesLeft({ GroupSize, Member }: SchoolSession): number {
  const places = Object.values(asRecords<PlaceInSchool>(Member));
  return Number(GroupSize) - places.filter(({ IsActive }) => IsActive === true).length;
}

export function offeredSchoolSession(record: WithKey<SchoolSession>): OfferedSchoolSession {
  const { Member, ...session } = record;
  const places = Object.entries(asRecords<PlaceInSchool>(Member));
  return {
    ...parseRecord(session, {
      SessionName: asText,
      Days: asText,
      StartTime: asText,
      Comments: asText,
    }),
    Member: Member && places.map(([Key, place]) => ({ ...place, Key })),
    placesForBooking: placesLeft(record),
    ...groupNames(session),
  };
}

/** Empty if the club hasn't set a group size. */
export function placesText({ placesForBooking }: OfferedSchoolSession): string {
  return Number.isNaN(placesForBooking) ? '' : `${placesForBooking}`;
}

/**
 * Sessions rarely have several activities or categories. The names then come from the last
 * activity: the category's from its first one, and the level's from its last one.
 */
function groupNames({ Activity }: Pick<SchoolSession, 'Activity'>) {
  const activity = Object.values(asRecords<{ ActivityCategory?: object }>(Activity)).at(-1);
  const categories = Object.values(asRecords<ActivityCategory>(activity?.ActivityCategory));
  const last = categories.at(-1);
  const [level] = Object.values(
    asRecords<{ ActivitySubCategoryName?: string }>(last?.ActivitySubCategory),
  );
  return {
    sessionActivityCategoryName: asText(categories[0]?.ActivityCategoryName),
    SessionActivitySubcategoryName:
      last?.IsExistActivitySubCategory === true ? asText(level?.ActivitySubCategoryName) : '',
  };
}
