import type { Enrollee } from '../../../src/club/enrolment/joining/enrollee.ts';
import type { WeeklyEntry } from '../../../src/club/enrolment/enrolment-record.ts';
import { dayAt, dayText, namedDay } from '../days.ts';
import { settled, type Payment } from '../payments.ts';
import { listOf, together, type DemoRecords, type Stored } from '../records.ts';
import type { DemoSession, SessionDate } from './course.ts';
import { sessionPayment } from './paid-place.ts';
import { copies } from './places.ts';

/**
 * A place in a weekly session: the last date and the next one are paid, the one after that is due,
 * and so is the one that the club has cancelled since.
 */
export function weeklyPlace(
  session: DemoSession,
  person: Enrollee,
  payments: readonly [last: Payment, next: Payment],
  today: Date,
): DemoRecords {
  const dates = Object.entries(session.record['Sessions'] as Record<string, SessionDate>);
  const isOver = ([, { SessionDate }]: [string, SessionDate]) => SessionDate < dayText(today);
  const [next, second] = dates.filter((date) => !isOver(date) && date[1].IsPresent);
  const [cancelledKey, cancelled] = dates.find(([, { IsPresent }]) => !IsPresent)!;
  const bookings: readonly (readonly [string, SessionDate, Payment?])[] = [
    [...dates.findLast(isOver)!, payments[0]],
    [...next!, payments[1]],
    second!,
    [cancelledKey, cancelled],
  ];

  const fee = person.IsEnable ? cancelled.AmountForMember : cancelled.AmountForNonMember;
  const booked = {
    AmountDue: fee,
    AmountToShow: fee,
    TotalFeesAmount: fee,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    WeeklySession: Object.fromEntries(
      bookings.map(([key, date, payment]) => [key, bookedDate(date, fee, today, payment)]),
    ),
  };
  const attendance = {
    WeeklySessionKey: cancelledKey,
    AttendanceOn: cancelled.SessionDate,
    AttendanceStatus: 'Canceled',
    CanceledReason: 'The courts are closed for a tournament',
  };
  return {
    ...copies(session, person, {
      place: { ...person, ...booked, IsActive: true },
      member: {
        ...memberCopy(session, person, fee),
        ...booked,
        Attendance: listOf('Attendance', [attendance]),
      },
    }),
    ...together(
      bookings.map(([, { SessionName }, payment]) =>
        payment ? sessionPayment(payment, session, person, { WeeklySessionName: SessionName }) : {},
      ),
    ),
  };
}

function bookedDate(date: SessionDate, fee: string, today: Date, payment?: Payment) {
  const { IsPresent: _, ...asOffered } = date;
  return {
    ...asOffered,
    SessionDate: namedDay(dayAt(date.SessionDate)),
    AmountDue: fee,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    TransactionNo: '',
    TransactionDate: '',
    ...(payment && settled(payment)),
    IsPaid: String(payment !== undefined),
    UpdatedDate: today.getTime(),
  } satisfies Stored<WeeklyEntry>;
}

function memberCopy({ key, record }: DemoSession, person: Enrollee, fee: string) {
  return {
    sessionkey: key,
    key: person.Key,
    FirstName: person.FirstName,
    LastName: person.LastName,
    ParentClubKey: record.ParentClubKey,
    ClubKey: record.ClubKey,
    CoachKey: record.CoachKey,
    CoachName: record.CoachName,
    ActivityKey: record.ActivityKey,
    ActivityCategoryKey: record.ActivityCategoryKey,
    ActivitySubCategoryKey: record.ActivitySubCategoryKey,
    Activity: record.Activity,
    SessionName: record.SessionName,
    SessionType: record.SessionType,
    Description: record['Description'],
    StartDate: record.StartDate,
    EndDate: record.EndDate,
    StartTime: record.StartTime,
    Duration: record.Duration,
    Days: record.Days,
    PayByDate: record.PayByDate,
    PaymentOption: record.PaymentOption,
    NoOfSessions: record['NoOfSessions'],
    SessionFee: fee,
    IsActive: true,
  };
}
