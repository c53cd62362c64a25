import type { Enrollee } from '../../../src/club/enrolment/joining/enrollee.ts';
import type { Json } from '../../database/record-tree.ts';
import { shortDay } from '../days.ts';
import { outcome, paymentRequest, type Payment } from '../payments.ts';
import { listOf, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';

/** The payment for a place in a session, or for one of its months, dates or installments. */
export function sessionPayment(
  payment: Payment,
  { key, record }: DemoSession,
  person: Pick<Enrollee, 'Key' | 'ParentKey' | 'ClubKey'>,
  paidFor: Readonly<Record<string, Json>> = {},
): DemoRecords {
  const item = {
    SessionKey: key,
    SessionName: record.SessionName,
    ActivityKey: record.ActivityKey,
    ParentClubKey: record.ParentClubKey,
    ClubKey: record.ClubKey,
    CoachKey: record.CoachKey,
    CoachName: record.CoachName,
    FinancialYearKey: record.FinancialYearKey,
    MemberKey: person.Key,
    ParentMemberKey: person.ParentKey,
    MemberClubKey: person.ClubKey ?? '',
    SessionFee: payment.amount,
    AmountPaid: payment.amount,
    PaymentDate: shortDay(payment.on),
    ...(payment.discount && { Discount: listOf('Discount', [{ ...payment.discount }]) }),
    ...outcome(payment),
    ...paidFor,
  };
  return paymentRequest('Session', payment, {
    PaymentOption: Number(record.PaymentOption),
    SessionDetails: listOf('PaidItem', [item]),
  });
}
