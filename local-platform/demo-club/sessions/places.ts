import {
  type EnrolmentKeys,
  enrolmentPaths,
} from '../../../src/club/enrolment/enrolment-record.ts';
import {
  emptyMonthlySelection,
  type MonthlySelection,
} from '../../../src/club/enrolment/joining/monthly-selection.ts';
import type { NewEnrolment } from '../../../src/club/enrolment/joining/new-enrolment.ts';
import { placeRecords } from '../../../src/club/enrolment/joining/new-place.ts';
import type { SessionParticipant } from '../../../src/club/enrolment/joining/session-participant.ts';
import type { ListedSession } from '../../../src/club/session/listed-session.ts';
import { monthlyPrice } from '../../../src/club/session/session-fee.ts';
import { sessionMonths } from '../../../src/club/session/session-months.ts';
import { withoutNullish } from '../../../src/services/cloud/without-nullish.ts';
import { parseIsoDate } from '../days.ts';
import type { DemoRecords } from '../records.ts';
import type { DemoSession } from './demo-session.ts';
import { type DemoPlacePayment, withPayments } from './paid-place.ts';

/** A place in a term session. It is due unless there is a payment. */
export function termPlace(
  session: DemoSession,
  person: SessionParticipant,
  payment?: DemoPlacePayment,
  attendance?: object,
): DemoRecords {
  const { place, member } = enrolled(session, person);
  const due = enrolmentRecords(session, person, {
    place,
    member: { ...member, Attendance: attendance },
  });
  return withPayments(due, enrolmentKeys(session, person), person, payment ? [payment] : []);
}

/** A place that is paid in installments. The payments are in the order of the installments. */
export function installmentPlace(
  session: DemoSession,
  person: SessionParticipant,
  payments: readonly DemoPlacePayment[],
): DemoRecords {
  const { place, member, parts } = enrolled(session, person);
  const installments = Object.keys(parts.Installment!);
  const paid = payments.map((payment, index) => ({ ...payment, part: installments[index] }));
  const due = enrolmentRecords(session, person, {
    place: { ...place, ...parts },
    member: { ...member, ...parts },
  });
  return withPayments(due, enrolmentKeys(session, person), person, paid);
}

/** The status of a subscription to a monthly session. */
export const subscription = { none: 0, running: 1, cancelled: 2 } as const;

/**
 * A place on some days of a monthly session, starting in its first month. The payments are in the
 * order of the months.
 */
export function monthlyPlace(
  session: DemoSession,
  person: SessionParticipant,
  days: string,
  state: (typeof subscription)[keyof typeof subscription],
  payments: readonly DemoPlacePayment[],
): DemoRecords {
  const { record } = session;
  const [month] = sessionMonths(record);
  const price = monthlyPrice(record, days.split(',').length, person);
  const { place, member, parts } = enrolled(session, person, { month: month!, days, ...price });
  const subscriptionFields = {
    ...parts,
    IsSubScribed: state,
    IsCancelled: state === subscription.cancelled,
  };
  const due = enrolmentRecords(session, person, {
    place: { ...place, ...subscriptionFields },
    member: { ...member, ...subscriptionFields },
  });
  const months = Object.keys(parts.MonthlySession!);
  const paid = payments.map((payment, index) => ({ ...payment, part: months[index] }));
  return withPayments(due, enrolmentKeys(session, person), person, paid);
}

/** The records that the app saves when the person enrols. */
function enrolled(
  { key, record }: DemoSession,
  person: SessionParticipant,
  monthly: MonthlySelection = emptyMonthlySelection(record),
) {
  const session = { ...record, Key: key } as ListedSession;
  const records = placeRecords(
    { session, person, monthly },
    parseIsoDate(record.StartDate).getTime(),
  );
  if (!records) throw new Error(`${person.FirstName} can't enrol in ${record.SessionName}`);
  return records;
}

/** The three copies of a place: with the session, the coach and the person. */
export function enrolmentRecords(
  session: DemoSession,
  person: Pick<SessionParticipant, 'Key' | 'ClubKey'>,
  { place, member }: NewEnrolment,
): DemoRecords {
  const paths = enrolmentPaths(enrolmentKeys(session, person));
  return {
    [paths.session]: withoutNullish(place),
    [paths.coach]: withoutNullish(place),
    [paths.member]: withoutNullish(member),
  };
}

export function enrolmentKeys(
  { key, record }: DemoSession,
  { Key, ClubKey = '' }: Pick<SessionParticipant, 'Key' | 'ClubKey'>,
): EnrolmentKeys {
  return { ...record, sessionKey: key, memberKey: Key, memberClubKey: ClubKey };
}
