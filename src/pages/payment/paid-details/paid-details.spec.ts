/*
 * Renders the paid details page for many ways of paying and compares its lines, in order, with the
 * expected text. The table gives a place and the lines it should show, and the test body stores
 * the payments that the places point to through their TransactionNo. The helpers at the top build
 * payment items, months and dates, so the amounts in the table follow from numbers in two places.
 * A last test covers payments that can't be read.
 */
import { TestBed } from '@angular/core/testing';
import type { PaidPlace } from '../../../club/enrolment/receipt/paid-place.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { PaidDetails } from './paid-details.ts';

/**
 * Builds one item of a stored payment. The extra fields are spread last, so they can add a
 * discount or replace a default.
 */
const item = (MemberKey: string, SessionFee: number, fields = {}) => ({
  SessionKey: 'red',
  MemberKey,
  SessionFee,
  PaymentDate: '2024-3-5',
  ...fields,
});
/**
 * Refers to clubDiscount before its declaration, which works because month is first called inside
 * a test. The fee of 25 is what remains after the club's 1.00, so two months show a session fee of
 * 2 × 26 = 52.00.
 */
const month = (name: string) => item('mia', 25, { MonthlySessionKey: name, ...clubDiscount });
/**
 * Mia's item in the card payment has a fee of 9 with these already taken off. The page adds them
 * back for the session fee: 9 + 2.50 + 1.00 = 12.50.
 */
const Discount = {
  a: { DiscountName: 'Sibling', DiscountApplied: '2.5' },
  b: { DiscountName: 'Early', DiscountApplied: '1.00' },
};
const clubDiscount = { Discount: { a: { DiscountName: 'Club', DiscountApplied: '1.00' } } };
const place = { $key: 'red', MemberKey: 'mia', SessionName: 'Junior Tennis', SessionFee: '12.5' };
const known = ['Description : Junior Tennis', 'Session Fee : £12.50'];
/**
 * Lines for a place whose payment was found: the fee comes from the payment and replaces the
 * place's own 12.50. The table calls this while the module loads, so it must stand above the table
 * and below known.
 */
const withFee = (fee: string) => ['Payment Date : 2024-3-5', known[0]!, `Session Fee : £${fee}`];
/**
 * One month of a place, paid with 24.00. In the case with a third month paid later, the three
 * months make 72.00, the two payments add charges of 0.50 + 0.54 = 1.04, and the joint discount
 * takes off 3.00, which gives 70.04.
 */
const paidMonth = (PayByDate: string) => ({
  IsActive: true,
  Month: '',
  Days: 'Tue',
  PayByDate,
  ...({ AmountPayStatus: 'Paid', AmountPaid: '24.00' } as const),
});

/**
 * One date of a weekly session. Two of them make 17.00, and only the one paid online brings a
 * charge, so the page ends at 17.00 + 0.54 = 17.54.
 */
const paidDate = {
  SessionDate: '2024-03-05',
  AmountPayStatus: 'Paid',
  AmountPaid: '8.50',
} as const;

