import { calendarDay } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { decimal } from '../money/money.ts';
import type { CampSession, HolidayCamp } from './camp-record.ts';
import type { CampMember } from './member-camp.ts';

/** A session with its key in the camp. */
export interface KeyedCampSession extends CampSession {
  readonly Key: string;
}

/** Anything with sessions: a camp, or a place in it, which the home screen hands on with a list. */
interface WithSessions<Session> {
  readonly Session?:
    Readonly<Record<string, Session>> | readonly (Session & { readonly Key: string })[];
}

/** All sessions of a camp, or those that a place has in it, also of the past. */
export function campSessions<Session extends { readonly IsActive?: boolean }>(
  campOrPlace: WithSessions<Session>,
): (Session & { readonly Key: string })[] {
  return Object.entries(asRecords<Session>(campOrPlace.Session))
    .filter(([, { IsActive }]) => IsActive === true)
    .map(([Key, session]) => ({ Key, ...session }));
}

/** The sessions by their days, each day in the place of its first session. */
export function byDay<Session extends Pick<CampSession, 'SessionDate'>>(
  sessions: readonly Session[],
): Session[][] {
  const dayOf = ({ SessionDate }: Session) => calendarDay(SessionDate) ?? SessionDate;
  const days = new Set(sessions.map(dayOf));
  return [...days].map((day) => sessions.filter((session) => dayOf(session) === day));
}

/** A session can be booked until its end. */
export function hasNotEnded({ SessionDate, EndTime }: CampSession, now: Date): boolean {
  const [year = NaN, month = NaN, day] = (calendarDay(SessionDate) ?? '').split('-').map(Number);
  const [hours = 23, minutes = 59] = /(\d+):(\d+)/.exec(`${EndTime}`)?.slice(1).map(Number) ?? [];
  const end = new Date(year, month - 1, day, hours, minutes).getTime();
  return end >= Math.floor(now.getTime() / 1000) * 1000;
}

/** How many people a session still takes; no value where the camp sets no limit. */
export function placesLeft(camp: HolidayCamp, sessionKey: string): number | undefined {
  const places = decimal(camp.SquadSize)?.toNumber();
  if (camp.IsrestrictedSquadSize !== true || places === undefined) return undefined;
  const members = Object.values(asRecords<CampMember>(camp.Member));
  return places - members.filter((member) => holdsSession(member, sessionKey)).length;
}

/** Whether somebody has booked the session, paid or not. */
export function holdsSession(place: CampMember | null | undefined, sessionKey: string): boolean {
  return place?.IsActive === true && place.Session?.[sessionKey]?.IsActive === true;
}
