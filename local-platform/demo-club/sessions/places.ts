import type { Enrollee } from '../../../src/club/enrolment/joining/enrollee.ts';
import { enrolmentPaths } from '../../../src/club/enrolment/enrolment-record.ts';
import {
  nothingSelected,
  type MonthlySelection,
} from '../../../src/club/enrolment/joining/monthly-selection.ts';
import type { NewEnrolment } from '../../../src/club/enrolment/joining/new-enrolment.ts';
import { placeRecords } from '../../../src/club/enrolment/joining/new-place.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import { monthlyPrice } from '../../../src/club/session/session-fee.ts';
import { sessionMonths } from '../../../src/club/session/session-months.ts';
import { filledFields } from '../../../src/services/cloud/filled-fields.ts';
import type { Json } from '../../database/record-tree.ts';
import { dayAt } from '../days.ts';
import { settled, type Payment } from '../payments.ts';
import { together, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';
import { sessionPayment } from './paid-place.ts';

/** A place in a term session, due until a payment is given. */
export function termPlace(
  session: DemoSession,
  person: Enrollee,
  payment?: Payment,
  attendance?: Json,
): DemoRecords {
  const { place, member } = enrolled(session, person);
  const since = payment && settled(payment);
  return {
    ...copies(session, person, {
      place: { ...place, ...since },
      member: { ...member, ...since, Attendance: attendance },
    }),
    ...(payment && sessionPayment(payment, session, person)),
  };
}

/** A place that is paid in installments, the first of them already. */
export function installmentPlace(
  session: DemoSession,
  person: Enrollee,
  payment: Payment,
): DemoRecords {
  const { place, member, parts } = enrolled(session, person);
  const [key, first] = Object.entries(parts.Installment!)[0]!;
  const paid = { ...first, ...settled(payment), AmountDue: '0.00' };
  const Installment = { ...parts.Installment, [key]: paid };
  return {
    ...copies(session, person, {
      place: { ...place, Installment },
      member: { ...member, Installment },
    }),
    ...sessionPayment(payment, session, person, {
      HasAppliedFullSessionAmount: false,
      Installment: { [key]: filledFields(paid) as Json },
    }),
  };
}

/** What became of the subscription to a monthly session. */
export const subscription = { none: 0, running: 1, cancelled: 2 } as const;

/**
 * A place on some days of a monthly session, from its first month on. The payments are for the months
 * in their order.
 */
export function monthlyPlace(
  session: DemoSession,
  person: Enrollee,
  days: string,
  state: (typeof subscription)[keyof typeof subscription],
  payments: readonly Payment[],
): DemoRecords {
  const { record } = session;
  const [month] = sessionMonths(record);
  const price = monthlyPrice(record, days.split(',').length, person);
  const { place, member, parts } = enrolled(session, person, { month: month!, days, ...price });
  const months = parts.MonthlySession!;
  const paid = Object.entries(months)
    .slice(0, payments.length)
    .map(([key, entry], index) => ({ key, entry, payment: payments[index]! }));
  const since = {
    IsSubScribed: state,
    IsCancelled: state === subscription.cancelled,
    MonthlySession: {
      ...months,
      ...Object.fromEntries(
        paid.map(({ key, entry, payment }) => [
          key,
          { ...entry, ...settled(payment), IsPaid: 'true' },
        ]),
      ),
    },
  };
  return {
    ...copies(session, person, {
      place: { ...place, ...since },
      member: { ...member, ...since },
    }),
    ...together(
      paid.map(({ key, payment }) =>
        sessionPayment(payment, session, person, { MonthlySessionKey: key }),
      ),
    ),
  };
}

/** What the app writes when the person enrols. */
function enrolled(
  { key, record }: DemoSession,
  person: Enrollee,
  monthly: MonthlySelection = nothingSelected(record),
) {
  const session = { ...record, Key: key } as ListedSession;
  const records = placeRecords({ session, person, monthly }, dayAt(record.StartDate).getTime());
  if (!records) throw new Error(`${person.FirstName} can't enrol in ${record.SessionName}`);
  return records;
}

/** The same place under the session, under the coach and under the person. */
export function copies(
  { key, record }: DemoSession,
  person: Pick<Enrollee, 'Key' | 'ClubKey'>,
  { place, member }: NewEnrolment,
): DemoRecords {
  const paths = enrolmentPaths({
    ...record,
    sessionKey: key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
  });
  return {
    [paths.session]: filledFields(place) as Json,
    [paths.coach]: filledFields(place) as Json,
    [paths.member]: filledFields(member) as Json,
  };
}
