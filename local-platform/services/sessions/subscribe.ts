/*
 * Runs monthly card payments for a group session: one endpoint lists the payment setups that
 * qualify, the other takes the first payment and marks the place as subscribed. The second works
 * in a fixed order: it finds the place, compares the sent months with the stored prices, charges
 * the card, records the payment, flags the place and sends a receipt. Every refusal comes before
 * the payment is recorded. The `IsSubScribed` flag set near the end is also what refuses a later
 * request for the same place.
 */
import type { EnrolmentKeys, MemberSession } from '../../../src/club/enrolment/enrolment-record.ts';
import { isSameAmount } from '../../../src/club/money/money.ts';
import {
  type PaymentSetup,
  paymentSetupsPath,
} from '../../../src/club/payment/method/payment-setup.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { resolveCard, tryCharge } from '../cards/card-store.ts';
import type { Endpoint } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { receiptOf, sendReceipt } from '../payments/receipt.ts';
import { paidItem, recordPayment } from '../payments/record-payment.ts';
import { PRICE_CHANGED } from '../payments/validate-price.ts';
import { contactOf, memberName, payerFor, venueOf } from '../people.ts';
import { getPlace, updatePlaceCopies } from './places.ts';

export const subscriptionGateways: Endpoint = ({ query }, { database }) =>
  ok(subscriptionMethods(database, Object.fromEntries(query)));

/** The activity's payment methods that can charge a card every month. */
export function subscriptionMethods(database: RecordTree, keys: Fields): PaymentSetup[] {
  const path = paymentSetupsPath({
    ParentClubKey: textOf(keys['parentClubKey']),
    ClubKey: textOf(keys['clubKey']),
    ActivityKey: textOf(keys['activityKey']),
  });
  // A club or activity without stored setups gives an empty list, because a missing record is read
  // as `{}`.
  return Object.values(database.read<Record<string, PaymentSetup>>(path) ?? {}).filter(
    ({ PaymentGatewayName, SetupType, IsActive }) =>
      PaymentGatewayName === 'StripeConnect' && SetupType !== 'Court Booking' && IsActive,
  );
}

/** Takes the first payment and starts the subscription. From then on, the card pays every month. */
export const subscribeToMonthlySession: Endpoint = ({ body }, context) => {
  const { database } = context;
  const order = fieldsOf(body);
  const keys = placeIn(order, database);
  const place = getPlace(database, keys);
  const months = Object.values(fieldsOf(order['Sessions'])).map(fieldsOf);
  // An empty list of months must stop here: `some` is false for an empty list, so the price check
  // below would let the order through to the charge.
  if (!place?.IsActive || !months.length) return badRequest("We can't find this place.");
  // `Number` makes `1` and `'1'` equal. A missing flag becomes `NaN`, which isn't 1, so the order
  // goes on.
  if (Number(place.IsSubScribed) === 1)
    return badRequest("You're already paying for this place by card.");
  if (months.some((month) => !isCurrentPrice(month, place))) return badRequest(PRICE_CHANGED);
  const card = resolveCard(database, order['source']);
  // The card is charged only after the checks on place and price, so that an order refused by them
  // never reaches it.
  const error = card
    ? tryCharge(database, card)
    : "We can't find this card. Please enter it again.";
  if (error) return badRequest(error);

  const total = textOf(order['amount']);
  const items = months.map(({ MonthKey, SessionFee }) => ({
    ...paidItem(database, keys, textOf(SessionFee)),
    MonthlySessionKey: textOf(MonthKey),
  }));
  const orderNo = recordPayment(database, items, {
    PaymentMode: 'Online',
    PaymentCardType: textOf(order['PaymentCardType']),
    PaymentOption: 101,
    ExtraCharge: '0.00',
    TotalAmount: total,
  });
  // The `1` is the value that the check above looks for. `IsCancelled` is reset in the same step,
  // so that a `true` left on the place doesn't stay beside the new subscription.
  updatePlaceCopies(database, keys, { IsSubScribed: 1, IsCancelled: false });

  const { ParentClubKey: parentClub, memberKey } = keys;
  const receipt = receiptOf(
    {
      parentClub,
      payer: contactOf(database, parentClub, payerFor(database, parentClub, memberKey)),
      orderNumber: orderNo,
      lines: [
        {
          description: `${place.SessionName}, monthly until you cancel`,
          forMember: memberName(database, parentClub, memberKey),
          amount: total,
        },
      ],
      charge: '0.00',
      total,
    },
    'Online',
  );
  sendReceipt({ ...receipt }, context);
  return ok(true);
};

/**
 * `Fee` wins over `SessionFee` if both are sent: with `Fee` 30.00 and `SessionFee` 25.00, 30.00 is
 * compared with the month's `AmountDue`.
 */
function isCurrentPrice({ MonthKey, Fee, SessionFee }: Fields, place: MemberSession): boolean {
  const month = place.MonthlySession?.[textOf(MonthKey)];
  return isSameAmount(month?.AmountDue, textOf(Fee ?? SessionFee));
}

/**
 * The member's own venue is looked up in the database, while the other keys come from the order.
 */
function placeIn(order: Fields, database: RecordTree): EnrolmentKeys {
  const [parentClub, member] = [textOf(order['parentclubKey']), textOf(order['memberKey'])];
  return {
    ParentClubKey: parentClub,
    ClubKey: textOf(order['clubKey']),
    CoachKey: textOf(order['coachKey']),
    SessionType: 'Group',
    sessionKey: textOf(order['sessionKey']),
    memberKey: member,
    memberClubKey: venueOf(database, parentClub, member),
  };
}
