import type { Amount } from '../../money/money.ts';
import type { PaymentMode } from './payment-request.ts';

/**
 * What a payment leaves on everything that it pays: on a place and its copies, on a month or an
 * installment of them.
 */
interface Settlement {
  PaidBy: PaymentMode;
  /** To whom cash is handed over. */
  CashPayTo?: string;
  DiscountAmount?: string;
  AmountDue: '0' | '0.00';
  AmountPaid: Amount;
  /** Money that didn't come by card waits for the club's check. */
  AmountPayStatus: 'Paid' | 'Pending Verification';
  /** Key of the payment request. */
  TransactionNo: string;
  TransactionDate: string;
}

export interface PaymentReference {
  readonly mode: PaymentMode;
  readonly cashPayTo?: string;
  readonly requestKey: string;
  /** Today, without leading zeros: "2025-3-7". */
  readonly date: string;
}

export function paidStatusFields(
  { mode, cashPayTo, requestKey, date }: PaymentReference,
  amount: Amount,
  discount?: string,
): Settlement {
  return {
    PaidBy: mode,
    CashPayTo: cashPayTo,
    DiscountAmount: discount,
    AmountDue: '0',
    AmountPaid: amount,
    AmountPayStatus: mode === 'Online' ? 'Paid' : 'Pending Verification',
    TransactionNo: requestKey,
    TransactionDate: date,
  };
}
