import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { type Billing, toOpenBill } from '../../../club/billing/bill-record.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { billPath, issueBill, miasBill, samsBill } from '../../../testing/bill.ts';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  formsTo,
  mockRequests,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, tap, toasts } from '../../../testing/screen.ts';
import { BillPaymentPage } from './billpayment.ts';

const tokens = `POST ${clubSettings.cardTokenURL}`;
const charge = 'POST /gateway/stripepayment/charge/our%20shop';
const cardMail = emailEndpoint('SendPaymentMail');
const cashMail = emailEndpoint('SendHolidayCampPaymentMail');
const charged = { response: 'Success', data: { status: 'succeeded' } };
const ownState = 'Bill/pc/riverside/shirt/shirt';

let family: PayingFamily;
let page: ComponentFixture<BillPaymentPage>;
let sent: readonly SentRequest[];
let asked: string[];
/** What the member says to every question. */
let says: boolean;

async function open(bill: object = samsBill, answer: unknown = charged): Promise<void> {
  sent = mockRequests({
    [tokens]: { id: 'token' },
    [charge]: answer,
    [cardMail]: 'Success',
    [cashMail]: 'Success',
  });
  page = await showPage(BillPaymentPage, { Bill: bill });
}

async function payByCard(): Promise<void> {
  await enterCard();
  await tap('Pay - ');
}

beforeEach(async () => {
  [asked, says] = [[], true];
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  issueBill(family);
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async (title, message) => {
    asked.push(`${title} ${message}`);
    return says;
  });
});

