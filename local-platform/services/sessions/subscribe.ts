import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import {
  paymentSetupsPath,
  type PaymentSetup,
} from '../../../src/club/payment/choice/payment-setup.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { refusalOfCharge, takeCard } from '../cards/card-book.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { notePayment, paidItem } from '../payments/note-payment.ts';
import { receiptOf, sendReceipt } from '../payments/receipt.ts';
import { contactOf, memberName, payerFor, venueOf } from '../people.ts';
import { changePlace, placeAt } from './places.ts';

export const subscriptionGateways: Endpoint = ({ query }, { database }) =>
  done(subscriptionMethods(database, Object.fromEntries(query)));

/** The methods of an activity that charge a card month by month. */
export function subscriptionMethods(database: RecordTree, asked: Fields): PaymentSetup[] {
  const path = paymentSetupsPath({
    ParentClubKey: textOf(asked['parentClubKey']),
    ClubKey: textOf(asked['clubKey']),
    ActivityKey: textOf(asked['activityKey']),
  });
  return (Object.values(fieldsOf(database.read(path))) as PaymentSetup[]).filter(
    ({ PaymentGatewayName, SetupType, IsActive }) =>
      PaymentGatewayName === 'StripeConnect' && SetupType !== 'Court Booking' && IsActive,
  );
}

/** Takes the first payment of a card that pays the months to come too, and notes the subscription. */
export const subscribeToMonthlySession: Endpoint = ({ body }, platform) => {
  const { database } = platform;
  const order = fieldsOf(body);
  const keys = placeIn(order, database);
  const place = placeAt(database, keys);
  const months = Object.values(fieldsOf(order['Sessions'])).map(fieldsOf);
  if (!place?.IsActive || !months.length) return refused('There is no such place');
  if (Number(place.IsSubScribed) === 1) return refused('A card pays for this place already');
  const card = takeCard(database, order['source']);
  const refusal = card ? refusalOfCharge(database, card) : 'There is no such card';
  if (refusal) return refused(refusal);

  const total = textOf(order['amount']);
  const items = months.map(({ MonthKey, SessionFee }) => ({
    ...paidItem(database, keys, textOf(SessionFee)),
    MonthlySessionKey: textOf(MonthKey),
  }));
  const orderNo = notePayment(database, items, {
    PaymentMode: 'Online',
    PaymentCardType: textOf(order['PaymentCardType']),
    PaymentOption: 101,
    ExtraCharge: '0.00',
    TotalAmount: total,
  });
  changePlace(database, keys, { IsSubScribed: 1, IsCancelled: false });

  const { ParentClubKey: parentClub, memberKey } = keys;
  const receipt = receiptOf(
    {
      parentClub,
      payer: contactOf(database, parentClub, payerFor(database, parentClub, memberKey)),
      orderNumber: orderNo,
      lines: [
        {
          what: `${place.SessionName}, every month from now on`,
          whose: memberName(database, parentClub, memberKey),
          amount: total,
        },
      ],
      charge: '0.00',
      total,
    },
    'Online',
  );
  sendReceipt({ ...receipt }, platform);
  return done(true);
};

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
