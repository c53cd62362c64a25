import { type Amount, normalisedAmount } from '../../money/money.ts';
import type { KeyedPaymentRequest, OfflinePaymentMode, PaymentRequest } from './payment-request.ts';

export type CashOrTransfer = Extract<OfflinePaymentMode, 'Cash' | 'BACS'>;

/** A request to pay for one thing without a card, such as a tournament entry or a bill. */
export interface SinglePaymentRequest extends PaymentRequest {
  /** 100: bank transfer, 101: cash. */
  readonly PaymentOption: 100 | 101;
  /** The member's message, if no other record stores it. */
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
