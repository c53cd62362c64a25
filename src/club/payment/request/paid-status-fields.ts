import type { Amount } from '../../money/money.ts';
import type { PaymentMode } from './payment-request.ts';

/** The fields that a payment sets on a place, or on one of its months or installments. */
interface PaidStatusFields {
  PaidBy: PaymentMode;
  /** Who the cash is handed to. */
  CashPayTo?: string;
  DiscountAmount?: string;
  AmountDue: '0' | '0.00';
  AmountPaid: Amount;
  /** Payments without a card are pending until the club has verified them. */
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
): PaidStatusFields {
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
