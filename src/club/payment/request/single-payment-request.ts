import { type Amount, normalisedAmount } from '../../money/money.ts';
import type { KeyedPaymentRequest, OfflinePaymentMode, PaymentRequest } from './payment-request.ts';

/** The modes in which a single thing is paid without a card. */
export type CashOrTransfer = Extract<OfflinePaymentMode, 'Cash' | 'BACS'>;

/** One attempt to pay a single thing, such as an entry or a bill, without a card. */
export interface SinglePaymentRequest extends PaymentRequest {
  readonly PaymentOption: 100 | 101;
  /** The member's message, where the payment alone has a place for it. */
  readonly Comments?: string;
}

export function singlePaymentRequest(
  mode: CashOrTransfer,
  amount: Amount,
  { kind, key, OrderNo }: { readonly kind: string; readonly key: string; readonly OrderNo: string },
): KeyedPaymentRequest<SinglePaymentRequest> {
  const TotalAmount = normalisedAmount(amount);
  const record: SinglePaymentRequest = {
    TotalAmount,
    SubTotalAmount: mode === 'Cash' ? '0' : TotalAmount,
    IsPaid: false,
    TransactionNo: '',
    PaymentMode: mode,
    OrderNo,
    PaymentOption: mode === 'Cash' ? 101 : 100,
  };
  return { kind, key, record };
}
