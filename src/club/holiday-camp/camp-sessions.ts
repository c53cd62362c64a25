import { calendarDay } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { asMoney } from '../money/money.ts';
import type { CampSession, HolidayCamp } from './camp-record.ts';
import type { CampMember } from './member-camp.ts';

export interface KeyedCampSession extends CampSession {
  readonly Key: string;
}

/** A camp, or a place in one. Places from the home screen have a list of sessions. */
interface WithSessions<Session> {
  readonly Session?:
    Readonly<Record<string, Session>> | readonly (Session & { readonly Key: string })[];
}

/** The active sessions of a camp or a place, including past ones. */
export function campSessions<Session extends { readonly IsActive?: boolean }>(
  campOrPlace: WithSessions<Session>,
): (Session & { readonly Key: string })[] {
  return Object.entries(asRecords<Session>(campOrPlace.Session))
    .filter(([, { IsActive }]) => IsActive === true)
    .map(([Key, session]) => ({ Key, ...session }));
}

/** Groups sessions by day, in the order of each day's first session. */
export function byDay<Session extends Pick<CampSession, 'SessionDate'>>(
  sessions: readonly Session[],
): Session[][] {
  const dayOf = ({ SessionDate }: Session) => calendarDay(SessionDate) ?? SessionDate;
  const days = new Set(sessions.map(dayOf));
  return [...days].map((day) => sessions.filter((session) => dayOf(session) === day));
}

/** Sessions can be booked until they end. */
export function hasNotEnded({ SessionDate, EndTime }: CampSession, now: Date): boolean {
  const [year = NaN, month = NaN, day] = (calendarDay(SessionDate) ?? '').split('-').map(Number);
  const [hours = 23, minutes = 59] = /(\d+):(\d+)/.exec(`${EndTime}`)?.slice(1).map(Number) ?? [];
  const end = new Date(year, month - 1, day, hours, minutes).getTime();
  return end >= Math.floor(now.getTime() / 1000) * 1000;
}

/** Undefined if the camp has no limit. */
export function placesLeft(camp: HolidayCamp, sessionKey: string): number | undefined {
  const places = asMoney(camp.SquadSize)?.toNumber();
  if (camp.IsrestrictedSquadSize !== true || places === undefined) return undefined;
  const members = Object.values(asRecords<CampMember>(camp.Member));
  return places - members.filter((member) => includesSession(member, sessionKey)).length;
}

/** Whether the place includes the session, paid or not. */
export function includesSession(place: CampMember | null | undefined, sessionKey: string): boolean {
  return place?.IsActive === true && place.Session?.[sessionKey]?.IsActive === true;
}
