import type { Amount } from '../money/money.ts';
import type { OfflineMode } from './payment-request.ts';

/**
 * What a payment that the club checks itself leaves on everything it pays: a place and its copies,
 * or an installment of them.
 */
export interface OfflinePaymentUpdate {
  PaidBy: OfflineMode;
  /** To whom cash is handed over. */
  CashPayTo?: string;
  DiscountAmount?: string;
  AmountDue: '0' | '0.00';
  AmountPaid: Amount;
  AmountPayStatus: 'Pending Verification';
  /** Key of the payment request. */
  TransactionNo: string;
  TransactionDate: string;
}

export interface OfflinePayment {
  readonly mode: OfflineMode;
  readonly cashPayTo?: string;
  readonly requestKey: string;
  /** Today, without leading zeros: "2025-3-7". */
  readonly date: string;
}

export function paidPlace(
  { mode, cashPayTo, requestKey, date }: OfflinePayment,
  amount: Amount,
  discount?: string,
): OfflinePaymentUpdate {
  return {
    PaidBy: mode,
    CashPayTo: cashPayTo,
    DiscountAmount: discount,
    AmountDue: '0',
    AmountPaid: amount,
    AmountPayStatus: 'Pending Verification',
    TransactionNo: requestKey,
    TransactionDate: date,
  };
}

export function paidInstallment(payment: OfflinePayment, amount: Amount): OfflinePaymentUpdate {
  return { ...paidPlace(payment, amount), AmountDue: '0.00' };
}
