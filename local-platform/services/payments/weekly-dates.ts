/*
 * Takes payment for dates of a weekly session, either by card in several steps or without a card
 * in a single call. Both ways check the order with `validateOrder` and finish in `recordDates`,
 * which books the dates and records the payment. Everything is worked out from the order that the
 * app sends, in either of its two formats, and compared with the current place and prices.
 */
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import { moneyText, sumOf } from '../../../src/club/money/money.ts';
import type { OfflinePaymentMode } from '../../../src/club/payment/request/payment-request.ts';
import { isBooked } from '../../../src/club/session/weekly/date-bookings.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { memberName, payerFor } from '../people.ts';
import { bookDates, priceOfDates, validateDates } from '../sessions/book-dates.ts';
import { getPlace, getSession } from '../sessions/places.ts';
import { payFromWallet } from '../wallet/wallet.ts';
import type { PaymentHandler } from './payment-handler.ts';
import { sendReceipt } from './receipt.ts';
import { paidItem, recordPayment } from './record-payment.ts';
import { PRICE_CHANGED } from './validate-price.ts';

/** Ways to pay for dates without a card. */
const modes: readonly string[] = ['BACS', 'Cash', 'Wallet'] satisfies (
  OfflinePaymentMode | 'Wallet'
)[];

/** Dates of a weekly session, paid by card. */
export const weeklyDates: PaymentHandler = {
  validate: (order, { database }) => validateOrder(database, order),

  // Remembers which dates were already booked at this point, so that a later `validateOrder` can
  // tell if one has since been removed.
  atCheckout: (order, { database }) => ({ ...order, BookedDates: bookedDates(database, order) }),

  invoice(order, { database }) {
    const keys = placeIn(order);
    // The payer's name and email address come from the receipt details in the order, not from the
    // member's record.
    const receipt = fieldsOf(order['EmailObj']);
    const forMember = memberName(database, keys.ParentClubKey, keys.memberKey);
    const session = getSession(database, keys)?.SessionName ?? '';
    return {
      parentClub: keys.ParentClubKey,
      payer: {
        name: textOf(receipt['CUSTOMER_NAME']),
        email: textOf(receipt['CUSTOMER_EMAIL']),
      },
      orderNumber: '',
      lines: datesIn(order).map(({ SessionName, Amount }) => ({
        description: `${session} (${textOf(SessionName)})`,
        forMember,
        amount: textOf(Amount),
      })),
      charge: textOf(receipt['TOTAL_CHARGES_AMOUNT']),
      total: textOf(order['amount']),
    };
  },

  // `void` drops the order number, which only the payment without a card needs.
  settle: (order, { database }) => void recordDates(database, order, 'Online'),
};

/** Takes a payment without a card. The club verifies it, unless it comes from the wallet. */
export const payDatesWithoutCard: Endpoint = ({ body }, context) => {
  const { database } = context;
  const order = fieldsOf(body);
  const receipt = fieldsOf(order['EmailObj']);
  const mode = textOf(receipt['PAYMENT_METHOD']);
  const keys = placeIn(order);
  // 'Online' isn't in `modes`, so it's accepted here only when there's nothing to pay: a price of
  // '0.00' becomes 0 and passes, while '12.50' is refused.
  const isFree = mode === 'Online' && !Number(currentPrice(database, order));
  if (!modes.includes(mode) && !isFree) return badRequest('Please choose another way to pay.');
  // Has to come before the wallet, or a refused order could already have cost the member money.
  const error = validateOrder(database, order);
  if (error) return badRequest(error);

  const payer = payerFor(database, keys.ParentClubKey, keys.memberKey);
  const session = getSession(database, keys)?.SessionName ?? '';
  // The wallet is touched only in 'Wallet' mode. If it can't pay, the function returns before any
  // date is booked.
  if (mode === 'Wallet' && !payFromWallet(database, payer, textOf(order['amount']), session)) {
    return badRequest("There isn't enough in your wallet.");
  }
  // Runs before the receipt, which shows the number it returns. That number also replaces any
  // `PAYMENT_REF_NUMBER` the app sent.
  const PAYMENT_REF_NUMBER = recordDates(database, order, mode);
  sendReceipt({ ...receipt, PAYMENT_REF_NUMBER }, context);
  return ok(true);
};

