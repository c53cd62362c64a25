import { daysBetween } from '../../../services/calendar/calendar-day.ts';
import { isPaidOrPending, type PaymentFields } from '../../payment/amounts/payment-fields.ts';
import type { EnrolmentRow } from '../enrolment-rows.ts';

/** The key and the status of the payment that a receipt shows. */
export type PaidPart = Pick<PaymentFields, 'AmountPayStatus' | 'TransactionNo'>;

/**
 * The payment that the receipt of a place shows: its own, or that of its latest paid installment.
 * Undefined if nothing has been paid.
 */
export function paidPart(place: EnrolmentRow): PaidPart | undefined {
  const { AmountPayStatus, ShowPaymentDetailsButton, Installment = [] } = place;
  if (AmountPayStatus !== undefined && AmountPayStatus !== 'Due') return place;
  if (!ShowPaymentDetailsButton) return undefined;
  return latestPaid(Installment.filter(isPaidOrPending));
}

/** `paid` can't be empty. */
export function latestPaid<Installment extends PaymentFields>(
  paid: readonly Installment[],
): Installment {
  return paid.reduce((latest, installment) =>
    daysBetween(latest.TransactionDate ?? '', installment.TransactionDate ?? '') < 0
      ? latest
      : installment,
  );
}
