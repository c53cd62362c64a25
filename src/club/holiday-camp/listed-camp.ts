import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { Venue } from '../venue/venue.ts';
import { campDates, type HolidayCamp, readCamp } from './camp-record.ts';

/**
 * A camp for the list and the pages that it opens. Some of these fields are copied to each place.
 */
export interface ListedCamp extends WithKey<HolidayCamp> {
  readonly ClubName: string;
  /** Includes inactive sessions. Undefined if the camp has no sessions. */
  readonly NoOfSessions?: number;
  /** "Football,Tennis" */
  readonly Activities?: string;
  /** "5-Aug-2019 To 9-Aug-2019" */
  readonly CampDateMonth?: string;
  /** Start of the first session. */
  readonly StartTime?: string;
  /** "8:00" */
  readonly DurationPerDay?: string;
  readonly ImageUrl: string;
}

/** The visible camps that haven't ended, sorted by start date. */
export function listedCamps(
  camps: readonly WithKey<HolidayCamp>[],
  venues: readonly WithKey<Venue>[],
  today: CalendarDay,
  defaultPicture: string,
): ListedCamp[] {
  return safeFlatMap([...camps].sort(byStart), (camp) => {
    const venue = venues.find(({ $key }) => $key === camp.ClubKey);
    const isOver = daysBetween(camp.EndDate ?? '', today) > 0;
    return venue && camp.IsEnable !== false && !isOver
      ? listedCamp(camp, venue, defaultPicture)
      : [];
  });
}

/**
 * Compares the dates as plain strings. `localeCompare` would first make a slow phone load the rules
 * of a language.
 */
function byStart(one: HolidayCamp, other: HolidayCamp): number {
  const [first, second] = [asText(one.StartDate), asText(other.StartDate)];
  return first > second ? 1 : first < second ? -1 : 0;
}

export function listedCamp(
  record: WithKey<HolidayCamp>,
  { ClubName }: Pick<Venue, 'ClubName'>,
  defaultPicture: string,
): ListedCamp {
  const camp = readCamp(record);
  const hasKnownType = ['501', '502'].includes(String(camp.CampType));
  const sessions = camp.Session && Object.values(camp.Session);
  return {
    ...camp,
    ClubName,
    NoOfSessions: sessions?.length,
    Activities:
      camp.Activity &&
      Object.values(camp.Activity)
        .map(({ ActivityName }) => ActivityName)
        .join(),
    CampDateMonth: hasKnownType ? campDates(camp) : undefined,
    StartTime: hasKnownType ? sessions?.[0]?.StartTime : undefined,
    DurationPerDay: camp.DurationPerDay === undefined ? undefined : hoursText(camp.DurationPerDay),
    ImageUrl: camp.ImageUrl || defaultPicture,
  };
}

/** "8:00" for 8 and "3:30" for "03:30" */
function hoursText(duration: string | number): string {
  const [hours = '', minutes = '00'] = `${duration}`.split(':');
  return `${parseInt(hours) || 0}:${minutes}`;
}

/** Returns all camps if the text is empty. */
export function searchCamps(searched: string, camps: readonly ListedCamp[]): readonly ListedCamp[] {
  if (!searched.trim()) return camps;
  const inAnyCase = searched.toLowerCase();
  return camps.filter(
    (camp) =>
      [camp.VenueName, camp.CampName, camp.CampDateMonth, camp.Activities].some((field) =>
        asText(field).toLowerCase().includes(inAnyCase),
      ) ||
      [camp.NoOfSessions, camp.StartTime, camp.DurationPerDay].some((field) =>
        asText(field).includes(searched),
      ),
  );
}
