import { badminton, football, tennis } from './activities.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, parkLane } = demoKeys;

/** How members pay for an activity at a venue, and who gets the mails about it. */
export function activitySetup(): DemoRecords {
  return Object.fromEntries([
    ...[tennis, football, badminton].flatMap(({ key, name, venues }) =>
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
  ]);
}

const cardTypes = listOf('CardType', [
  { PaymentGatewaySubCategoryCode: '5001', PaymentGatewaySubCategoryName: 'UK Debit' },
  { PaymentGatewaySubCategoryCode: '5000', PaymentGatewaySubCategoryName: 'UK Credit' },
]);

const methods = [
  {
    PaymentGatewayName: 'StripeConnect',
    SetupType: 'Session Management',
    PaymentSubCategory: cardTypes,
    Properties: listOf('Property', [{ Currency: 'GBP' }]),
    IsActive: true,
    IsEnable: true,
  },
  ...['BACS', 'Cash', 'Childcare'].map((PaymentGatewayName) => ({
    PaymentGatewayName,
    SetupType: 'Session Management',
    IsActive: true,
    IsEnable: true,
  })),
];

// Without an absolute value the percentage applies.
const discounts = [
  { DiscountCode: '1002', DiscountName: 'Sibling', PercentageValue: '10', IsActive: true },
  { DiscountCode: '1000', DiscountName: 'Early payment', PercentageValue: '5', IsActive: false },
];

const bankAccount = {
  SortCode: '00-00-00',
  AccountNumber: '00000000',
  BankName: 'Bank of the Demo Club',
  InstructionForMembers: "Please give the order number and your child's name as the reference.",
};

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
