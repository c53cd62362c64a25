import { type DateChoice, totalOf } from '../../../src/club/enrolment/weekly/date-choice.ts';
import { type Participant, payerOf } from '../../../src/club/enrolment/weekly/participant.ts';
import {
  bookedDate,
  newDues,
  participantWithDues,
  sessionWithDues,
} from '../../../src/club/enrolment/weekly/weekly-place.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import { pricedDates } from '../../../src/club/session/weekly/date-prices.ts';
import { type OfferedDate, offeredDates } from '../../../src/club/session/weekly/session-dates.ts';
import type { Json } from '../../database/record-tree.ts';
import { daysFrom } from '../days.ts';
import { settled, type Payment } from '../payments.ts';
import { together, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';
import { sessionPayment } from './paid-place.ts';
import { copies } from './places.ts';

/** A booked date, due until a payment is given. */
export interface Booking {
  readonly date: OfferedDate;
  readonly payment?: Payment;
}

/** A place in a weekly session, as the app writes it when somebody books the dates. */
export function weeklyPlace(
  session: DemoSession,
  person: Participant,
  bookings: readonly Booking[],
  today: Date,
  attendance?: Json,
): DemoRecords {
  const listed = { ...session.record, Key: session.key } as ListedSession;
  const payments = new Map(bookings.map(({ date, payment }) => [date.Key, payment]));
  const dates = pricedDates(
    session.record,
    bookings.map(({ date }) => date),
    payerOf(person),
  );
  const choice: DateChoice = { session: listed, person, dates };
  const bookedAt = daysFrom(today, -14).getTime();
  const since = {
    ...newDues(totalOf(dates.filter(({ Key }) => !payments.get(Key)))),
    WeeklySession: Object.fromEntries(
      dates.map((date) => {
        const payment = payments.get(date.Key);
        const paid = payment && { ...settled(payment), IsPaid: 'true' };
        return [date.Key, { ...bookedDate(date, bookedAt), ...paid }];
      }),
    ),
  };
  return {
    ...copies(session, person, {
      place: { ...participantWithDues(choice), ...since },
      member: { ...sessionWithDues(choice, bookedAt), ...since, Attendance: attendance },
    }),
    ...together(
      bookings.map(({ date: { SessionName = '' }, payment }) =>
        payment ? sessionPayment(payment, session, person, { WeeklySessionName: SessionName }) : {},
      ),
    ),
  };
}

/** The dates of a weekly session around today: those that can be booked, and the others. */
export function datesAround({ record }: DemoSession, today: Date) {
  const dates = offeredDates(record, '', today);
  return {
    last: dates.findLast(({ hindrance }) => hindrance === 'over')!,
    cancelled: dates.find(({ hindrance }) => hindrance === 'cancelled')!,
    toCome: dates.filter(({ hindrance }) => !hindrance),
  };
}
