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
import { requestAt } from '../../services/payments/session-request.ts';
import { settleRequest } from '../../services/payments/settle-request.ts';
import { paidItem } from '../../services/payments/note-payment.ts';
import { daysFrom, shortDay } from '../days.ts';
import { paymentKey, paymentRequest, type Payment } from '../payments.ts';
import { listOf, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';
import { afterPayments } from './paid-place.ts';
import { copies, keysOf } from './places.ts';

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
  const dates = pricedDates(
    session.record,
    bookings.map(({ date }) => date),
    payerOf(person),
  );
  const choice: DateChoice = { session: listed, person, dates };
  const bookedAt = daysFrom(today, -14).getTime();
  const since = {
    ...newDues(totalOf(dates)),
    WeeklySession: Object.fromEntries(dates.map((date) => [date.Key, bookedDate(date, bookedAt)])),
  };
  const due = copies(session, person, {
    place: { ...participantWithDues(choice), ...since },
    member: { ...sessionWithDues(choice, bookedAt), ...since, Attendance: attendance },
  });
  const payments = bookings.flatMap(({ date, payment }) => (payment ? [{ date, ...payment }] : []));
  return afterPayments(due, payments, (database, payment) => {
    const on = shortDay(payment.on);
    const item = {
      ...paidItem(database, keysOf(session, person), payment.amount),
      WeeklySessionKey: payment.date.Key,
      WeeklySessionName: payment.date.SessionName ?? '',
      PaymentDate: on,
    };
    const details = { PaymentOption: 102, SessionDetails: listOf('PaidItem', [item]) };
    const [[path, request] = []] = Object.entries(paymentRequest('Session', payment, details));
    database.write(path!, request!);
    settleRequest(database, requestAt(database, paymentKey(payment.number))!, on);
  });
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
