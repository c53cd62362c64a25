/*
 * Turns small payment records into receipts and checks the texts that a member would read, then
 * checks which payments are listed for a place. The pure functions get hand-written records; the
 * last case runs the injectable service on an in-memory database with Sam signed in. Amounts are
 * compared as texts, so the decimals count too: computed fees have two, while recorded amounts
 * such as '2.5' or '60' pass through as they are.
 */
import { TestBed } from '@angular/core/testing';
import { filter, firstValueFrom } from 'rxjs';
import { DATABASE } from '../../../services/cloud/database.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import type { EnrolmentRow } from '../enrolment-rows.ts';
import type { SessionPaymentRequest } from '../payment/session-payment-request.ts';
import { paymentsOf } from './paid-part.ts';
import { sessionReceipt, SessionReceipts } from './session-receipt.ts';

const discount = (DiscountName: string, DiscountApplied: string, more = {}) => ({
  DiscountName,
  DiscountApplied,
  Discount: '10 %',
  ...more,
});

/**
 * Makes a receipt for one item. Fields in `item` replace the item's defaults, and fields in
 * `request` replace those of the payment, so a case that passes its own `SessionDetails` drops the
 * default item altogether.
 */
function receipt(request: object, item: object) {
  const SessionDetails = {
    first: {
      SessionName: 'Junior Tennis',
      MemberKey: 'mia',
      PaymentDate: '2025-3-7',
      SessionFee: '45.00',
      ...item,
    },
  };
  return sessionReceipt(
    { TotalAmount: '45.00', SessionDetails, ...request } as unknown as SessionPaymentRequest,
    (key) => `the name of ${key}`,
  );
}

it('shows what a place cost before its discounts', () => {
  // The fee on the receipt is what was paid plus both discounts: 45.00 + 5.00 + 2.5 = 52.50.
  const Discount = { a: discount('Sibling', '5.00'), b: discount('Early', '2.5') };
  expect(receipt({ PaymentMode: 'Cash', OrderNo: 'QRN1' }, { Discount })).toEqual({
    items: [
      {
        name: 'Junior Tennis',
        paidOn: '7-Mar-2025',
        memberName: 'the name of mia',
        fee: '52.50',
        installments: [],
        discounts: [
          { name: 'Sibling', value: '10 %', amount: '5.00' },
          { name: 'Early', value: '10 %', amount: '2.5' },
        ],
      },
    ],
    discounts: [],
    extraCharge: '0.00',
    total: '45.00',
    mode: 'Cash',
    orderNumber: 'QRN1',
  });
});

it('shows the discounts of a weekly payment once, for all of its dates', () => {
  // `DiscountOn` wins over the recorded '10 %' and becomes '2 Sessions'. The 5.00 isn't added back
  // to the fee of the date, because the discount belongs to the whole payment and is listed beside
  // the items.
  const Discount = { a: discount('Two dates', '5.00', { DiscountOn: 2 }) };
  const item = { WeeklySessionName: 'Week 3', SessionFee: '45', Discount };
  expect(receipt({ PaymentOption: '102', ExtraCharge: '1.20' }, item)).toMatchObject({
    items: [{ name: 'Junior Tennis (Week 3)', fee: '45.00', discounts: [] }],
    discounts: [{ name: 'Two dates', value: '2 Sessions', amount: '5.00' }],
    extraCharge: '1.20',
  });
});

it.each([
  {
    of: 'two installments that were paid early',
    item: {
      HasAppliedFullSessionAmount: false,
      SessionFee: '180.00',
      Installment: {
        a: {
          InstallmentName: 'March',
          AmountPaid: '57.00',
          Discount: { a: discount('Early', '3.00') },
        },
        b: { InstallmentName: 'April', AmountPaid: '60.00' },
      },
    },
    shown: {
      fee: '120.00',
      installments: [
        { name: 'March', fee: '60.00' },
        { name: 'April', fee: '60.00' },
      ],
      discounts: [{ name: 'Early, March', value: '10 %', amount: '3.00' }],
    },
  },
  {
    of: 'all installments that were paid at once',
    item: {
      HasAppliedFullSessionAmount: true,
      SessionFee: '162',
      Discount: { a: discount('Club', '18.00') },
      Installment: {
        a: { InstallmentName: 'March', AmountPaid: '81.00' },
        b: { InstallmentName: 'April', AmountPaid: '81.00' },
      },
    },
    shown: {
      fee: '180.00',
      installments: [
        { name: 'March', fee: '90.00' },
        { name: 'April', fee: '90.00' },
      ],
      discounts: [{ name: 'Club', value: '10 %', amount: '18.00' }],
    },
  },
])('adds up the amounts of $of', ({ item, shown }) => {
  expect(receipt({ PaymentOption: 104 }, item).items).toMatchObject([shown]);
});

