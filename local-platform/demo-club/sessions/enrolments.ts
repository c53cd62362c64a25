/*
 * Enrols the demo families in the sessions and returns the records of all their places. People are
 * looked up in two forms, one for most sessions and one for weekly sessions with single dates, and
 * then handed to the function that fits the session's payment plan. Payments are dated back from
 * today. Small helpers at the end supply the dates and the coach's attendance records. The places
 * are merged by path at the end, so they must not share one.
 */
import type { AttendanceEntry } from '../../../src/club/enrolment/enrolment-record.ts';
import { sessionParticipants } from '../../../src/club/enrolment/joining/session-participant.ts';
import {
  participants,
  type WeeklyParticipant,
} from '../../../src/club/enrolment/weekly/weekly-participant.ts';
import type { DiscountEntry } from '../../../src/club/payment/amounts/discounts.ts';
import { calendarDay } from '../../../src/services/calendar/calendar-day.ts';
import { daysFrom, isoDate, parseIsoDate } from '../days.ts';
import { families } from '../families.ts';
import { type DemoFamily, familyMembers } from '../family-records.ts';
import { demoKeys } from '../keys.ts';
import type { DemoPayment } from '../payments.ts';
import { combineRecords, type DemoRecords, listOf, type Stored } from '../records.ts';
import { datesOf, type DemoSession } from './demo-session.ts';
import type { DemoPlacePayment } from './paid-place.ts';
import { installmentPlace, monthlyPlace, subscription, termPlace } from './places.ts';
import { demoSessions } from './sessions.ts';
import { datesAround, weeklyPlace } from './weekly-place.ts';

/**
 * Places in sessions. The main demo family has every kind, and every state: paid, pending and due.
 */
export function enrolments(today: Date): DemoRecords {
  // Built once, so that all places refer to the same session objects.
  const sessions = demoSessions(today);
  // Finds one person in the family's list. The key must belong to that family, as nothing checks
  // for a miss.
  const person = (family: DemoFamily, memberKey: string) =>
    sessionParticipants(familyMembers(family, today)).find(({ Key }) => Key === memberKey)!;
  const sam = person(families.hartley, demoKeys.sam);
  const mia = person(families.hartley, demoKeys.mia);
  const leo = person(families.hartley, demoKeys.leo);
  const anastasia = person(families.hartley, demoKeys.anastasia);
  const priya = person(families.nair, demoKeys.priya);
  const daniel = person(families.price, demoKeys.daniel);
  const helen = person(families.marsh, demoKeys.helen);
  // The form that weekly sessions need. The adult is given as the member, and the first
  // participant in the result is taken.
  const participant = (family: DemoFamily) =>
    participants(familyMembers(family, today), {
      ...memberOfClub,
      memberKey: family.adult.key,
    })[0]!;
  // A positive `daysAgo` lies in the past: 12 means twelve days before today. The extras can add a
  // discount or a charge.
  const paid = (
    number: number,
    by: DemoPlacePayment['by'],
    daysAgo: number,
    more: Pick<DemoPlacePayment, 'discount' | 'charge'> = {},
  ): DemoPlacePayment => ({ number, by, on: daysFrom(today, -daysAgo), ...more });

  // Each payment number from 1 to 15 is used once, though not in order, so take a new one for a
  // new payment. A place without a payment is left unpaid. In the breakfast session, the slice
  // gives the first family two dates and the second family one, so they share the next date.
  return combineRecords([
    cardioDates(
      sessions.cardio,
      participant(families.hartley),
      [
        { ...paid(1, 'Online', 12), amount: '8.50' },
        { ...paid(2, 'Online', 2), amount: '8.50' },
      ],
      today,
    ),
    monthlyPlace(sessions.badmintonClub, sam, 'Tue', subscription.none, [paid(12, 'Online', 50)]),
    termPlace(sessions.red, mia, undefined, attendance(sessions.red, today)),
    termPlace(sessions.juniorBadminton, mia, paid(3, 'Cash', 4)),
    termPlace(sessions.redLastTerm, mia, paid(4, 'Online', 63)),
    termPlace(sessions.red, leo),
    termPlace(sessions.orange, leo),
    termPlace(
      sessions.miniFootball,
      leo,
      paid(5, 'Online', 3, { discount: earlyPayment, charge: '0.57' }),
    ),
    monthlyPlace(sessions.squad, anastasia, 'Mon,Wed', subscription.running, [
      paid(6, 'Online', 57),
      paid(7, 'Online', 27),
    ]),
    installmentPlace(sessions.footballAcademy, anastasia, [paid(8, 'Online', 6)]),
    installmentPlace(sessions.footballAcademy, daniel, [
      paid(13, 'Online', 20),
      paid(14, 'Online', 13),
      paid(15, 'Online', 5),
    ]),

    // A past enrolment stays on the home screen until it is paid.
    termPlace(sessions.courseLastTerm, priya),
    monthlyPlace(sessions.badmintonClub, priya, 'Tue', subscription.none, []),
    monthlyPlace(sessions.badmintonClub, helen, 'Tue', subscription.cancelled, []),

    // With these two, the next date is full. The date after that has one place left.
    ...[families.price, families.marsh].map((family, index) =>
      weeklyPlace(
        sessions.breakfast,
        participant(family),
        datesAround(sessions.breakfast, today)
          .toCome.slice(0, 2 - index)
          .map((date) => ({ date })),
        today,
      ),
    ),

    // With these three, the session is full.
    termPlace(sessions.clinic, priya, paid(9, 'Online', 8)),
    termPlace(sessions.clinic, daniel, paid(10, 'Online', 8)),
    termPlace(sessions.clinic, helen, paid(11, 'BACS', 7)),
  ]);
}

