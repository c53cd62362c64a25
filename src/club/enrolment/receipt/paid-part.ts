import { calendarDay, daysBetween } from '../../../services/calendar/calendar-day.ts';
import { isPaidOrPending, type PaymentFields } from '../../payment/amounts/payment-fields.ts';
import type { EnrolmentRow } from '../enrolment-rows.ts';

/** The key and the status of the payment that a receipt shows. */
export type PaidPart = Pick<PaymentFields, 'AmountPayStatus' | 'TransactionNo'>;

/**
 * The payments whose receipts a place shows: its own, or those of its installments, the latest
 * first. Empty if nothing has been paid.
 */
export function paymentsOf(place: EnrolmentRow): readonly PaidPart[] {
  const { AmountPayStatus, ShowPaymentDetailsButton, Installment = [] } = place;
  if (AmountPayStatus !== undefined && AmountPayStatus !== 'Due') return [place];
  if (!ShowPaymentDetailsButton) return [];
  const latestFirst = Installment.filter(isPaidOrPending)
    .reverse()
    .sort((one, other) => dayPaid(other).localeCompare(dayPaid(one)));
  // One payment can be for several installments.
  return [...new Map(latestFirst.map((payment) => [payment.TransactionNo, payment])).values()];
}

function dayPaid({ TransactionDate }: PaymentFields): string {
  return calendarDay(TransactionDate ?? '') ?? '';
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
