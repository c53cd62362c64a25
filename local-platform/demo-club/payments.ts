import { moneyText, sumOf } from '../../src/club/money/money.ts';
import { orderNumber as orderNumberAt } from '../../src/club/payment/request/order-number.ts';
import type { PaymentRequest } from '../../src/club/payment/request/payment-request.ts';
import { unpaddedDate } from './days.ts';
import { type DemoRecords, numberedKey } from './records.ts';

/** A payment by a member. Each has a number of its own. */
export interface DemoPayment {
  readonly number: number;
  /** Cash and bank transfers stay pending until the club has verified them. */
  readonly by: 'Online' | 'Cash' | 'BACS';
  readonly on: Date;
  readonly amount: string;
  /** What the club adds for card payments. */
  readonly charge?: string;
}

/** The fields that a payment adds to the place, month, date or installment that it was for. */
export function paidFields(payment: DemoPayment) {
  const { by, on, amount } = payment;
  return {
    PaidBy: by,
    CashPayTo: by === 'Cash' ? 'Coach' : '',
    DiscountAmount: '0',
    AmountDue: '0',
    AmountPaid: amount,
    AmountPayStatus: by === 'Online' ? 'Paid' : 'Pending Verification',
    TransactionNo: paymentKey(payment.number),
    TransactionDate: unpaddedDate(on),
  } as const;
}

/** The payment's own record, which the receipt shows. `details` says what was paid for. */
export function paymentRequest(
  kind: 'Session' | 'SchoolSession' | 'HolidayCamp',
  payment: DemoPayment,
  details: object,
): DemoRecords {
  const { number, by, on, amount, charge } = payment;
  return {
    [`PaymentGatewayInfo/${kind}/${paymentKey(payment.number)}`]: {
      PaymentMode: by,
      ...cardFields(payment),
      TotalAmount: moneyText(sumOf([amount, charge])),
      SubTotalAmount: amount,
      ...outcome(payment),
      OrderNo: orderNumber(on, number),
      ...details,
    },
  };
}

/** The fields that only card payments have. */
export function cardFields({
  by,
  charge = '0.00',
}: Pick<DemoPayment, 'by' | 'charge'>): Pick<PaymentRequest, 'PaymentCardType' | 'ExtraCharge'> {
  return by === 'Online' ? { PaymentCardType: 'UK Debit', ExtraCharge: charge } : {};
}

/** Whether the money has arrived. The payment and each of its items have these fields. */
export function outcome(payment: DemoPayment) {
  const isPaid = payment.by === 'Online';
  return { IsPaid: isPaid, TransactionNo: isPaid ? paymentKey(payment.number) : '' };
}

export function paymentKey(number: number): string {
  return numberedKey('Payment', number);
}

/**
 * Adds the payment's number to the time, so that payments on one day get different order numbers.
 */
export function orderNumber(on: Date, number: number): string {
  return orderNumberAt('QRN', new Date(on.getTime() + number));
}