// Places paid in parts list each part with its own amount: installments of 60.00 and 54.00 plus
// July's charge of 0.54 give 114.54. April is stored before March in one case but shown after it,
// so the stored order doesn't decide. A reference that matches no payment, or a payment for
// another session, leaves just the description and the place's own fee, without an amount paid.
it.each<{ when: string; paidInformation?: PaidPlace; shown: string[] }>([
  {
    when: 'a card paid for two children at once',
    paidInformation: { ...place, TransactionNo: 'card' },
    shown: [
      ...withFee('12.50'),
      'Payment Mode : Online',
      'Credit Card Charges: £0.09',
      'Sibling Discount : £2.50',
      'Early Discount : £1.00',
      'Amount Paid: £9.09',
    ],
  },
  {
    when: 'the person is unknown',
    paidInformation: { $key: 'red', TransactionNo: 'cash' },
    shown: [
      'Payment Date : 2024-3-5',
      'Session Fee : £10.00',
      'Payment Mode : Cash',
      'Amount Paid: £10.00',
    ],
  },
  {
    when: 'all installments were paid at once',
    paidInformation: { ...place, TransactionNo: 'whole' },
    shown: [...withFee('180.00'), 'Payment Mode : Online', 'Amount Paid: £180.00'],
  },
  {
    when: 'the installments were paid separately',
    paidInformation: {
      $key: 'red',
      SessionName: 'Academy',
      PaymentOption: 104,
      Installment: {
        one: { IsActive: true, InstallmentName: 'June', AmountPayStatus: 'Paid', AmountPaid: '60' },
        two: {
          IsActive: true,
          InstallmentName: 'July',
          AmountPayStatus: 'Paid' as const,
          AmountPaid: '54',
          TransactionNo: 'july',
        },
      },
    },
    shown: [
      'Description : Academy',
      'Credit Card Charges: £0.54',
      'June : £60.00',
      'July : £54.00',
      'Amount Paid: £114.54',
    ],
  },
  {
    when: 'each month was paid separately',
    paidInformation: {
      $key: 'red',
      SessionName: 'Squad',
      PaymentOption: 101,
      MonthlySession: { 'Apr-2024': paidMonth('2024-04-5'), 'Mar-2024': paidMonth('2024-03-5') },
    },
    shown: ['Description : Squad', 'Mar-2024 : £24.00', 'Apr-2024 : £24.00', 'Amount Paid: £48.00'],
  },
  {
    when: 'two months were paid at once, and a third one later',
    paidInformation: {
      $key: 'red',
      SessionName: 'Squad',
      PaymentOption: 101,
      TransactionNo: 'july',
      MonthlySession: {
        'Jan-2024': { ...paidMonth('2024-01-5'), TransactionNo: 'months' },
        'Feb-2024': { ...paidMonth('2024-02-5'), TransactionNo: 'months' },
        'Mar-2024': { ...paidMonth('2024-03-5'), TransactionNo: 'july' },
      },
    },
    shown: [
      'Description : Squad',
      'Credit Card Charges: £1.04',
      'Jan-2024 : £24.00',
      'Feb-2024 : £24.00',
      'Mar-2024 : £24.00',
      'Paid together Discount : £3.00',
      'Amount Paid: £70.04',
    ],
  },
  {
    when: 'each date was paid separately',
    paidInformation: {
      $key: 'red',
      SessionName: 'Cardio',
      PaymentOption: 102,
      TransactionNo: 'july',
      WeeklySession: {
        a: { ...paidDate, SessionName: 'Week 1', TransactionNo: 'cash' },
        b: { ...paidDate, SessionName: 'Week 2', TransactionNo: 'july' },
      },
    },
    shown: [
      'Description : Cardio',
      'Credit Card Charges: £0.54',
      'Week 1 : £8.50',
      'Week 2 : £8.50',
      'Amount Paid: £17.54',
    ],
  },
  {
    when: 'the club has typed a reference',
    paidInformation: { ...place, TransactionNo: 'Receipt No. 12' },
    shown: known,
  },
  {
    when: 'two months were paid at once',
    paidInformation: { ...place, TransactionNo: 'months' },
    shown: [
      ...withFee('52.00'),
      'Payment Mode : Online',
      'Credit Card Charges: £0.50',
      'Club Discount : £1.00',
      'Club Discount : £1.00',
      'Paid together Discount : £3.00',
      'Amount Paid: £47.50',
    ],
  },
  {
    when: 'two dates were paid at once',
    paidInformation: { ...place, TransactionNo: 'dates' },
    shown: [
      ...withFee('17.00'),
      'Payment Mode : Cash',
      'Club Discount : £1.00',
      'Amount Paid: £16.00',
    ],
  },
  {
    when: 'the payment was for something else',
    paidInformation: { ...place, $key: 'orange', TransactionNo: 'card' },
    shown: known,
  },
  {
    when: 'the place has no payment key',
    paidInformation: { ...place, TransactionNo: '' },
    shown: known,
  },
  { when: 'it was opened without a place', shown: [] },
])('shows $shown when $when', async ({ paidInformation, shown }) => {
  const family = new PayingFamily();
  // An extra charge belongs to the whole payment and is split by fee. The card payment has fees of
  // 10 + 9 = 19 and a charge of 0.19, so Mia's part is 0.09 and her total 9.09. For the two
  // months, 50.00 + 0.50 − 47.50 leaves 3.00 that the items don't explain, and this becomes the
  // discount for paying together. The two dates both carry the club discount, yet it counts once:
  // 17.00 − 1.00 = 16.00.
  family.database.records.write('PaymentGatewayInfo/Session', {
    card: {
      PaymentMode: 'Online',
      ExtraCharge: '0.19',
      SessionDetails: { one: item('leo', 10), two: item('mia', 9, { Discount }) },
    },
    july: {
      PaymentMode: 'Online',
      ExtraCharge: '0.54',
      SessionDetails: { one: item('mia', 54) },
    },
    whole: {
      PaymentMode: 'Online',
      SessionDetails: {
        one: {
          SessionKey: 'red',
          MemberKey: 'mia',
          PaymentDate: '2024-3-5',
          SessionFee: '180',
          HasAppliedFullSessionAmount: true,
        },
      },
    },
    cash: { PaymentMode: 'Cash', SessionDetails: { one: item('leo', 10) } },
    // Three pounds off for both months, and one off the two dates.
    months: {
      PaymentMode: 'Online',
      PaymentOption: 101,
      TotalAmount: '47.50',
      ExtraCharge: '0.50',
      SubTotalAmount: '50.00',
      SessionDetails: { one: month('Jan'), two: month('Feb') },
    },
    dates: {
      PaymentMode: 'Cash',
      PaymentOption: 102,
      TotalAmount: '16.00',
      SessionDetails: { one: item('mia', 8.5, clubDiscount), two: item('mia', 8.5, clubDiscount) },
    },
  });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  const page = await showPage(PaidDetails, { paidInformation });
  const element = page.nativeElement as HTMLElement;
  const names = [...element.querySelectorAll('dt')];
  // Pairs each name with the element right after it, so a value that is missing or out of place
  // shows up as a wrong line.
  const lines = names.map((name) => `${name.textContent} ${name.nextElementSibling?.textContent}`);
  expect(lines.map((line) => line.replace(/\s+/g, ' ').trim())).toEqual(shown);
  // Without a place there is no button to tap, hence the optional call and the expectation that no
  // navigation happened.
  element.querySelector<HTMLElement>('.footer .button')?.click();
  expect(family.opened).toEqual(paidInformation ? [['back']] : []);
});

it('shows no total if the payment fails to load', async () => {
  allowLoggedError('A read failed');
  const family = new PayingFamily();
  family.database.failingReads = ['PaymentGatewayInfo'];
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The month needs a TransactionNo, because without a payment key no read would start and nothing
  // could fail. Its name comes from the place itself and still appears, but the amount paid is
  // left out.
  const MonthlySession = { 'Mar-2024': { ...paidMonth('2024-03-5'), TransactionNo: 'card' } };
  await showPage(PaidDetails, { paidInformation: { PaymentOption: 101, MonthlySession } });
  expect(texts('dt')).toEqual(['Mar-2024 :']);
  expect(texts('main')).toEqual([expect.stringContaining("We can't reach the club")]);
});
