import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { Session } from '../session-record.ts';
import { isBooked, paidDateStatus, placesLeft } from './date-bookings.ts';
import type { SessionDate } from './weekly-session.ts';

/** A date with its key. `SessionDate` has the format of bookings: "05-Mar-2027". */
export interface KeyedDate extends SessionDate {
  readonly Key: string;
}

export type UnavailableReason = 'cancelled' | 'booked' | 'over' | 'full';

/** A date as the booking page shows it to one person. */
export interface OfferedDate extends KeyedDate {
  /** Undefined if the club sets no limit. */
  readonly placesLeft?: number;
  readonly unavailableReason?: UnavailableReason;
  readonly isOver: boolean;
  readonly isPaid: boolean;
}

/** All dates of a weekly session, in the club's order. */
export function sessionDates({ Sessions = {} }: Pick<Session, 'Sessions'>): KeyedDate[] {
  // The database returns records as a list if their keys are small numbers. Each has its own `Key`.
  const isList = Array.isArray(Sessions);
  return Object.entries(Sessions as Record<string, SessionDate & { Key?: string }>)
    .filter(([, date]) => typeof date === 'object' && date !== null)
    .map(([key, date]) => ({
      ...date,
      Key: (isList && date.Key) || key,
      SessionDate: dateText(date.SessionDate, 'DD-MMM-YYYY') ?? date.SessionDate,
    }));
}

/** `memberKey` is empty until a person is chosen. */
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

/** The coming dates, up to the club's limit. Past dates are included on request. */
export function shownDates(
  dates: readonly OfferedDate[],
  { AdvanceVisibleSes }: Pick<Session, 'AdvanceVisibleSes'>,
  withPast: boolean,
): OfferedDate[] {
  const limit = AdvanceVisibleSes === 'All' ? Infinity : Number.parseInt(`${AdvanceVisibleSes}`);
  let count = 0;
  return dates.filter(({ isOver }) => (isOver ? withPast : ++count <= limit));
}

/** Some clubs approve a person before their first booking. */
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
