import {
  addDays,
  type CalendarDay,
  calendarDay,
  daysBetween,
} from '../../services/calendar/calendar-day.ts';
import { setDay } from '../../services/calendar/calendar-texts.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import type { AttendanceEntry, MemberSession } from './enrolment-record.ts';

/** A day on which the session meets, and what the club has recorded for it. */
interface MeetingDay {
  /** "5-Mar-2021" */
  readonly on: string;
  /** Undefined if the app doesn't know the recorded status. */
  readonly state?: 'pending' | 'present' | 'absent' | 'cancelled';
  /** Why it was cancelled. */
  readonly reason?: string;
}

/** The fields of a member's place that the attendance calendar needs. */
export interface AttendedSession extends Partial<
  Pick<MemberSession, 'SessionName' | 'Days' | 'StartDate' | 'EndDate'>
> {
  readonly Attendance?: Readonly<Record<string, AttendanceEntry>> | readonly AttendanceEntry[];
}

/** Whether the club has cancelled one date of a weekly place. */
export function isDateCancelled(
  place: Pick<AttendedSession, 'Attendance'> | undefined,
  dateKey: string,
): boolean {
  return Object.values(asRecords<AttendanceEntry>(place?.Attendance)).some(
    ({ WeeklySessionKey, AttendanceStatus }) =>
      WeeklySessionKey === dateKey && AttendanceStatus !== 'Done',
  );
}

/**
 * The first `count` days on which the session meets, without its last date. Never work out all of
 * them: for a session without an end, clubs enter a date such as 9999-12-31.
 */
export function meetingDays(session: AttendedSession, count: number): MeetingDay[] {
  const entries = Object.values<AttendanceEntry>(session.Attendance ?? {});
  return meetingDates(session, count).map((date) => {
    const entry = entries.findLast(({ AttendanceOn }) => calendarDay(AttendanceOn ?? '') === date);
    return { on: dateText(date, 'D-MMM-YYYY')!, ...(entry ? recorded(entry) : pending) };
  });
}

function meetingDates(
  { Days = '', StartDate = '', EndDate = '' }: AttendedSession,
  count: number,
): CalendarDay[] {
  const weekdays = Days.split(',').filter(setDay);
  const length = weekdays.length ? daysBetween(StartDate, EndDate) : 0;
  const dates: CalendarDay[] = [];
  for (let day = 0; day < length && dates.length < count; day++) {
    const date = addDays(StartDate, day);
    if (weekdays.includes(dateText(date, 'ddd')!)) dates.push(date);
  }
  return dates;
}

const pending = { state: 'pending' } as const;

function recorded(entry: AttendanceEntry): Pick<MeetingDay, 'state' | 'reason'> {
  switch (entry.AttendanceStatus) {
    case 'Done':
      return { state: entry.IsPresent === true ? 'present' : 'absent' };
    case 'Canceled':
      return { state: 'cancelled', reason: entry.CanceledReason };
    case 'Pending':
      return pending;
    default:
      return {};
  }
}
