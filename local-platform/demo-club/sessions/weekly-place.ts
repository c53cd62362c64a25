/*
 * Books dates in a weekly session for a demo member and pays for some of them, using the app's own
 * code for prices and records. `weeklyPlace` prices the booked dates, builds the due copies of the
 * place and passes them to `afterPayments`, which runs the payments in turn on one record tree.
 * `datesAround` picks dates from the session's offer that can serve as bookings.
 */
import { type DateChoice, totalOf } from '../../../src/club/enrolment/weekly/date-choice.ts';
import {
  payerOf,
  type WeeklyParticipant,
} from '../../../src/club/enrolment/weekly/weekly-participant.ts';
import {
  amountDueFields,
  bookedDate,
  newMemberCopy,
  newSessionCopy,
} from '../../../src/club/enrolment/weekly/weekly-place.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import { pricedDates } from '../../../src/club/session/weekly/date-prices.ts';
import { type OfferedDate, offeredDates } from '../../../src/club/session/weekly/session-dates.ts';
import { paidItem } from '../../services/payments/record-payment.ts';
import { getPaymentRequest } from '../../services/payments/session-request.ts';
import { settleRequest } from '../../services/payments/settle-request.ts';
import { daysFrom, unpaddedDate } from '../days.ts';
import { type DemoPayment, paymentKey, paymentRequest } from '../payments.ts';
import { type DemoRecords, listOf } from '../records.ts';
import type { DemoSession } from './demo-session.ts';
import { afterPayments } from './paid-place.ts';
import { enrolmentKeys, enrolmentRecords } from './places.ts';

/** A booked date. It is due unless there is a payment. */
export interface Booking {
  readonly date: OfferedDate;
  readonly payment?: DemoPayment;
}

/** A place in a weekly session, as the app saves it when a member books the dates. */
export function weeklyPlace(
  session: DemoSession,
  person: WeeklyParticipant,
  bookings: readonly Booking[],
  today: Date,
  attendance?: object,
): DemoRecords {
  const listed = { ...session.record, Key: session.key } as ListedSession;
  // Priced before any payment, so the due records cover all booked dates, including those that are
  // paid further down.
  const dates = pricedDates(
    session.record,
    bookings.map(({ date }) => date),
    payerOf(person),
  );
  const choice: DateChoice = { session: listed, person, dates };
  // Bookings are made 14 days before today, and every date of the place gets this same time.
  const bookedAt = daysFrom(today, -14).getTime();
  // Goes into both the session copy and the member copy, so the two agree on the dates and the
  // amount due.
  const bookingFields = {
    ...amountDueFields(totalOf(dates)),
    WeeklySession: Object.fromEntries(dates.map((date) => [date.Key, bookedDate(date, bookedAt)])),
  };
  const due = enrolmentRecords(session, person, {
    place: { ...newSessionCopy(choice), ...bookingFields },
    member: { ...newMemberCopy(choice, bookedAt), ...bookingFields, Attendance: attendance },
  });
  // Drops the bookings without a payment and keeps the date with each of the others. Three
  // bookings with one payment give one entry here, while all three stay in `WeeklySession`.
  const payments = bookings.flatMap(({ date, payment }) => (payment ? [{ date, ...payment }] : []));
  return afterPayments(due, payments, (database, payment) => {
    const on = unpaddedDate(payment.on);
    // The date's key on the item tells which of the booked dates the payment is for.
    const item = {
      ...paidItem(database, enrolmentKeys(session, person), payment.amount),
      WeeklySessionKey: payment.date.Key,
      WeeklySessionName: payment.date.SessionName ?? '',
      PaymentDate: on,
    };
    const details = { PaymentOption: 102, SessionDetails: listOf('PaidItem', [item]) };
    // Takes the single path and record out of the map. The empty default only satisfies the
    // destructuring; the lines below rely on there being an entry.
    const [[path, request] = []] = Object.entries(paymentRequest('Session', payment, details));
    database.write(path!, request!);
    // Reads back the request just written, so these two lines can't change places.
    settleRequest(database, getPaymentRequest(database, paymentKey(payment.number))!, on);
  });
}

/** The last past date, a cancelled date, and the upcoming dates that can be booked. */
export function datesAround({ record }: DemoSession, today: Date) {
  // The session needs at least one past and one cancelled date, because callers get `last` and
  // `cancelled` as if they were always found.
  const dates = offeredDates(record, '', today);
  return {
    last: dates.findLast(({ unavailableReason }) => unavailableReason === 'over')!,
    cancelled: dates.find(({ unavailableReason }) => unavailableReason === 'cancelled')!,
    toCome: dates.filter(({ unavailableReason }) => !unavailableReason),
  };
}
