import { today } from '../../../services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../services/calendar/date-text.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import {
  paidStatusFields,
  type PaymentReference,
} from '../../payment/request/paid-status-fields.ts';
import { requestPath } from '../../payment/request/payment-request.ts';
import { mergesForAllCopies } from '../../place/place-copies.ts';
import { enrolmentPaths } from '../enrolment-record.ts';
import { enrolmentKeysOf, type SessionPaymentItem } from './session-payment-request.ts';
import type { SessionRequest } from './session-payments.ts';

/** Marks a payment request and each of its items as paid. */
export function confirmationMerges(request: SessionRequest, method: string): Merge[] {
  const { key, record } = request;
  const path = requestPath(request);
  const paid = { IsPaid: true, TransactionNo: key };
  return [
    { path, fields: { ...paid, PaymentMethod: method } },
    ...Object.keys(record.SessionDetails ?? {}).map((item) => ({
      path: `${path}/SessionDetails/${item}`,
      fields: paid,
    })),
  ];
}

/** Marks everything that a request pays for as paid, in all copies of the places. */
export function paidMerges(
  { key, record }: SessionRequest,
  cashPayTo?: string,
  date = unpaddedDate(today()),
): Merge[] {
  const payment = { mode: record.PaymentMode, cashPayTo, requestKey: key, date };
  return Object.values(record.SessionDetails ?? {}).flatMap((item) =>
    paidItemMerges(item, payment),
  );
}

/** Adds the member's message to each paid place. */
export function commentMerges({ record }: SessionRequest, message: string): Merge[] {
  return Object.entries(record.SessionDetails ?? {}).flatMap(([key, item]) =>
    mergesForAllCopies(
      enrolmentPaths(enrolmentKeysOf(item)),
      { Comments: message },
      `CommentsByUser/${key}`,
    ),
  );
}

function paidItemMerges(item: SessionPaymentItem, payment: PaymentReference): Merge[] {
  const place = enrolmentPaths(enrolmentKeysOf(item));
  // Installments that were paid by voucher have this field too, but empty.
  const cashPayTo = payment.mode === 'Childcare' ? '' : payment.cashPayTo;
  const installments = Object.entries(item.Installment ?? {}).flatMap(([key, { AmountPaid }]) => {
    const paid = { ...paidStatusFields({ ...payment, cashPayTo }, AmountPaid), AmountDue: '0.00' };
    return mergesForAllCopies(place, paid, `Installment/${key}`);
  });
  if (!isPaidAsWhole(item, payment)) return installments;
  const paid = paidStatusFields(payment, item.SessionFee, item.DiscountAmount);
  const month = item.MonthlySessionKey && `MonthlySession/${item.MonthlySessionKey}`;
  return [...installments, ...mergesForAllCopies(place, paid, month)];
}

/**
 * Whether the payment is recorded on the place itself. For an installment session, this is only the
 * case if everything was paid online at once.
 */
function isPaidAsWhole(item: SessionPaymentItem, { mode }: PaymentReference): boolean {
  const isFull = item.HasAppliedFullSessionAmount;
  return isFull === undefined || (isFull && mode === 'Online');
}
