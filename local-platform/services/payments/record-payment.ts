/*
 * Creates a payment request on the server and settles it at once. Callers build the items with
 * paidItem and add the part of the place that is paid. recordPayment stores them in one request
 * and then reads it back, so settleRequest gets it in its stored form.
 */
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import { moneyText, sumOf } from '../../../src/club/money/money.ts';
import { orderNumber } from '../../../src/club/payment/request/order-number.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../src/services/calendar/date-text.ts';
import { type Json, newKey, type RecordTree } from '../../database/record-tree.ts';
import { textOf } from '../fields.ts';
import { getPlace } from '../sessions/places.ts';
import { getPaymentRequest, sessionRequestPath } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Saves a payment without a request from the app, and settles it. Returns the order number. */
export function recordPayment(
  database: RecordTree,
  items: readonly ReturnType<typeof paidItem>[],
  payment: { readonly TotalAmount: string; readonly [field: string]: Json },
): string {
  const key = newKey();
  // There must be at least one item. The first one decides the club whose prefix the order number
  // gets.
  const parentClub = items[0]!.ParentClubKey;
  const prefix = database.read(`ParentClub/Type2/${parentClub}/ParentClubOrderNoPrefix`);
  const OrderNo = orderNumber(textOf(prefix), new Date());
  // The caller's fields come first, so they can't replace the ones set here. Items of 20.00 and
  // 15.00 give a subtotal of 35.00, while the total is stored as the caller passed it.
  database.write(sessionRequestPath(key), {
    ...payment,
    SubTotalAmount: moneyText(sumOf(items.map(({ SessionFee }) => SessionFee))),
    IsPaid: false,
    TransactionNo: '',
    OrderNo,
    SessionDetails: Object.fromEntries(items.map((item) => [newKey(), item])),
  });
  // The request has to be written before this line, because it is looked up by its key.
  settleRequest(database, getPaymentRequest(database, key)!);
  return OrderNo;
}

/** An item for a member's place. The caller adds which part of the place is paid. */
export function paidItem(database: RecordTree, keys: EnrolmentKeys, fee: string) {
  // A missing place gives empty names, not an error.
  const { SessionName = '', ActivityKey = '', CoachName = '' } = getPlace(database, keys) ?? {};
  // The fee is used both as the price and as the amount paid, so the item shows no discount.
  return {
    SessionKey: keys.sessionKey,
    SessionName,
    ActivityKey,
    ParentClubKey: keys.ParentClubKey,
    ClubKey: keys.ClubKey,
    CoachKey: keys.CoachKey,
    CoachName,
    MemberKey: keys.memberKey,
    MemberClubKey: keys.memberClubKey,
    SessionFee: fee,
    AmountPaid: fee,
    PaymentDate: unpaddedDate(today()),
    IsPaid: false,
    TransactionNo: '',
  };
}
