import type { Enrollee } from '../../../src/club/enrolment/enrollee.ts';
import { enrolmentPath, type MonthEntry } from '../../../src/club/enrolment/enrolment-record.ts';
import {
  installmentEnrolment,
  monthEntry,
  monthlyEnrolment,
  termEnrolment,
  type MonthlyChoice,
  type NewEnrolment,
} from '../../../src/club/enrolment/new-enrolment.ts';
import { filledFields } from '../../../src/services/cloud/filled-fields.ts';
import type { Json } from '../../database/record-tree.ts';
import { dayAt, monthName, monthsFrom } from '../days.ts';
import { together, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';
import { paymentRequest, settled, type Payment } from './payments.ts';

type Fields = Readonly<Record<string, unknown>>;

/** A place in a term session, paid or still due. */
export function termPlace(
  session: DemoSession,
  person: Enrollee,
  payment?: Payment,
  attendance?: Json,
): DemoRecords {
  const { SessionFee, SessionFeeForNonMember } = session.record;
  const fee = person.IsEnable ? SessionFee : SessionFeeForNonMember;
  const { place, member } = termEnrolment(session.record, person, fee);
  const outcome = payment && settled(payment);
  return {
    ...copies(session, person, {
      place: { ...place, ...outcome },
      member: { ...member, ...outcome, Attendance: attendance },
    }),
    ...(payment && paymentRequest(payment, session, person)),
  };
}

/** A place that is paid in installments, the first of them already. */
export function installmentPlace(
  session: DemoSession,
  person: Enrollee,
  payment: Payment,
): DemoRecords {
  const { place, member } = installmentEnrolment(session.record, person);
  const [[firstKey, first], ...others] = Object.entries(member['Installment'] as Fields) as [
    [string, Fields],
    ...[string, Fields][],
  ];
  const firstPaid = { ...first, ...settled(payment), AmountDue: '0.00' };
  const Installment = Object.fromEntries([[firstKey, firstPaid], ...others]);
  const { AmountDue, AmountPaid, AmountPayStatus, TransactionDate } = firstPaid;
  return {
    ...copies(session, person, {
      place: { ...place, Installment },
      member: { ...member, Installment },
    }),
    ...paymentRequest(payment, session, person, {
      HasAppliedFullSessionAmount: false,
      Installment: {
        [firstKey]: {
          InstallmentName: first['InstallmentName'] as string,
          ...{ AmountDue, AmountPaid, AmountPayStatus, TransactionDate },
          TransactionNo: '',
        },
      },
    }),
  };
}

/** What became of the subscription to a monthly session. */
export const subscription = { none: 0, running: 1, cancelled: 2 } as const;

/** A place that is paid month by month, from the session's first month on. */
export function monthlyPlace(
  session: DemoSession,
  person: Enrollee,
  choice: MonthlyChoice,
  state: (typeof subscription)[keyof typeof subscription],
  payments: readonly Payment[],
): DemoRecords {
  const start = dayAt(session.record.StartDate);
  const { place, member } = monthlyEnrolment(session.record, person, choice, start.getTime());
  const MonthlySession = Object.fromEntries(
    monthsOf(session).map((month, index): [string, MonthEntry] => {
      const payment = payments[index];
      const entry = monthEntry(session.record, month, choice);
      return [month.DBProp, payment ? { ...entry, ...settled(payment), IsPaid: 'true' } : entry];
    }),
  );
  const since = { IsSubScribed: state, IsCancelled: state === subscription.cancelled };
  return {
    ...copies(session, person, {
      place: { ...place, ...since, MonthlySession },
      member: { ...member, ...since, MonthlySession },
    }),
    ...together(
      payments.map((payment, index) =>
        paymentRequest(payment, session, person, {
          MonthlySessionKey: monthsOf(session)[index]!.DBProp,
        }),
      ),
    ),
  };
}

function monthsOf({ record }: DemoSession) {
  const start = dayAt(record.StartDate);
  const months: { DBProp: string; Month: string; Year: string; number: number }[] = [];
  for (let month = start; month <= dayAt(record.EndDate); month = monthsFrom(month, 1)) {
    const Month = monthName(month);
    const Year = String(month.getFullYear());
    months.push({ DBProp: `${Month}-${Year}`, Month, Year, number: month.getMonth() + 1 });
  }
  return months;
}

/** The same place under the session, under the coach and under the person. */
export function copies(
  { key, record }: DemoSession,
  person: Enrollee,
  { place, member }: NewEnrolment,
): DemoRecords {
  const keys = {
    ...record,
    sessionKey: key,
    memberKey: person.Key,
    memberClubKey: person.ClubKey ?? '',
  };
  return {
    [enrolmentPath('session', keys)]: filledFields(place) as Json,
    [enrolmentPath('coach', keys)]: filledFields(place) as Json,
    [enrolmentPath('member', keys)]: filledFields(member) as Json,
  };
}
