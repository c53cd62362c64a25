import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import type { OfflineMode } from '../../../src/club/payment/request/payment-request.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { areFree, bookDates, whyNotPayable } from '../sessions/book-dates.ts';
import { sessionAt } from '../sessions/places.ts';
import { memberName, payerFor } from '../people.ts';
import { payFromWallet } from '../wallet/wallet.ts';
import type { Payable } from './bill.ts';
import { notePayment, paidItem } from './note-payment.ts';
import { sendReceipt } from './receipt.ts';

/** The ways in which dates can be paid without a card. */
const modes: readonly string[] = ['BACS', 'Cash', 'Wallet'] satisfies (OfflineMode | 'Wallet')[];

/** Dates of a weekly session, paid by card. The order is the payment as the app sent it. */
export const weeklyDates: Payable = {
  refusal: (order, { database }) => whyNotPayable(database, placeIn(order), keysOfDates(order)),

  bill(order, { database }) {
    const keys = placeIn(order);
    const receipt = fieldsOf(order['EmailObj']);
    const whose = memberName(database, keys.ParentClubKey, keys.memberKey);
    const session = sessionAt(database, keys)?.SessionName ?? '';
    return {
      parentClub: keys.ParentClubKey,
      payer: {
        name: textOf(receipt['CUSTOMER_NAME']),
        email: textOf(receipt['CUSTOMER_EMAIL']),
      },
      orderNumber: '',
      lines: datesIn(order).map(({ SessionName, Amount }) => ({
        what: `${session} (${textOf(SessionName)})`,
        whose,
        amount: textOf(Amount),
      })),
      charge: textOf(receipt['TOTAL_CHARGES_AMOUNT']),
      total: textOf(order['amount']),
    };
  },

  settle: (order, { database }) => void noteDates(database, order, 'Online'),
};

/** Takes a payment for dates of a weekly session. Only the wallet's needs no check by the club. */
export const payDatesWithoutCard: Endpoint = ({ body }, platform) => {
  const { database } = platform;
  const order = fieldsOf(body);
  const receipt = fieldsOf(order['EmailObj']);
  const mode = textOf(receipt['PAYMENT_METHOD']);
  const keys = placeIn(order);
  const isFree = mode === 'Online' && areFree(database, keys, keysOfDates(order));
  if (!modes.includes(mode) && !isFree) return refused('Please choose another way to pay');
  const refusal = whyNotPayable(database, keys, keysOfDates(order));
  if (refusal) return refused(refusal);

  const payer = payerFor(database, keys.ParentClubKey, keys.memberKey);
  const session = sessionAt(database, keys)?.SessionName ?? '';
  if (mode === 'Wallet' && !payFromWallet(database, payer, textOf(order['amount']), session)) {
    return refused('There is not enough in your wallet');
  }
  const PAYMENT_REF_NUMBER = noteDates(database, order, mode);
  sendReceipt({ ...receipt, PAYMENT_REF_NUMBER }, platform);
  return done(true);
};

/** Books new dates, writes the payment and marks all of them. Gives the payment's order number. */
function noteDates(database: RecordTree, order: Fields, mode: string): string {
  const keys = placeIn(order);
  bookDates(database, keys, keysOfDates(order));
  const items = datesIn(order).map((date) => ({
    ...paidItem(database, keys, textOf(date['Amount'])),
    WeeklySessionKey: textOf(date['SessionKey']),
    WeeklySessionName: textOf(date['SessionName']),
    Discount: (order['discount'] ?? null) as Json,
  }));
  return notePayment(database, items, {
    PaymentMode: mode,
    PaymentOption: 102,
    ExtraCharge: textOf(fieldsOf(order['EmailObj'])['TOTAL_CHARGES_AMOUNT']) || '0.00',
    TotalAmount: textOf(order['amount']),
  });
}

/** A free booking sends the whole place, with its dates in it as the payment selection has them. */
function datesIn(order: Fields): readonly Fields[] {
  const sent = fieldsOf(order['WeeklySessions']);
  if (!('Sessions' in sent)) return Object.values(sent).map(fieldsOf);
  return Object.values(fieldsOf(sent['Sessions'])).map((row) => {
    const { Key, AmountDue, IndividualSession } = fieldsOf(row);
    return { SessionKey: Key, Amount: AmountDue, SessionName: IndividualSession };
  });
}

function keysOfDates(order: Fields): string[] {
  return datesIn(order).map(({ SessionKey }) => textOf(SessionKey));
}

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