// The prices and the extra charge make 72.00 + 0.50 = 72.50. A total of 65.90 leaves a discount of
// 6.60, and a total of 72.50 leaves none to list.
it.each([
  { total: '65.90', discounts: [{ name: 'Paid together', value: '3 Months', amount: '6.60' }] },
  { total: '72.50', discounts: [] },
])('shows the discount on several months: $discounts', ({ total, discounts }) => {
  const months = ['Jan', 'Feb', 'Mar'].map((month) => ({
    SessionName: 'Badminton',
    MonthlySessionKey: `${month}-2027`,
    MemberKey: 'sam',
    SessionFee: '24.00',
  }));
  const header = { PaymentOption: 101, SubTotalAmount: '72.00', ExtraCharge: '0.50' };
  // Spreading the array makes a record with the keys 0, 1 and 2, the shape in which a payment
  // holds its items.
  const shown = receipt({ ...header, TotalAmount: total, SessionDetails: { ...months } }, {});
  expect(shown).toMatchObject({ discounts, total });
  expect(shown.items[2]).toMatchObject({ name: 'Badminton (Mar-2027)', fee: '24.00' });
});

// The expected order is newest first, with dates compared as dates: as text, '2025-10-2' would
// come before '2025-9-30'. Two installments with the number 'first' are one payment and appear
// once. One that awaits verification counts as a payment, one that is due doesn't. Empty numbers
// can't tell payments apart, so both of those entries stay.
it.each([
  { when: 'the place is due', place: { AmountPayStatus: 'Due' }, payments: [] },
  {
    when: 'the place is paid',
    place: { AmountPayStatus: 'Paid', TransactionNo: 'whole' },
    payments: ['whole'],
  },
  { when: 'no installment is paid', place: { Installment: [{ AmountPayStatus: 'Due' }] } },
  {
    when: 'four installments were paid with three payments',
    place: {
      ShowPaymentDetailsButton: true,
      Installment: [
        { AmountPayStatus: 'Paid', TransactionDate: '2025-10-2', TransactionNo: 'last' },
        { AmountPayStatus: 'Paid', TransactionDate: '2025-9-30', TransactionNo: 'first' },
        { AmountPayStatus: 'Paid', TransactionDate: '2025-9-30', TransactionNo: 'first' },
        {
          AmountPayStatus: 'Pending Verification',
          TransactionDate: '2025-9-30',
          TransactionNo: 'second',
        },
        { AmountPayStatus: 'Due', TransactionDate: '', TransactionNo: '' },
      ],
    },
    payments: ['last', 'second', 'first'],
  },
  {
    when: 'the club has recorded two payments without a key',
    place: {
      ShowPaymentDetailsButton: true,
      Installment: [
        { Key: 'a', AmountPayStatus: 'Paid', TransactionNo: '' },
        { Key: 'b', AmountPayStatus: 'Paid', TransactionNo: '' },
      ],
    },
    payments: ['', ''],
  },
])('shows the payments $payments when $when', ({ place, payments = [] }) => {
  const shown = paymentsOf(place as EnrolmentRow).map(({ TransactionNo }) => TransactionNo);
  expect(shown).toEqual(payments);
});

it("shows the family's names, and what the club has recorded without a payment request", async () => {
  // Mia is in Sam's family and 'nobody' isn't, so the third name has to stay empty.
  const database = new MemoryDatabase({
    PaymentGatewayInfo: {
      Session: {
        payment: {
          TotalAmount: '90.00',
          SessionDetails: {
            a: { SessionName: 'Tennis', MemberKey: 'sam', SessionFee: '45.00' },
            b: { SessionName: 'Tennis', MemberKey: 'mia', SessionFee: '45.00' },
            c: { SessionName: 'Tennis', MemberKey: 'nobody', SessionFee: '45.00' },
          },
        },
      },
    },
    Member: {
      pc: {
        riverside: { sam: { FamilyMember: { mia: { FirstName: 'Mia', LastName: 'Hartley' } } } },
      },
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  await signInSam();
  const receipts = TestBed.inject(SessionReceipts);
  // The family begins as an empty list, so an early receipt can lack Mia's name. The filter waits
  // for the receipt that has it.
  const { items } = await firstValueFrom(
    receipts
      .live({ TransactionNo: 'payment' })
      .pipe(filter((receipt) => receipt.items[1]?.memberName !== '')),
  );
  expect(items.map(({ memberName }) => memberName)).toEqual(['Sam Hartley', 'Mia Hartley', '']);
  // An empty number is never looked up, and the other two lead to no record. Either way the
  // receipt comes from the installment itself.
  for (const TransactionNo of ['', 'unknown', 'Receipt No. 12']) {
    const installment = { InstallmentName: 'June', AmountPaid: '60', PaidBy: 'Cash' };
    const byHand = { ...installment, TransactionNo, TransactionDate: '2025-6-3' };
    expect(await firstValueFrom(receipts.live(byHand))).toMatchObject({
      items: [{ name: 'June', paidOn: '3-Jun-2025', fee: '60.00' }],
      total: '60',
      mode: 'Cash',
    });
  }
});
