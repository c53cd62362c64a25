import { addDays, calendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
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

/** The days on which the session meets. Its last date is left out. */
export function meetingDays({
  Days,
  StartDate,
  EndDate,
  Attendance,
}: AttendedSession): MeetingDay[] {
  const weekdays = (Days ?? '').split(',');
  const entries = Object.values<AttendanceEntry>(Attendance ?? {});
  const length = Math.max(daysBetween(StartDate ?? '', EndDate ?? '') || 0, 0);
  return Array.from({ length }, (_, count) => addDays(StartDate!, count))
    .filter((date) => weekdays.includes(dateText(date, 'ddd')!))
    .map((date) => {
      const entry = entries.findLast(
        ({ AttendanceOn }) => calendarDay(AttendanceOn ?? '') === date,
      );
      return { on: dateText(date, 'D-MMM-YYYY')!, ...(entry ? recorded(entry) : pending) };
    });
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
