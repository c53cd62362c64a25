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

/** Whether members can still join. On its last day they can. */
export function isOpen({ IsActive, EndDate }: SchoolSession, today: CalendarDay): boolean {
  return Boolean(IsActive) && daysBetween(today, EndDate) >= 0;
}

/** For the member who comes after the last place has gone. */
export const SCHOOL_SESSION_FULL = 'The session is full. Please contact your coach/instructor';

/** Why no place can be booked in a session as it stands now, for the member to read. */
export function schoolClosedReason(
  session: SchoolSession | null,
  today: CalendarDay,
): string | undefined {
  if (!session || !isOpen(session, today)) return NOT_OFFERED;
  return placesLeft(session) <= 0 ? SCHOOL_SESSION_FULL : undefined;
}

/** Below zero where the club has given away more than there are. */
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
    ...(Member && { Member: places.map(([Key, place]) => ({ ...place, Key })) }),
    placesForBooking: placesLeft(record),
    ...groupNames(session),
  };
}

/** How many places are left; empty where the club has named no number. */
export function placesText({ placesForBooking }: OfferedSchoolSession): string {
  return Number.isNaN(placesForBooking) ? '' : `${placesForBooking}`;
}

/** Where a session has several activities or categories, which is rare, the last one counts. */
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
