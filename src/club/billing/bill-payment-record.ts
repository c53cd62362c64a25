import { today } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { withoutNullish } from '../../services/cloud/without-nullish.ts';
import { normalisedAmount } from '../money/money.ts';
import type { PayStatus } from '../payment/amounts/payment-fields.ts';
import type { PaymentRequest } from '../payment/request/payment-request.ts';
import type { OpenBill } from './bill-record.ts';

/** A card payment for a bill. The amounts don't include the card surcharge. */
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
 * The app's record of a bill's payment. The bill itself belongs to the club, and stays due until
 * the club changes it.
 */
export interface BillPaymentRecord {
  IsPaid: PayStatus;
  PaymentInfo?: OpenBill & {
    AmountPayStatus: PayStatus;
    PaymentGatewayInfo: PaymentRequest | BillCharge;
  };
}

/**
 * Payments for a child's bills are stored under the parent's key, others under the bill's own key.
 */
export function billPaymentPath(bill: OpenBill): string {
  const owner = (bill.IsChild === true && bill.ParentKey) || bill.Key;
  return `Bill/${bill.ParentClubKey}/${bill.ClubKey}/${owner}/${bill.Key}`;
}

/** The kind of payment requests for a bill. */
export function billRequestKind({ TournamentKey, Key }: OpenBill): string {
  return `Billing/${TournamentKey || Key}`;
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

/** Payments without a card are pending until the club has verified them. */
export function billPaidMerge(bill: OpenBill, payment: PaymentRequest | BillCharge): Merge {
  const status = payment.IsPaid ? 'Paid' : 'Pending Verification';
  const record: BillPaymentRecord = {
    IsPaid: status,
    PaymentInfo: { ...bill, AmountPayStatus: status, PaymentGatewayInfo: payment },
  };
  return { path: billPaymentPath(bill), fields: withoutNullish(record) };
}

/** For the receipt: "Mia Hartley: Purchase of:Club shirt - Billed on - Fri, 5th Mar". */
export function billLine({ MemberName = '', SelectedBillType = '', BillDate }: OpenBill): string {
  const date = dateText(BillDate, 'ddd, Do MMM') ?? '';
  return `${MemberName}: Purchase of:${SelectedBillType} - Billed on - ${date}`;
}