it.each([
  { whose: "the member's own bill", bill: samsBill, state: ownState, by: '' },
  {
    whose: "a child's bill",
    bill: miasBill,
    state: 'Bill/pc/riverside/sam/shirt',
    by: ' by Sam Hartley',
  },
  {
    whose: 'a bill on which the desk has typed the currency',
    bill: { ...samsBill, TotalAmount: '£25' },
    state: ownState,
    by: '',
  },
])('charges the card for $whose and notes it', async ({ bill, state, by }) => {
  await open(bill);
  expect(findAll('.footer')[0]?.textContent).toMatch(/Pay\s+£25\s*$/);
  await tap('Card 5000');
  await tap('Pay £25.50');
  expect(findAll<HTMLInputElement>('input')[0]?.value).toBe('Sam Hartley');
  await payByCard();

  const who = bill.MemberName;
  expect(formsTo(sent, charge)).toEqual([
    {
      token: 'token',
      amount: '25.50',
      currency: 'GBP',
      description: `Bill Payment for ${who}${by}`,
    },
  ]);
  const payment = {
    TotalAmount: '25',
    SubTotalAmount: '25',
    AmountPaid: '25',
    AmountDue: '0',
    IsPaid: true,
    PaymentMode: 'Stripe',
    OrderNo: expect.stringMatching(/^ABC\d+$/) as string,
    TransactionDate: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) as string,
  };
  expect(family.read(state)).toEqual({
    IsPaid: 'Paid',
    PaymentInfo: { ...bill, AmountPayStatus: 'Paid', PaymentGatewayInfo: payment },
  });
  expect([family.read('PaymentGatewayInfo'), family.read(billPath)]).toMatchObject([
    null,
    { IsPaid: 'Due' },
  ]);
  expect(formsTo(sent, cardMail)).toMatchObject([
    {
      PAYMENT_REF_NUMBER: payment.OrderNo,
      SUB_TOTAL_AMOUNT: '25',
      TOTAL_CHARGES_AMOUNT: '0.50',
      TOTAL_AMOUNT: '25.50',
      PAYMENT_METHOD: 'Stripe',
      CUSTOMER_EMAIL: 'sam@club.example,',
      'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]': `${who}: Purchase of:Club shirt - Billed on - Fri, 5th Mar`,
    },
  ]);
  expect(toasts()).toEqual(['Payment is successful']);

  // The member reads the thanks, and a tap behind them pays nothing.
  await tap('Pay - ');
  expect([formsTo(sent, charge).length, family.opened]).toEqual([1, []]);
  page.destroy();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

it.each<{ when: string; answer: unknown; told: unknown; asks: boolean }>([
  {
    when: 'the service says why',
    answer: { response: 'Failure', message: 'Your card was declined' },
    told: 'Your card was declined',
    asks: false,
  },
  {
    when: 'it refuses without a word',
    answer: { response: 'Failure' },
    told: "Your card wasn't charged. Please try again.",
    asks: false,
  },
  {
    when: 'the bank did not take it',
    answer: { response: 'Success', data: { status: 'failed' } },
    told: 'Please try again..',
    asks: false,
  },
  {
    when: 'the answer can not be read',
    answer: new Response('<html>'),
    told: expect.stringContaining('may have been charged'),
    asks: true,
  },
  {
    when: 'the connection was lost',
    answer: new TypeError('Failed to fetch'),
    told: expect.stringContaining('may have been charged'),
    asks: true,
  },
])('writes nothing when $when; the next try is asked about: $asks', async (row) => {
  allowLoggedError('The payment was not confirmed');
  await open(samsBill, row.answer);
  await tap('Pay £25');
  await payByCard();
  expect(toasts()).toEqual([row.told]);
  expect([family.read('Bill'), formsTo(sent, cardMail), family.opened]).toEqual([null, [], []]);
  expect(findAll<HTMLInputElement>('input')[1]?.value).toBe('4242424242424242');

  says = false;
  await tap('Pay - ');
  expect(formsTo(sent, charge)).toHaveLength(row.asks ? 1 : 2);
  expect(asked).toEqual(row.asks ? [expect.stringContaining('may have gone through')] : []);
});

it('names the order number of a payment that could not be noted, and asks before another one', async () => {
  allowLoggedError('A write was refused');
  family.database.refusedWrites = ['Bill'];
  await open();
  await tap('Pay £25');
  await payByCard();
  const [mail] = formsTo(sent, cardMail);
  expect(toasts()).toEqual([expect.stringContaining(mail!['PAYMENT_REF_NUMBER']!)]);

  says = false;
  await open();
  await tap('Pay £25');
  expect(asked).toEqual([expect.stringContaining('may have gone through')]);
  expect([findAll('input[placeholder]'), sent]).toEqual([[], []]);
});

it.each([
  { state: 'Paid', wantsTo: true, pays: 1 },
  { state: 'Pending Verification', wantsTo: false, pays: 0 },
])('asks once about a bill that it has seen $state', async ({ state, wantsTo, pays }) => {
  says = wantsTo;
  const earlier = { IsPaid: state, PaymentInfo: { PaymentGatewayInfo: { OrderNo: 'ABC1' } } };
  family.database.records.write(ownState, earlier);
  await open();
  await tap('Pay £25');
  if (wantsTo) await payByCard();
  expect(asked).toEqual([expect.stringMatching(/Pay again\? .*already been paid/)]);
  expect([formsTo(sent, charge).length, family.opened]).toEqual([pays, []]);
});

it.each<{ when: string; change: Record<string, Json>; told: string }>([
  { when: 'has noted its payment', change: { IsPaid: 'Paid' }, told: 'has already been paid' },
  { when: 'has withdrawn it', change: { IsActive: false }, told: 'no longer needs paying' },
  { when: 'has changed it', change: { TotalAmount: '20' }, told: 'has changed price' },
])('takes nothing when the club $when', async ({ change, told }) => {
  await open();
  family.database.records.merge(billPath, change);
  await tap('Pay £25');
  expect(toasts()).toEqual([`Club shirt (Sam Hartley) ${told}.`]);
  expect([sent, family.opened]).toEqual([[], [['reset']]]);
});

it('takes nothing for a bill whose price is no number, not even what the card costs', async () => {
  const bill = { ...samsBill, TotalAmount: 'on request' };
  issueBill(family, bill);
  await open(bill);
  await tap('Card 5000');
  await tap('Pay £');
  expect(toasts()).toEqual(['Club shirt (Sam Hartley) has no set price. Please contact the club.']);
  expect([sent, family.opened]).toEqual([[], [['reset']]]);
});

async function payInCash(): Promise<void> {
  await tap('Cash');
  await enter('textarea', 'In an envelope');
  await enter('select', 'Reception');
  await tap('Submit');
}

it('notes cash for the club to check', async () => {
  await open();
  await payInCash();
  const [[key, request] = ['', {}]] = family.requests('Billing/desk');
  expect(request).toEqual({
    TotalAmount: '25',
    SubTotalAmount: '0',
    IsPaid: false,
    TransactionNo: '',
    PaymentMode: 'Cash',
    OrderNo: expect.stringMatching(/^pc\d+$/) as string,
    PaymentOption: 101,
  });
  const status = 'Pending Verification';
  expect(family.read(ownState)).toEqual({
    IsPaid: status,
    PaymentInfo: { ...samsBill, AmountPayStatus: status, PaymentGatewayInfo: request },
  });
  expect(formsTo(sent, cashMail)).toMatchObject([
    { PAYMENT_REF_NUMBER: key, TOTAL_CHARGES_AMOUNT: '0.00', TOTAL_AMOUNT: '25' },
  ]);
  expect(toasts()).toEqual(['Cash payment successfully done.Thank you']);
  expect(family.opened).toEqual([['reset']]);
});

it('leaves empty what the club has not named on the bill', async () => {
  const { MemberName: _who, SelectedBillType: _what, Key: $key, ...unnamed } = samsBill;
  const sam = {
    kind: 'member',
    parentClubKey: 'pc',
    clubKey: 'riverside',
    memberKey: 'sam',
  } as const;
  const record: Partial<WithKey<Billing>> = { ...unnamed, $key };
  await open(toOpenBill(record as WithKey<Billing>, sam));
  await payInCash();
  expect(formsTo(sent, cashMail)).toMatchObject([
    {
      'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]':
        ': Purchase of: - Billed on - Fri, 5th Mar',
    },
  ]);
});

it('stays when the cash could not be noted, and a new try leaves one request', async () => {
  allowLoggedError('A write was refused');
  await open();
  family.database.refusedWrites = ['Bill'];
  await payInCash();
  expect(toasts()).toEqual([expect.stringContaining("couldn't save")]);
  expect([sent, family.opened, family.requests('Billing/desk')]).toEqual([[], [], []]);
  family.database.refusedWrites = [];
  await vi.waitFor(async () => {
    await tap('Submit');
    expect(family.requests('Billing/desk')).toHaveLength(1);
  }, 3000);
});

it('leaves a transfer to its page, and pays by no other method', async () => {
  await open();
  expect(findAll('.choice')).toHaveLength(4);
  await tap('PayPal');
  await tap('Pay £25');
  expect([family.opened, toasts()]).toEqual([[], []]);
  await tap('Bank transfer');
  await tap('Pay £25');
  expect(family.opened).toEqual([['BillPaymentBacs', { Bill: samsBill }]]);
});

it('has nothing to pay without a bill', async () => {
  await open({});
  expect(findAll('main')[0]?.textContent).toContain('Nothing to pay');
});
