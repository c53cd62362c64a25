/*
 * Expands a short list of offers into records by path. Each offer yields four lists for each venue
 * of its activity: payment methods, discounts, a bank account and email addresses. Charges for two
 * venues and a discount for one of them are added as separate entries. The constants further down
 * are read when the exported function runs, so it can't be called until the module has finished
 * loading.
 */
import type { GatewayName } from '../../src/club/payment/method/payment-setup.ts';
import type { Json } from '../database/record-tree.ts';
import { cardAccount } from '../services/cards/card-account.ts';
import { badminton, type DemoActivity, football, gym, restaurant, tennis } from './activities.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

const { parentClub, riverside, parkLane } = demoKeys;

/**
 * The same methods and discounts go to each venue of the activity, so an offer can't differ
 * between venues.
 */
interface Offer {
  readonly activity: DemoActivity;
  readonly methods: readonly Json[];
  readonly discounts: readonly Json[];
}

/** The payment methods, discounts and email addresses for each activity at each venue. */
export function activitySetup(): DemoRecords {
  // The two nested flatMap calls leave a flat list of path and value pairs, four for each activity
  // and venue. If two pairs have the same path, Object.fromEntries keeps the last, so a second
  // offer for the same activity would replace the first.
  return Object.fromEntries([
    ...offers.flatMap(({ activity: { key, name, venues }, methods, discounts }) =>
      venues.flatMap((venue) => [
        [`Activity/${parentClub}/${venue}/${key}/PaymentSetup`, listOf('PaymentSetup', methods)],
        [`Activity/${parentClub}/${venue}/${key}/Discount`, listOf('Discount', discounts)],
        [
          `BankDetails/Type2/${parentClub}/${venue}/ActivityBankDetails/${key}`,
          listOf('BankDetails', [{ ...bankAccount, AccountName: `QRN ${name}` }]),
        ],
        [
          `EmailSetup/Type2/${parentClub}/${venue}/ActivityEmailSetup/${key}`,
          listOf('EmailSetup', [addresses(name)]),
        ],
      ]),
    ),
    ...[riverside, parkLane].map((venue) => [
      `Club/Type2/${parentClub}/${venue}/Charges`,
      listOf('Charge', [
        { ChargeCode: '20001', AbsoluteValue: '0.20', PercentageValue: '1' },
        { ChargeCode: '20002', AbsoluteValue: '0.50', PercentageValue: '2' },
      ]),
    ]),
    // Only for members of this venue, whatever they pay for.
    [
      `Club/Type2/${parentClub}/${parkLane}/Discount`,
      listOf('ClubDiscount', [
        { DiscountCode: '10003', DiscountName: 'Park Lane', PercentageValue: '5', IsActive: true },
      ]),
    ],
  ]);
}

const cardTypes = listOf('CardType', [
  { PaymentGatewaySubCategoryCode: '5001', PaymentGatewaySubCategoryName: 'UK Debit' },
  { PaymentGatewaySubCategoryCode: '5000', PaymentGatewaySubCategoryName: 'UK Credit' },
]);

/**
 * The base for other card setups, which spread it and then override single fields. The copies are
 * shallow: they share the lists of card types and properties, so changing one of these in place
 * would change it for all of them.
 */
const card = {
  PaymentGatewayName: 'StripeConnect',
  SetupType: 'Session Management',
  PaymentSubCategory: cardTypes,
  Properties: listOf('Property', [cardAccount]),
  IsActive: true,
  IsEnable: true,
};

/**
 * IsEnable stays true even for an inactive method, such as the bank transfer for football.
 */
function method(PaymentGatewayName: GatewayName, IsActive = true) {
  return { PaymentGatewayName, SetupType: 'Session Management', IsActive, IsEnable: true };
}

/**
 * StripeConnect is in this list twice, and SetupType tells the two apart. The one for court
 * booking has no card types.
 */
const standardMethods = [
  card,
  { ...card, SetupType: 'Court Booking', PaymentSubCategory: null },
  method('BACS'),
  method('Cash'),
  method('CashTopup'),
  method('Childcare'),
];

// If a discount has both an absolute value and a percentage, the smaller deduction applies.
const sibling = { DiscountCode: '1002', DiscountName: 'Sibling', IsActive: true };
/**
 * Like the sibling discount, this has no value yet. Each offer adds its own after the spread and
 * can also switch the discount off there, as tennis does.
 */
const early = { DiscountCode: '1000', DiscountName: 'Early payment', IsActive: true };

/**
 * Badminton has both kinds of value. By the rule of the smaller deduction, its sibling discount
 * takes 3.00 off 30.00, because 10% is less than 5.00, but 5.00 off 80.00, where 10% would be
 * 8.00.
 */
const offers: readonly Offer[] = [
  {
    activity: tennis,
    methods: standardMethods,
    discounts: [
      { ...sibling, PercentageValue: '10' },
      { ...early, PercentageValue: '5', IsActive: false },
    ],
  },
  {
    activity: football,
    // Installments accept all of these methods, even the inactive bank transfer.
    methods: [
      card,
      method('RealEx'),
      method('paytm'),
      method('BACS', false),
      method('Cash'),
      method('Childcare'),
    ],
    discounts: [{ ...early, PercentageValue: '5' }],
  },
  {
    activity: badminton,
    methods: standardMethods,
    discounts: [
      { ...sibling, AbsoluteValue: '5.00', PercentageValue: '10' },
      { ...early, AbsoluteValue: '2.00', PercentageValue: '5' },
    ],
  },
  { activity: restaurant, methods: standardMethods, discounts: [] },
  {
    activity: gym,
    // Members pay bills with a card that they enter in the app.
    methods: [{ ...card, PaymentGatewayName: 'Stripe' }, method('BACS')],
    discounts: [],
  },
];

/**
 * Shared by all activities and venues. The account name is added for each activity when the
 * records are built.
 */
const bankAccount = {
  SortCode: '00-00-00',
  AccountNumber: '00000000',
  BankName: 'Bank of the Demo Club',
  InstructionForMembers: 'Please use the name of the person taking part as the reference.',
};

/**
 * Just the two addresses for members' sessions depend on the activity. Its name in lower case
 * becomes the part before the @, so it has to be valid there, without spaces for example.
 */
function addresses(activity: string) {
  const office = `${activity.toLowerCase()}@qrn.example`;
  return {
    MemberSessionEnrollment: office,
    MemberForSessionQuery: office,
    SchoolSessionQuery: 'schools@qrn.example',
    SessionOnlinePayment: 'payments@qrn.example',
    SchoolSessionBookingPayment: 'payments@qrn.example',
    HolidaycampBookingPayment: 'camps@qrn.example',
    CourtBooking: 'courts@qrn.example',
  };
}
