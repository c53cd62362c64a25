/*
 * Checks how a booking's order becomes a payment request, and how a chosen payment method changes
 * it. The fixtures form a chain: `slot`, `booker` and `court` go into `order`, and `order` gives
 * `free`, the request without a method that the later tests start from. The last test checks only
 * the sum of the prices.
 */
import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import {
  bookingTotal,
  courtPaymentRequest,
  paymentSlot,
  withPaymentMethod,
} from './court-payment-request.ts';

/**
 * The mix of numbers and texts is deliberate input: the first test expects `paymentSlot` to pass
 * these times and the price on unchanged.
 */
const slot = {
  StartHour: 9,
  StartMin: '00',
  EndHour: 10,
  EndMin: 30,
  Price: '10',
  BlockedKey: 'hold',
};
/**
 * The booker's club differs from the court's, 'riverside' and 'park', so the expected `clubKey`
 * shows that the request takes the court's.
 */
const booker = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
} as const;
const court = {
  $key: 'one',
  CourtName: 'Court 1',
  ClubName: 'Park Lane',
  ClubKey: 'park',
  ActivityKey: 'tennis',
  ParentClubkey: 'pc',
};
/**
 * `court` is 'one' while the slot is on 'two', so the two `courtKey` values in the request can't
 * be mixed up. The guest fee '1' is expected as the number 1, and the omitted floodlight fee as 0.
 * In `extras`, the zero `guestPrice` and `noofGuest` are left out of the request.
 */
const order = {
  booker,
  court,
  bookedCourts: ['Court 2'],
  total: 12.5,
  currencyCode: 'GBP',
  shares: [{ Key: 'sam', eachSplit: 12.5 }],
  extras: { guestPrice: 0, floodLightPrice: 2.5, noofGuest: 0, date: '2027-03-05' },
  slots: [
    paymentSlot(slot, { courtKey: 'two', day: new Date(2027, 2, 5, 12).getTime() }, { guest: '1' }),
  ],
};
const free = courtPaymentRequest(order);

it('has the fields that the platform expects', () => {
  expect(free).toEqual({
    parentClubKey: 'pc',
    clubKey: 'park',
    activityKey: 'tennis',
    courtKey: 'one',
    setupKey: 'blank',
    amount: 12.5,
    paymentMode: 'blank',
    discount: '0',
    description: 'booking court',
    currency: 'GBP',
    source: 'tok_reg',
    bookingParentMemberKey: 'sam',
    CourtName: 'Court 2',
    VanueName: 'Park Lane',
    members: [{ memberKey: 'sam', amount: 12.5 }],
    ExtraProperties: { floodLightPrice: 2.5, date: '2027-03-05' },
    slots: [
      {
        Price: '10',
        StartHour: 9,
        StartMin: '00',
        endHour: 10,
        endMin: 30,
        blockedKey: 'hold',
        courtKey: 'two',
        date: `${new Date(2027, 2, 5, 12).getTime()}`,
        floodlightprice: 0,
        guestprice: 1,
        FormattedSlotDate: 'Fri 5 Mar',
      },
    ],
  });
});

it.each([
  { bookedCourts: ['Court 2'], CourtName: 'Court 2' },
  { bookedCourts: ['Court 2', 'Court 2'], CourtName: 'Court 2' },
  { bookedCourts: ['Court 4', 'Court 2', 'Court 4'], CourtName: 'Court 4, Court 2' },
])('names each booked court once: $CourtName', ({ bookedCourts, CourtName }) => {
  expect(courtPaymentRequest({ ...order, bookedCourts }).CourtName).toBe(CourtName);
});

const account = { one: { Currency: 'EUR' } };

it.each([
  { by: 'StripeConnect', Properties: account, currency: 'EUR', source: 'n/a' },
  { by: 'StripeConnect', currency: '', source: 'n/a' },
  { by: 'BACS', currency: 'blank', source: '' },
  { by: 'Cash', currency: 'GBP', source: '' },
  { by: 'CashTopup', currency: 'GBP', source: '' },
])(
  'pays by $by in "$currency", even after another method was tried',
  ({ by, Properties, ...own }) => {
    const method = { $key: 'row', PaymentGatewayName: by, Properties } as PaymentMethod;
    // This first choice sets the source to 'n/a'. The cash row would keep that value, and lose its
    // 'GBP', if the second call didn't set both fields again.
    const earlier = withPaymentMethod(
      { $key: 'x', PaymentGatewayName: 'StripeConnect' },
      free,
      'GBP',
    );
    const { setupKey, paymentMode, ...request } = withPaymentMethod(method, earlier, 'GBP');
    expect({ setupKey, paymentMode }).toEqual({ setupKey: 'row', paymentMode: by });
    expect(request).toMatchObject(own);
  },
);

it('adds up prices without rounding errors', () => {
  // Without a third number, `guest` is undefined and must add nothing. Plain addition of 1.1 and
  // 2.2 gives 3.3000000000000003, so the expected 3.3 needs an exact sum.
  const total = (...[slots, lights, guest]: number[]) =>
    bookingTotal({ amountOfAllSlots: slots, amountOfFloodLights: lights, guestprice: guest });
  expect([total(1.1, 2.2), total(10, 2.5, 0)]).toEqual([3.3, 12.5]);
});
