import { daysBetween } from '../../../services/calendar/calendar-day.ts';
import { type Dues, isPaidOrPending } from '../../payment/dues/dues.ts';
import type { EnrolmentRow } from '../enrolment-rows.ts';

/** What a receipt needs to know: the payment's key, and how the payment stands. */
export type PaidPart = Pick<Dues, 'AmountPayStatus' | 'TransactionNo'>;

/**
 * What the receipt of a place is for: the place itself, or its latest paid installment. No value
 * when nothing has been paid.
 */
export function paidPart(place: EnrolmentRow): PaidPart | undefined {
  const { AmountPayStatus, ShowPaymentDetailsButton, Installment = [] } = place;
  if (AmountPayStatus !== undefined && AmountPayStatus !== 'Due') return place;
  if (!ShowPaymentDetailsButton) return undefined;
  return latestPaid(Installment.filter(isPaidOrPending));
}

/** The installment that was paid last, of some that were. */
export function latestPaid<Installment extends Dues>(paid: readonly Installment[]): Installment {
  return paid.reduce((latest, installment) =>
    daysBetween(latest.TransactionDate ?? '', installment.TransactionDate ?? '') < 0
      ? latest
      : installment,
  );
}