/** Returns a message for the member if the dates can't be paid, or if their price has changed. */
function validateOrder(database: RecordTree, order: Fields): string | undefined {
  const error = validateDates(database, placeIn(order), keysOfDates(order));
  if (error) return error;
  // A date that the member has removed on another phone. Paying would book it again.
  const booked = bookedDates(database, order);
  const wereBooked = Object.values(fieldsOf(order['BookedDates'])).map(textOf);
  // Only dates that were booked at checkout matter. If A was booked and B was new, losing A stops
  // the payment, but B not being booked is expected.
  if (wereBooked.some((key) => !booked.includes(key))) return "These dates aren't booked any more.";
  const charges = textOf(fieldsOf(order['EmailObj'])['TOTAL_CHARGES_AMOUNT']);
  // The order's amount includes the charges. Dates for 20.00 with charges of 0.50 need an amount
  // of 20.50.
  const total = moneyText(sumOf([currentPrice(database, order), charges]));
  return moneyText(textOf(order['amount'])) === total ? undefined : PRICE_CHANGED;
}

function currentPrice(database: RecordTree, order: Fields): string {
  // Pairs each date's key with the amount that the app showed for it. If a key came twice, the
  // last amount would count.
  const shown = datesIn(order).map((date) => [textOf(date['SessionKey']), textOf(date['Amount'])]);
  return priceOfDates(database, placeIn(order), Object.fromEntries(shown));
}

/** Books the new dates and records the payment. Returns the order number. */
function recordDates(database: RecordTree, order: Fields, mode: string): string {
  const keys = placeIn(order);
  // Dates are booked first, so that they're on the place by the time their payment is recorded.
  bookDates(database, keys, keysOfDates(order));
  // One item per date, with its own amount and without charges. Two dates at 10.00 with a charge
  // of 0.50 give two items of 10.00 and a `TotalAmount` of 20.50.
  const items = datesIn(order).map((date) => ({
    ...paidItem(database, keys, textOf(date['Amount'])),
    WeeklySessionKey: textOf(date['SessionKey']),
    WeeklySessionName: textOf(date['SessionName']),
    Discount: order['discount'] ?? null,
  }));
  return recordPayment(database, items, {
    PaymentMode: mode,
    PaymentOption: 102,
    ExtraCharge: textOf(fieldsOf(order['EmailObj'])['TOTAL_CHARGES_AMOUNT']) || '0.00',
    TotalAmount: textOf(order['amount']),
  });
}

/** Free bookings have another format: they send the whole place, with the dates in it. */
function datesIn(order: Fields): readonly Fields[] {
  const sent = fieldsOf(order['WeeklySessions']);
  // A `Sessions` field marks the free format. Its rows are renamed below to the fields of the paid
  // format, so the other functions needn't know the difference.
  if (!('Sessions' in sent)) return Object.values(sent).map(fieldsOf);
  return Object.values(fieldsOf(sent['Sessions'])).map((row) => {
    const { Key, AmountDue, IndividualSession } = fieldsOf(row);
    return { SessionKey: Key, Amount: AmountDue, SessionName: IndividualSession };
  });
}

/** The ordered dates that the person already has. The payment books the others. */
function bookedDates(database: RecordTree, order: Fields): string[] {
  const place = getPlace(database, placeIn(order));
  return keysOfDates(order).filter((key) => isBooked(place, key));
}

function keysOfDates(order: Fields): string[] {
  return datesIn(order).map(({ SessionKey }) => textOf(SessionKey));
}

/** `cochKey` isn't a typo: the app spells it like this. */
function placeIn(sent: Fields): EnrolmentKeys {
  // The one place that translates the app's spellings into the keys used for places and sessions.
  // The session type is fixed, whatever the order says.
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
