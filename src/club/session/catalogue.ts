import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { sortedByFirstDay } from '../../services/lists/sorting.ts';
import { type CoachSummary, defaultCoachPicture } from '../coach/coach-record.ts';
import type { Activity, ActivityCoach } from '../venue/activity-record.ts';
import type { Venue } from '../venue/venue.ts';
import type { ListedSession } from './listed-session.ts';
import { paymentKind, type Session } from './session-record.ts';
import { daysText } from './session-texts.ts';

/** One coach's sessions at a venue. `Group` is their session type. */
export interface CoachSessions {
  Group?: Record<string, Session>;
}

/** An activity of one or more venues, with the coaches of all of them. */
interface ActivityOffer {
  readonly key: string;
  readonly name: string;
  readonly picture?: string;
  readonly coaches: readonly ActivityCoach[];
}

export interface Catalogue {
  readonly venues: readonly WithKey<Venue>[];
  /** Only active coaches. */
  readonly coaches: readonly WithKey<CoachSummary>[];
  readonly sessions: readonly WithKey<CoachSessions>[];
}

/** The member's filters. An empty `clubKey` or `coachKey` means all of them. */
interface CatalogueChoice {
  readonly clubKey: string;
  readonly activityKey: string;
  readonly coachKey: string;
  /** Only the sessions of these coaches are listed. */
  readonly coaches: readonly ActivityCoach[];
}

export function activityOffers(activities: readonly WithKey<Activity>[]): ActivityOffer[] {
  const offers = new Map<string, ActivityOffer>();
  for (const { $key, ActivityName, ActivityImageURL, Coach } of activities) {
    const offer = offers.get($key) ?? {
      key: $key,
      name: ActivityName,
      picture: ActivityImageURL,
      coaches: [],
    };
    const known = new Set(offer.coaches.map(({ CoachKey }) => CoachKey));
    const coaches = Object.values(asRecords<ActivityCoach>(Coach));
    const others = coaches.filter(({ CoachKey }) => !known.has(CoachKey));
    offers.set($key, { ...offer, coaches: [...offer.coaches, ...others] });
  }
  return [...offers.values()];
}

/** Whether members can see the session. They still can on its last day. */
export function isOffered(
  { IsActive, IsEnable, GroupStatus, EndDate }: Partial<Session>,
  today: CalendarDay,
): boolean {
  return (
    IsActive === true &&
    (IsEnable ?? true) === true &&
    ['1', 'public'].includes(`${GroupStatus ?? 1}`) &&
    (EndDate ?? '') >= today
  );
}

/** The chosen sessions, sorted by weekday from Monday. Those without a weekday are left out. */
export function listedSessions(
  { venues, coaches, sessions }: Catalogue,
  choice: CatalogueChoice,
  today: CalendarDay,
): ListedSession[] {
  const venueNames = new Map(venues.map(({ $key, ClubName }) => [$key, ClubName]));
  const coachRecords = new Map(coaches.map((coach) => [coach.$key, coach]));
  const shownCoaches = new Set(choice.coaches.map(({ CoachKey }) => CoachKey));
  const isChosen = ({ ClubKey, ActivityKey, CoachKey }: Session) =>
    ActivityKey === choice.activityKey &&
    venueNames.has(ClubKey) &&
    (!choice.clubKey || ClubKey === choice.clubKey) &&
    shownCoaches.has(CoachKey) &&
    (!choice.coachKey || CoachKey === choice.coachKey);

  const all = sessions.flatMap(({ Group }) => Object.entries(asRecords<Session>(Group)));
  const listed = safeFlatMap(all, ([Key, session]): ListedSession | [] => {
    if (!isChosen(session) || !isOffered(session, today)) return [];
    // There can be a thousand sessions. A spread is slower, because the build makes it a loop.
    return Object.assign({}, session, {
      Key,
      Days: asText(session.Days),
      ClubName: venueNames.get(session.ClubKey) ?? '',
      ...coachNames(coachRecords.get(session.CoachKey)),
      ...categoryNames(session),
      ...(paymentKind(session) === 'term' &&
        ({
          TermName: session.Term?.[session.TermKey ?? '']?.TermName,
        } satisfies Partial<ListedSession>)),
      MemberSessionListingText: session.MemberSessionListingText ?? 'Book',
    });
  });
  return sortedByFirstDay(listed);
}

/**
 * The sessions of all venues, sorted by weekday and then by venue. Until all venues have loaded,
 * rows that could still move are left out.
 */
export function sessionsInFinalOrder(
  venues: readonly (readonly ListedSession[] | null | undefined)[],
): ListedSession[] {
  const missing = venues.indexOf(undefined);
  const loaded = missing < 0 ? venues : venues.slice(0, missing);
  const sessions = sortedByFirstDay(loaded.flatMap((listed) => listed ?? []));
  return missing < 0 ? sessions : sessions.filter(({ Days }) => Days.startsWith('Mon'));
}

function coachNames(coach: CoachSummary | undefined) {
  return coach
    ? {
        CoachFirstName: coach.FirstName,
        CoachProfileUrl: coach.ProfileImageUrl || defaultCoachPicture,
      }
    : { CoachProfileUrl: '' };
}

/** A copy to pass to other pages. The fields that they parse have the right type. */
export function parsedSession(session: ListedSession): ListedSession {
  return parseRecord(structuredClone(session), {
    SessionName: asText,
    StartTime: asText,
    Comments: asText,
    Installment: asRecords,
    Member: asRecords,
  });
}

function categoryNames(session: Session) {
  const { ActivityKey, ActivityCategoryKey, ActivitySubCategoryKey } = session;
  const category = session.Activity?.[ActivityKey]?.ActivityCategory?.[ActivityCategoryKey];
  return {
    sessionActivityCategoryName: category?.ActivityCategoryName,
    ...(category?.IsExistActivitySubCategory === true &&
      ({
        SessionActivitySubcategoryName:
          category.ActivitySubCategory?.[ActivitySubCategoryKey]?.ActivitySubCategoryName,
      } satisfies Partial<ListedSession>)),
  };
}

/** The sessions whose row contains the text, ignoring case. All of them if it is blank. */
export function searchSessions(
  sessions: readonly ListedSession[],
  text: string,
): readonly ListedSession[] {
  if (!text.trim()) return sessions;
  const searched = text.toLowerCase();
  return sessions.filter((session) =>
    [
      session.SessionName,
      session.CoachFirstName,
      daysText(session),
      session.sessionActivityCategoryName,
      session.SessionActivitySubcategoryName,
      session.ClubName,
      session.StartTime,
      session.Duration,
    ].some((shown) => `${shown ?? ''}`.toLowerCase().includes(searched)),
  );
}