/**
 * The last date and the next one are paid. The one after that is due, and so is a date that the
 * club has since cancelled.
 */
function cardioDates(
  session: DemoSession,
  person: WeeklyParticipant,
  payments: readonly [last: DemoPayment, next: DemoPayment],
  today: Date,
): DemoRecords {
  const { last, toCome, cancelled } = datesAround(session, today);
  // The session needs at least two more dates to come that aren't cancelled, or `second` would be
  // undefined.
  const [next, second] = toCome;
  // A booking without a payment is due. The spec expects this order: last, next, second,
  // cancelled.
  const bookings = [
    { date: last, payment: payments[0] },
    { date: next!, payment: payments[1] },
    { date: second! },
    { date: cancelled },
  ];
  // The key ties this entry to the cancelled date. Without it, the member's booking for that date
  // would look like any other that is due.
  const attendance = {
    WeeklySessionKey: cancelled.Key,
    AttendanceOn: calendarDay(cancelled.SessionDate)!,
    AttendanceStatus: 'Canceled',
    CanceledReason: 'The courts are closed for a tournament',
  };
  return weeklyPlace(session, person, bookings, today, listOf('Attendance', [attendance]));
}

const earlyPayment: DiscountEntry = {
  DiscountCode: '1000',
  DiscountName: 'Early payment',
  PercentageValue: '5',
  IsActive: true,
};

/**
 * What the adults of all families have in common. The member key is added for each family, and `as
 * const` keeps `kind` a literal type.
 */
const memberOfClub = {
  kind: 'member',
  parentClubKey: demoKeys.parentClub,
  clubKey: '',
} as const;

/** The coach's records: once present, once absent, and an upcoming date that is cancelled. */
function attendance({ record }: DemoSession, today: Date) {
  // Worked out again from the stored record, so the attendance falls on days when the session
  // really meets.
  const dates = datesOf({
    days: record.Days,
    dates: { from: parseIsoDate(record.StartDate), until: parseIsoDate(record.EndDate) },
  }).map(isoDate);
  // The first two meetings are marked as done without a look at today, so the session must have
  // had both of them already.
  const [first, second] = dates;
  // More than a week ahead: a date exactly 7 days from today doesn't count. The session must still
  // have a meeting after that.
  const upcoming = dates.find((date) => date > isoDate(daysFrom(today, 7)));
  return listOf('Attendance', [
    { AttendanceOn: first!, AttendanceStatus: 'Done', IsPresent: true },
    { AttendanceOn: second!, AttendanceStatus: 'Done', IsPresent: false },
    { AttendanceOn: upcoming!, AttendanceStatus: 'Canceled', CanceledReason: 'The coach is away' },
  ] satisfies Stored<AttendanceEntry>[]);
}
