/*
 * Builds the two traces of a payment: the fields it leaves on whatever was paid for, and the
 * request record behind the receipt. Both take the payment's key from its number, which ties them
 * together. An online payment counts as paid at once, while cash stays pending in both.
 */
import type { Enrollee } from '../../../src/club/enrolment/enrollee.ts';
import type { Json } from '../../database/record-tree.ts';
import { shortDay } from '../days.ts';
import { listOf, numberedKey, type DemoRecords } from '../records.ts';
import type { DemoSession } from './course.ts';

/** A payment that a member has made; its number tells it from the others. */
export interface Payment {
  /**
   * Part of the payment's key and of its order number, so it must be unique among the payments.
   */
  readonly number: number;
  /** Cash waits until the club has counted it. */
  readonly by: 'Online' | 'Cash';
  readonly on: Date;
  readonly amount: string;
}

/** What a payment leaves on the place, month, date or installment that it was for. */
export function settled(payment: Payment) {
  const { by, on, amount } = payment;
  return {
    PaidBy: by,
    AmountDue: '0',
    AmountPaid: amount,
    AmountPayStatus: by === 'Online' ? 'Paid' : 'Pending Verification',
    TransactionNo: paymentKey(payment),
    TransactionDate: shortDay(on),
    ...(by === 'Cash' ? { CashPayTo: 'Coach', DiscountAmount: '0' } : {}),
  } as const;
}

/** The payment itself, which the receipt shows. */
export function paymentRequest(
  payment: Payment,
  { key, record }: DemoSession,
  person: Enrollee,
  paidFor: Readonly<Record<string, Json>> = {},
): DemoRecords {
  // `paidFor` is spread last into the item, so a caller can add the month, date or installment, or
  // replace a default.
  const { number, by, on, amount } = payment;
  // Cash gives a request with `IsPaid` false, an empty `TransactionNo` and no card fields.
  const isPaid = by === 'Online';
  const TransactionNo = isPaid ? paymentKey(payment) : '';
  const item = {
    SessionKey: key,
    SessionName: record.SessionName,
    ActivityKey: record.ActivityKey,
    ParentClubKey: record.ParentClubKey,
    ClubKey: record.ClubKey,
    CoachKey: record.CoachKey,
    CoachName: record.CoachName,
    FinancialYearKey: record.FinancialYearKey,
    MemberKey: person.Key,
    ParentMemberKey: person.ParentKey,
    MemberClubKey: person.ClubKey ?? '',
    SessionFee: amount,
    AmountPaid: amount,
    PaymentDate: shortDay(on),
    IsPaid: isPaid,
    TransactionNo,
    ...paidFor,
  };
  return {
    [`PaymentGatewayInfo/Session/${paymentKey(payment)}`]: {
      PaymentMode: by,
      ...(isPaid ? { PaymentCardType: 'UK Debit', ExtraCharge: '0.00' } : {}),
      PaymentOption: Number(record.PaymentOption),
      TotalAmount: amount,
      SubTotalAmount: amount,
      IsPaid: isPaid,
      TransactionNo,
      OrderNo: orderNumber(on, number),
      SessionDetails: listOf('PaidItem', [item]),
    },
  };
}

function paymentKey({ number }: Payment): string {
  return numberedKey('Payment', number);
}

/**
 * The day is not padded but the month is: 5 March 2024 gives `QRN50324`, followed by the time in
 * milliseconds plus the payment number. Adding the number keeps payments made at the same moment
 * apart.
 */
function orderNumber(on: Date, number: number): string {
  const month = String(on.getMonth() + 1).padStart(2, '0');
  return `QRN${on.getDate()}${month}${on.getFullYear() % 100}${on.getTime() + number}`;
}
