import type { Enrollee } from '../../../src/club/enrolment/joining/enrollee.ts';
import {
  type EnrolmentKeys,
  enrolmentPaths,
} from '../../../src/club/enrolment/enrolment-record.ts';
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
import type { DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';
import { type PlacePayment, withPayments } from './paid-place.ts';

/** A place in a term session, due until a payment is given. */
export function termPlace(
  session: DemoSession,
  person: Enrollee,
  payment?: PlacePayment,
  attendance?: Json,
): DemoRecords {
  const { place, member } = enrolled(session, person);
  const due = copies(session, person, { place, member: { ...member, Attendance: attendance } });
  return withPayments(due, keysOf(session, person), person, payment ? [payment] : []);
}

/** A place that is paid in installments. The payments are for these in their order. */
export function installmentPlace(
  session: DemoSession,
  person: Enrollee,
  payments: readonly PlacePayment[],
): DemoRecords {
  const { place, member, parts } = enrolled(session, person);
  const installments = Object.keys(parts.Installment!);
  const paid = payments.map((payment, place) => ({ ...payment, part: installments[place] }));
  const due = copies(session, person, {
    place: { ...place, ...parts },
    member: { ...member, ...parts },
  });
  return withPayments(due, keysOf(session, person), person, paid);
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
  payments: readonly PlacePayment[],
): DemoRecords {
  const { record } = session;
  const [month] = sessionMonths(record);
  const price = monthlyPrice(record, days.split(',').length, person);
  const { place, member, parts } = enrolled(session, person, { month: month!, days, ...price });
  const since = { ...parts, IsSubScribed: state, IsCancelled: state === subscription.cancelled };
  const due = copies(session, person, {
    place: { ...place, ...since },
    member: { ...member, ...since },
  });
  const months = Object.keys(parts.MonthlySession!);
  const paid = payments.map((payment, place) => ({ ...payment, part: months[place] }));
  return withPayments(due, keysOf(session, person), person, paid);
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
  session: DemoSession,
  person: Pick<Enrollee, 'Key' | 'ClubKey'>,
  { place, member }: NewEnrolment,
): DemoRecords {
  const paths = enrolmentPaths(keysOf(session, person));
  return {
    [paths.session]: filledFields(place) as Json,
    [paths.coach]: filledFields(place) as Json,
    [paths.member]: filledFields(member) as Json,
  };
}

export function keysOf(
  { key, record }: DemoSession,
  { Key, ClubKey = '' }: Pick<Enrollee, 'Key' | 'ClubKey'>,
): EnrolmentKeys {
  return { ...record, sessionKey: key, memberKey: Key, memberClubKey: ClubKey };
}
