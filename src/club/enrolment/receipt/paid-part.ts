import { calendarDay, daysBetween, type RawDate } from '../../../services/calendar/calendar-day.ts';
import { moneyText, sumOf } from '../../money/money.ts';
import { isPaidOrPending, type PaymentFields } from '../../payment/amounts/payment-fields.ts';
import type { InstallmentToPay } from '../checkout/payment-rows.ts';
import type { EnrolmentRow } from '../enrolment-rows.ts';

/** A place or a part of it, with the payment that a receipt shows. */
export interface PaidPart extends Pick<
  PaymentFields,
  'AmountPaid' | 'AmountPayStatus' | 'PaidBy' | 'TransactionNo'
> {
  readonly TransactionDate?: RawDate;
  readonly InstallmentName?: string;
  readonly SessionName?: string;
}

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
  // One payment can be for several installments. Payments that the club recorded have no key.
  const paymentOf = ({ TransactionNo, Key }: InstallmentToPay) => TransactionNo || Key;
  return [...new Set(latestFirst.map(paymentOf))].map((payment) =>
    paidTogether(latestFirst.filter((installment) => paymentOf(installment) === payment)),
  );
}

function paidTogether(installments: readonly InstallmentToPay[]): PaidPart {
  const [latest, ...others] = installments;
  if (!others.length) return latest!;
  return {
    ...latest,
    AmountPaid: moneyText(sumOf(installments.map(({ AmountPaid }) => AmountPaid))),
    InstallmentName: installments.map(({ InstallmentName }) => InstallmentName).join(', '),
  };
}

/**
 * Whether the parts of a place were paid one by one. The place itself only has the key and the
 * amount of the last payment then.
 */
export function hasSeveralPayments(paidParts: readonly PaymentFields[]): boolean {
  return new Set(paidParts.map(({ TransactionNo }) => TransactionNo)).size > 1;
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
