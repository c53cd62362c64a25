import type { EnrolmentKeys, MemberSession } from '../../../src/club/enrolment/enrolment-record.ts';
import { totalText } from '../../../src/club/money/money.ts';
import { orderNumber } from '../../../src/club/payment/order-number.ts';
import type { OfflineMode } from '../../../src/club/payment/payment-request.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpadded } from '../../../src/services/calendar/date-text.ts';
import { newKey, type Json } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { placeAt } from '../sessions/places.ts';
import { payerFor } from '../people.ts';
import { payFromWallet } from '../wallet/wallet.ts';
import { sendReceipt } from './receipt.ts';
import { requestAt, requestPath } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** The ways in which booked dates can be paid without a card. */
const modes: readonly string[] = ['BACS', 'Cash', 'Wallet'] satisfies (OfflineMode | 'Wallet')[];

/** Takes a payment for booked dates of a weekly session. Only the wallet's needs no check by the club. */
export const payDatesWithoutCard: Endpoint = ({ body }, platform) => {
  const { database } = platform;
  const sent = fieldsOf(body);
  const receipt = fieldsOf(sent['EmailObj']);
  const mode = textOf(receipt['PAYMENT_METHOD']);
  if (!modes.includes(mode)) return refused('Please choose another way to pay');

  const keys = placeIn(sent);
  const place = placeAt(database, keys);
  const dates = Object.values(fieldsOf(sent['WeeklySessions'])).map(fieldsOf);
  const isDue = ({ SessionKey }: Fields) =>
    place?.WeeklySession?.[textOf(SessionKey)]?.AmountPayStatus === 'Due';
  if (!place || !dates.length || !dates.every(isDue)) return refused('These dates are not due');
  const payer = payerFor(database, keys.ParentClubKey, keys.memberKey);
  const amount = textOf(sent['amount']);
  if (mode === 'Wallet' && !payFromWallet(database, payer, amount, place.SessionName)) {
    return refused('There is not enough in your wallet');
  }

  const key = newKey();
  const prefix = database.read(`ParentClub/Type2/${keys.ParentClubKey}/ParentClubOrderNoPrefix`);
  const OrderNo = orderNumber(textOf(prefix), new Date());
  database.write(requestPath(key), {
    PaymentMode: mode,
    PaymentOption: 102,
    TotalAmount: amount,
    SubTotalAmount: totalText(dates.map(({ Amount }) => textOf(Amount))),
    IsPaid: false,
    TransactionNo: '',
    OrderNo,
    SessionDetails: Object.fromEntries(
      dates.map((date) => [newKey(), paidDate(date, keys, place, sent)]),
    ),
  });
  settleRequest(database, requestAt(database, key)!);
  sendReceipt({ ...receipt, PAYMENT_REF_NUMBER: OrderNo }, platform);
  return done(true);
};

/** The names are spelled so. */
function placeIn(sent: Fields): EnrolmentKeys {
  return {
    ParentClubKey: textOf(sent['parentclubKey']),
    ClubKey: textOf(sent['clubKey']),
    CoachKey: textOf(sent['cochKey']),
    SessionType: 'Group',
    sessionKey: textOf(sent['sessionkey']),
    memberKey: textOf(sent['memberKey']),
    memberClubKey: textOf(sent['memberClubKey']),
  };
}

function paidDate(date: Fields, keys: EnrolmentKeys, place: MemberSession, sent: Fields) {
  return {
    SessionKey: keys.sessionKey,
    SessionName: place.SessionName,
    WeeklySessionKey: textOf(date['SessionKey']),
    WeeklySessionName: textOf(date['SessionName']),
    ActivityKey: place.ActivityKey,
    ParentClubKey: keys.ParentClubKey,
    ClubKey: keys.ClubKey,
    CoachKey: keys.CoachKey,
    CoachName: place.CoachName,
    MemberKey: keys.memberKey,
    MemberClubKey: keys.memberClubKey,
    SessionFee: textOf(date['Amount']),
    AmountPaid: textOf(date['Amount']),
    PaymentDate: unpadded(today()),
    IsPaid: false,
    TransactionNo: '',
    Discount: (sent['discount'] ?? null) as Json,
  };
}
