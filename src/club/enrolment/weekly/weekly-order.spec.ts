/*
 * Checks the two steps from selected dates to a payment request: `bookingOf` sums up the dates,
 * and `weeklyPaymentRequest` adds the payer, the amounts and the email. Both tests share one
 * booking, which is built when the module loads, so a change to the dates or the place affects
 * both.
 */
import { termToPay } from '../../../testing/paying-family.ts';
import type { Person } from '../../member/person-record.ts';
import { bookingOf, type WeeklyOrder, weeklyPaymentRequest } from './weekly-order.ts';

/**
 * `bookingOf` keeps items with `PaymentOption` 102 and drops the others, so the dates need it to
 * show up in the booking.
 */
const date = (key: string, name: string, fee: string) =>
  termToPay('Mia', {
    PaymentOption: 102,
    WeeklySessionKey: key,
    IndividualSession: name,
    UserName: 'Mia Hartley',
    SessionFee: fee,
  });
/**
 * There is no venue or activity here: `bookingOf` takes those from the first date, and `termToPay`
 * supplies them.
 */
const place = { sessionkey: 'cardio', key: 'mia', CoachKey: 'ana', SessionName: 'Cardio Tennis' };
const booking = bookingOf(
  [date('w1', 'Week 1', '8.50'), date('w2', 'Week 2', '10.00')],
  place,
  'setup',
);

it('lists every date with its own price', () => {
  expect(booking).toEqual({
    description: 'Cardio Tennis-WeeklySession:Mia Hartley-Week 1,Week 2',
    sessionkey: 'cardio',
    cochKey: 'ana',
    memberKey: 'mia',
    memberClubKey: 'riverside',
    activityKey: 'tennis',
    setupKey: 'setup',
    WeeklySessions: [
      { SessionKey: 'w1', Amount: '8.50', SessionName: 'Week 1' },
      { SessionKey: 'w2', Amount: '10.00', SessionName: 'Week 2' },
    ],
  });
});

it('sends the payer, the total and the receipt with the booking', () => {
  // The email contains the current day, so the clock has to stand still. The expected date has no
  // leading zeros.
  vi.useFakeTimers({ now: new Date('2024-03-05T12:00') });
  // The order has no `amount`, so the request falls back to the receipt's total: 18.50 - 1.00 +
  // 0.50 = 18.00.
  const order: WeeklyOrder = {
    booking,
    parentClubKey: 'pc',
    clubKey: 'riverside',
    discounts: [{ DiscountAmt: '0.50' }],
    receipt: {
      method: 'Online',
      subtotal: '18.50',
      discount: '1.00',
      charges: '0.50',
      total: '18.00',
      lines: ['Mia Hartley: Week 1', 'Mia Hartley: Week 2'],
    },
  };
  const sam = { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' } as Person;
  // The payer's venue differs from the booking's on purpose. The request has to keep "riverside"
  // for the participant, and "park" would show that the fallback was used.
  const payer = { record: sam, parentClubKey: 'pc', clubKey: 'park', currency: 'GBP' };
  expect(weeklyPaymentRequest(order, payer)).toEqual({
    ...booking,
    amount: '18.00',
    currency: 'GBP',
    source: 'tok_visa',
    parentclubKey: 'pc',
    clubKey: 'riverside',
    discount: [{ DiscountAmt: '0.50' }],
    EmailObj: {
      CUSTOMER_NAME: 'Sam Hartley',
      PAYMENT_REF_NUMBER: '',
      PAYMENT_DATE: '2024-3-5',
      SUB_TOTAL_AMOUNT: '18.50',
      TOTAL_DISCOUNT_AMOUNT: '1.00',
      TOTAL_CHARGES_AMOUNT: '0.50',
      TOTAL_AMOUNT: '18.00',
      PAYMENT_METHOD: 'Online',
      CUSTOMER_EMAIL: 'sam@club.example',
      CLUB_OR_PARENT_CLUB_ID: 'pc',
      TYPE_OF_ENTITY: 0,
      SESSION_DETAILS_FROM_ClIENT_SIDE: [
        { SessionName: 'Mia Hartley: Week 1' },
        { SessionName: 'Mia Hartley: Week 2' },
      ],
    },
  });
  vi.useRealTimers();
});
