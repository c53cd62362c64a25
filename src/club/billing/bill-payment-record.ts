import { today } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { normalisedAmount } from '../money/money.ts';
import type { PayStatus } from '../payment/dues/dues.ts';
import type { SinglePaymentRequest } from '../payment/request/single-payment-request.ts';
import type { OpenBill } from './bill-record.ts';

/** How a card has paid a bill. What the club adds for the card is in none of the amounts. */
interface BillCharge {
  TotalAmount: string;
  SubTotalAmount: string;
  AmountPaid: string;
  AmountDue: '0';
  IsPaid: true;
  PaymentMode: 'Stripe';
  OrderNo: string;
  TransactionDate: string;
}

/**
 * What the app notes of a bill's payment. The bill itself is the club's, and stays due until the club
 * changes it.
 */
export interface BillPaymentRecord {
  IsPaid: PayStatus;
  PaymentInfo?: OpenBill & {
    AmountPayStatus: PayStatus;
    PaymentGatewayInfo: SinglePaymentRequest | BillCharge;
  };
}

/** A child's bills lie with the parent, others by themselves. */
export function billPaymentPath(bill: OpenBill): string {
  const owner = (bill.IsChild === true && bill.ParentKey) || bill.Key;
  return `Bill/${bill.ParentClubKey}/${bill.ClubKey}/${owner}/${bill.Key}`;
}

export function billCharge({ TotalAmount: amount }: OpenBill, OrderNo: string): BillCharge {
  const paid = normalisedAmount(amount);
  return {
    TotalAmount: paid,
    SubTotalAmount: paid,
    AmountPaid: paid,
    AmountDue: '0',
    IsPaid: true,
    PaymentMode: 'Stripe',
    OrderNo,
    TransactionDate: today(),
  };
}

/** Money that didn't come by card waits for the club's check. */
export function billPaidMerge(bill: OpenBill, payment: SinglePaymentRequest | BillCharge): Merge {
  const status = payment.IsPaid ? 'Paid' : 'Pending Verification';
  const state: BillPaymentRecord = {
    IsPaid: status,
    PaymentInfo: { ...bill, AmountPayStatus: status, PaymentGatewayInfo: payment },
  };
  return { path: billPaymentPath(bill), fields: withoutNullish(state) };
}

/** "Mia Hartley: Purchase of:Club shirt - Billed on - Fri, 5th Mar", for the receipt. */
export function billLine({ MemberName, SelectedBillType, BillDate }: OpenBill): string {
  const date = dateText(BillDate, 'ddd, Do MMM') ?? '';
  return `${MemberName}: Purchase of:${SelectedBillType} - Billed on - ${date}`;
}
