import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { Session } from '../session-record.ts';
import { isBooked, paidDateStatus, placesLeft } from './date-bookings.ts';
import type { SessionDate } from './weekly-session.ts';

/** A date with its key. Its day is written as bookings have it: "05-Mar-2027". */
export interface KeyedDate extends SessionDate {
  readonly Key: string;
}

/** Why a date can't be booked. */
export type UnavailableReason = 'cancelled' | 'booked' | 'over' | 'full';

/** A date as somebody can choose it. */
export interface OfferedDate extends KeyedDate {
  /** No value where the club sets no limit. */
  readonly placesLeft?: number;
  readonly unavailableReason?: UnavailableReason;
  readonly isOver: boolean;
  readonly isPaid: boolean;
}

/** All dates of a weekly session, in the club's order. */
export function sessionDates({ Sessions = {} }: Pick<Session, 'Sessions'>): KeyedDate[] {
  // The database gives records under small numbers as a list; those name their keys themselves.
  const isList = Array.isArray(Sessions);
  return Object.entries(Sessions as Record<string, SessionDate & { Key?: string }>)
    .filter(([, date]) => typeof date === 'object' && date !== null)
    .map(([key, date]) => ({
      ...date,
      Key: (isList && date.Key) || key,
      SessionDate: dateText(date.SessionDate, 'DD-MMM-YYYY') ?? date.SessionDate,
    }));
}

/** The dates for a person, of whom an empty key says that nobody is chosen yet. */
export function offeredDates(session: Session, memberKey: string, now: Date): OfferedDate[] {
  const place = session.Member?.[memberKey];
  return sessionDates(session).map((date) => {
    const offered = {
      ...date,
      placesLeft: placesLeft(session, date.Key),
      isOver: isOver(date, now),
      isPaid: paidDateStatus(place, date.Key) !== undefined,
    };
    return { ...offered, unavailableReason: reasonUnavailable(offered, isBooked(place, date.Key)) };
  });
}

/** Whatever the club lets show of the dates to come, and on request those that are over. */
export function shownDates(
  dates: readonly OfferedDate[],
  { AdvanceVisibleSes }: Pick<Session, 'AdvanceVisibleSes'>,
  withOver: boolean,
): OfferedDate[] {
  const most = AdvanceVisibleSes === 'All' ? Infinity : Number.parseInt(`${AdvanceVisibleSes}`);
  let toCome = 0;
  return dates.filter(({ isOver }) => (isOver ? withOver : ++toCome <= most));
}

/** Whether the club wants to approve of a person first: of everybody without a booked date. */
export function needsApproval(session: Session, memberKey: string): boolean {
  const place = session.Member?.[memberKey];
  return (
    session.isApproveFirstBook === true &&
    !sessionDates(session).some(({ Key }) => isBooked(place, Key))
  );
}

function reasonUnavailable(
  { IsPresent, isOver, placesLeft }: Omit<OfferedDate, 'unavailableReason'>,
  isBooked: boolean,
): UnavailableReason | undefined {
  if (IsPresent === false) return 'cancelled';
  if (isBooked) return 'booked';
  if (isOver) return 'over';
  return placesLeft !== undefined && placesLeft <= 0 ? 'full' : undefined;
}

function isOver(
  { SessionDate, EndTime }: Pick<SessionDate, 'SessionDate' | 'EndTime'>,
  now: Date,
): boolean {
  return new Date(`${calendarDay(SessionDate)}T${EndTime}`) < now;
}
