/*
 * Runs the payment page against a family in memory and mocked requests, for card, cash, bank
 * transfer and free bills. `beforeEach` signs the family in, stores the bill and answers the
 * page's questions with `confirms`. A test then calls `open`, works the page, and compares three
 * things: the requests in `sent`, the records in the database and the navigation in
 * `family.opened`. Much of it concerns payments with an unclear outcome, where the member must be
 * warned before paying again.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { type Billing, toOpenBill } from '../../../club/billing/bill-record.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { addBill, billPath, miasBill, samsBill } from '../../../testing/bill.ts';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { BillPaymentPage } from './billpayment.ts';

const tokens = `POST ${clubSettings.cardTokenURL}`;
const charge = 'POST /gateway/stripepayment/charge/our%20shop';
const cardMail = emailEndpoint('SendPaymentMail');
const cashMail = emailEndpoint('SendHolidayCampPaymentMail');
const charged = { response: 'Success', data: { status: 'succeeded' } };
/**
 * The level before the bill's own key depends on whose bill it is. Here it repeats the key, while
 * the bill of the child has 'sam' there.
 */
const ownPaymentPath = 'Bill/pc/riverside/shirt/shirt';

let family: PayingFamily;
let page: ComponentFixture<BillPaymentPage>;
let sent: readonly SentRequest[];
let questions: string[];
/** The member's answer to every question. */
let confirms: boolean;

/**
 * `response` is the answer to the charge. It can also be a raw `Response` or an error, for an
 * answer that can't be parsed or a lost connection. A second call in the same test starts a new
 * list in `sent`.
 */
async function open(bill: object = samsBill, response: unknown = charged): Promise<void> {
  sent = mockRequests({
    [tokens]: { id: 'token' },
    [charge]: response,
    [cardMail]: 'Success',
    [cashMail]: 'Success',
  });
  page = await showPage(BillPaymentPage, { Bill: bill });
}

/**
 * Expects the card form to be on screen already.
 */
async function payByCard(): Promise<void> {
  await enterCard();
  await tap('Pay - ');
}

/** Calls `change` when the card has been charged, but before the app knows it. */
function afterCharge(change: () => void): void {
  // Keeps the `fetch` that is in place now and wraps it, so this has to be called after `open` has
  // set up the requests.
  const respond = globalThis.fetch;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const response = await respond(...request);
    if (String(request[0]).includes('charge')) change();
    return response;
  });
}

// The providers must be configured before `Overlays` is injected. The mocked question reads
// `confirms` when it is asked, so a test can change the answer halfway.
beforeEach(async () => {
  [questions, confirms] = [[], true];
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  addBill(family);
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async (title, message) => {
    questions.push(`${title} ${message}`);
    return confirms;
  });
});

// The last row shows that '£25' is charged like '25', while the record keeps the amount as it was
// written.
it.each([
  { whose: "the member's own bill", bill: samsBill, path: ownPaymentPath, by: '' },
  {
    whose: "a child's bill",
    bill: miasBill,
    path: 'Bill/pc/riverside/sam/shirt',
    by: ' by Sam Hartley',
  },
  {
    whose: 'a bill with a currency sign in the amount',
    bill: { ...samsBill, TotalAmount: '£25' },
    path: ownPaymentPath,
    by: '',
  },
])('charges the card for $whose and records the payment', async ({ bill, path, by }) => {
  await open(bill);
  expect(findAll('.footer')[0]?.textContent).toMatch(/Pay\s+£25.00\s*$/);
  await tap('Card 5000');
  // This card adds 0.50 to the bill, so 25.00 becomes 25.50.
  await tap('Pay £25.50');
  expect(findAll<HTMLInputElement>('input')[0]?.value).toBe('Sam Hartley');
  await payByCard();

  const who = bill.MemberName;
  expect(parseFormsTo(sent, charge)).toEqual([
    {
      token: 'token',
      amount: '25.50',
      currency: 'GBP',
      description: `Bill Payment for ${who}${by}`,
    },
  ]);
  // The record holds the price of the bill without the card's fee: the card is charged 25.50, but
  // 25 is recorded as paid. The email lists both parts, 25 and 0.50.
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
  expect(family.read(path)).toEqual({
    IsPaid: 'Paid',
    PaymentInfo: { ...bill, AmountPayStatus: 'Paid', PaymentGatewayInfo: payment },
  });
  // The payment is stored apart from the bill. The club's own record of the bill still says 'Due'
  // afterwards.
  expect([family.read('PaymentGatewayInfo'), family.read(billPath)]).toMatchObject([
    null,
    { IsPaid: 'Due' },
  ]);
  expect(parseFormsTo(sent, cardMail)).toMatchObject([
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

  // While the success screen shows, another tap charges nothing.
  await tap('Pay - ');
  expect([parseFormsTo(sent, charge).length, family.opened]).toEqual([1, []]);
  // The navigation is reset after the page is destroyed, not while the success screen shows. It
  // may take a moment, hence the wait.
  page.destroy();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

it('goes back from the card form to the payment methods, but leaves the page after the payment', async () => {
  await open();
  await tap('Pay £25.00', 'Back');
  // The first 'Back' stays on the page and shows the four payment methods again.
  expect([texts('.choice').length, family.opened]).toEqual([4, []]);
  await tap('Pay £25.00');
  await payByCard();
  // Once the card has been charged, the same button leaves the page, so the member can't return to
  // the payment methods.
  await tap('Back');
  expect(family.opened).toEqual([['back']]);
});

const mayBeCharged = expect.stringMatching(
  /may have been charged.* Order number: ABC\d+$/,
) as string;

// `asks` separates a clear refusal from an unknown outcome. After a refusal the card can be tried
// again at once. After an unreadable answer or a lost connection the money may be gone, so the
// next attempt needs a confirmation.
it.each<{ when: string; response: unknown; toast: unknown; asks: boolean }>([
  {
    when: 'the service gives a reason',
    response: { response: 'Failure', message: 'Your card was declined' },
    toast: 'Your card was declined',
    asks: false,
  },
  {
    when: 'the service gives no reason',
    response: { response: 'Failure' },
    toast: "Your card wasn't charged. Please try again.",
    asks: false,
  },
  {
    when: 'the bank declines the card',
    response: { response: 'Success', data: { status: 'failed' } },
    toast: 'Please try again..',
    asks: false,
  },
  {
    when: 'the response cannot be parsed',
    response: new Response('<html>'),
    toast: mayBeCharged,
    asks: true,
  },
  {
    when: 'the connection is lost',
    response: new TypeError('Failed to fetch'),
    toast: mayBeCharged,
    asks: true,
  },
])('records nothing when $when, and asks before the next attempt: $asks', async (row) => {
  allowLoggedError('The payment was not confirmed');
  await open(samsBill, row.response);
  await tap('Pay £25.00');
  await payByCard();
  expect(toasts()).toEqual([row.toast]);
  expect([family.read('Bill'), parseFormsTo(sent, cardMail), family.opened]).toEqual([
    null,
    [],
    [],
  ]);
  // The card number is still filled in, so a retry doesn't need it again.
  expect(findAll<HTMLInputElement>('input')[1]?.value).toBe('4242424242424242');

  // The member answers no from here on. If the page asks, the number of charges stays at 1. If it
  // doesn't ask, the second tap makes it 2.
  confirms = false;
  await tap('Pay - ');
  expect(parseFormsTo(sent, charge)).toHaveLength(row.asks ? 1 : 2);
  expect(questions).toEqual(row.asks ? [expect.stringContaining('may have gone through')] : []);
});

const paidBy = (PaymentMode: string, OrderNo: string) => ({
  IsPaid: 'Paid',
  PaymentInfo: { PaymentGatewayInfo: { PaymentMode, OrderNo } },
});

// A bill counts as paid twice if the records hold a card payment that wasn't there before this
// attempt. With 'ABC1' before and 'ABC2' during, there is a new one. With 'ABC1' both times, it is
// the payment the member already agreed to repeat. A cash report doesn't count, and neither does a
// record that can't be read.
it.each<{ when: string; before?: Json; during: Json; failingReads?: string[]; isTwice: boolean }>([
  { when: 'someone else pays by card', during: paidBy('Stripe', 'ABC1'), isTwice: true },
  {
    when: 'someone else also pays it again by card',
    before: paidBy('Stripe', 'ABC1'),
    during: paidBy('Stripe', 'ABC2'),
    isTwice: true,
  },
  {
    when: 'only the earlier card payment is in the records',
    before: paidBy('Stripe', 'ABC1'),
    during: paidBy('Stripe', 'ABC1'),
    isTwice: false,
  },
  { when: 'someone else reports a cash payment', during: paidBy('Cash', 'pc1'), isTwice: false },
  {
    when: "the records can't be read",
    during: paidBy('Stripe', 'ABC1'),
    failingReads: ['Bill'],
    isTwice: false,
  },
])('knows after the charge whether the bill was paid twice when $when: $isTwice', async (row) => {
  allowLoggedError("The records couldn't be read");
  // Written before the page opens, so that the page can know the earlier payment. `null` leaves
  // the path empty.
  family.database.records.write(ownPaymentPath, row.before ?? null);
  await open();
  await tap('Pay £25.00');
  afterCharge(() => {
    family.database.records.write(ownPaymentPath, row.during);
    family.database.failingReads = row.failingReads ?? [];
  });
  await payByCard();

  const order = parseFormsTo(sent, cardMail)[0]!['PAYMENT_REF_NUMBER']!;
  if (row.isTwice) {
    // The other person's payment must not be overwritten. This member's order number is therefore
    // shown in a toast that stays, and it matches the number in the email.
    expect(family.read(ownPaymentPath)).toEqual(row.during);
    expect(texts('.toast.lasting')).toEqual([
      `This bill was paid twice. Please ask the club for your money back. Order number: ${order}×`,
    ]);
    expect(family.opened).toEqual([['reset']]);
  } else {
    // In the other cases this payment replaces what was stored, including a reported cash payment.
    expect(family.read(`${ownPaymentPath}/PaymentInfo/PaymentGatewayInfo/OrderNo`)).toBe(order);
    expect([toasts(), family.opened]).toEqual([['Payment is successful'], []]);
  }
});

it.each<{ when: string; during: Json; toast: RegExp }>([
  { when: 'nobody else has paid', during: null, toast: /^Payment is successful$/ },
  {
    when: 'someone else has paid by card',
    during: paidBy('Stripe', 'ABC1'),
    toast: /^This bill was paid twice\..* Order number: ABC\d+$/,
  },
])('waits after the charge while the phone is offline, and then knows that $when', async (row) => {
  // RxJS measures time with intervals. The page needs real timeouts to update.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  await open();
  await tap('Pay £25.00');
  // The connection drops after the charge succeeded, so the page can't yet look up whether someone
  // else has paid.
  afterCharge(() => (family.database.online = false));
  await payByCard();
  // Even after a minute offline the page claims neither a success nor a double payment. It says
  // that the card was charged and gives the order number.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(toasts()).toEqual([
    expect.stringMatching(/^Your card was charged\. .*back online.* Order number: ABC\d+$/),
  ]);
  // Written before the phone is back online, so the first successful read already sees it. The
  // final message must have replaced the waiting one, since the list holds a single toast.
  family.database.records.write(ownPaymentPath, row.during);
  family.database.online = true;
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringMatching(row.toast)]));
});

it('shows the order number if the payment cannot be recorded, and asks before another attempt', async () => {
  allowLoggedError('A write failed');
  allowLoggedError("The records couldn't be read");
  // The charge works, but the payment can't be written, and after the charge the records can't be
  // read either. The order number in the toast must be the one in the email, so the member can
  // refer to it.
  family.database.failingWrites = ['Bill'];
  await open();
  await tap('Pay £25.00');
  afterCharge(() => (family.database.failingReads = ['Bill']));
  await payByCard();
  const [mail] = parseFormsTo(sent, cardMail);
  expect(toasts()).toEqual([expect.stringContaining(mail!['PAYMENT_REF_NUMBER']!)]);

  // The records can be read again but show no payment. The new page must still ask, so the
  // unconfirmed attempt has to be remembered beyond the first page. After a no, there is neither a
  // card form nor a request.
  [confirms, family.database.failingReads] = [false, []];
  await open();
  await tap('Pay £25.00');
  expect(questions).toEqual([expect.stringContaining('may have gone through')]);
  expect([findAll('input[placeholder]'), sent]).toEqual([[], []]);
});

it.each([
  { status: 'Paid', wantsToPay: true, charges: 1 },
  { status: 'Pending Verification', wantsToPay: false, charges: 0 },
])('asks before paying again if the bill is $status', async ({ status, wantsToPay, charges }) => {
  // With a yes the card is charged once. With a no the page stays open and sends nothing.
  confirms = wantsToPay;
  const earlier = { IsPaid: status, PaymentInfo: { PaymentGatewayInfo: { OrderNo: 'ABC1' } } };
  family.database.records.write(ownPaymentPath, earlier);
  await open();
  await tap('Pay £25.00');
  if (wantsToPay) await payByCard();
  expect(questions).toEqual([expect.stringMatching(/Pay again\? .*already been paid/)]);
  expect([parseFormsTo(sent, charge).length, family.opened]).toEqual([charges, []]);
});

it.each<{ what: string; change: Record<string, Json>; reason: string }>([
  { what: 'recorded its payment', change: { IsPaid: 'Paid' }, reason: 'has already been paid' },
  { what: 'cancelled it', change: { IsActive: false }, reason: 'no longer needs paying' },
  { what: 'changed its price', change: { TotalAmount: '20' }, reason: 'has changed price' },
])('charges nothing for a bill if the club has $what', async ({ change, reason }) => {
  await open();
  // Changed after the page has opened, so the page still holds the old bill. The tap has to
  // compare it with the club's record: a bill shown at 25 but now priced at 20 isn't charged.
  family.database.records.merge(billPath, change);
  await tap('Pay £25.00');
  expect(toasts()).toEqual([`Club shirt (Sam Hartley) ${reason}.`]);
  expect([sent, family.opened]).toEqual([[], [['reset']]]);
});

// A missing price and a text without a number are treated alike: the page explains it and disables
// the button.
it.each([undefined, 'on request'])('takes no payment for a bill over "%s"', async (TotalAmount) => {
  await open({ ...samsBill, TotalAmount });
  expect(texts('main')[0]).toContain("hasn't set a price");
  expect(findAll('.above')).toEqual([]);
  expect(findAll<HTMLButtonElement>('.footer .button')[0]?.disabled).toBe(true);
});

it('settles a free bill without a card or a charge', async () => {
  const bill = { ...samsBill, TotalAmount: '0' };
  // The stored bill must be free too. Otherwise the price on the page, 0, would differ from the
  // stored 25 and the payment would be refused as a changed price.
  addBill(family, bill);
  await open(bill);
  expect(findAll('.above, .choice')).toEqual([]);
  await tap('Confirm');
  // The default lets a missing request fail in the comparison below instead of while unpacking the
  // list.
  const [[key, request] = ['', {}]] = family.requests('Billing/desk');
  expect(request).toMatchObject({ TotalAmount: '0.00', IsPaid: true, TransactionNo: key });
  expect(family.read(ownPaymentPath)).toEqual({
    IsPaid: 'Paid',
    PaymentInfo: { ...bill, AmountPayStatus: 'Paid', PaymentGatewayInfo: request },
  });
  expect([sent, family.opened]).toEqual([[], [['reset']]]);
});

async function payInCash(): Promise<void> {
  await tap('Cash');
  await enter('textarea', 'In an envelope');
  await enter('select', 'Reception');
  await tap('Submit');
}

it('records a cash payment as pending', async () => {
  await open();
  await payInCash();
  const [[key, request] = ['', {}]] = family.requests('Billing/desk');
  // Cash isn't confirmed yet, so `IsPaid` is false and there is no transaction number. For a free
  // bill `IsPaid` is true and the request's own key serves as that number.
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
  expect(family.read(ownPaymentPath)).toEqual({
    IsPaid: status,
    PaymentInfo: { ...samsBill, AmountPayStatus: status, PaymentGatewayInfo: request },
  });
  // The reference in the email is the key of the request, not its `OrderNo`.
  expect(parseFormsTo(sent, cashMail)).toMatchObject([
    { PAYMENT_REF_NUMBER: key, TOTAL_CHARGES_AMOUNT: '0.00', TOTAL_AMOUNT: '25' },
  ]);
  expect(toasts()).toEqual(['Cash payment successfully made. Thank you.']);
  expect(family.opened).toEqual([['reset']]);
});

it('leaves names empty that are missing on the bill', async () => {
  // Takes the two names off the bill and turns `Key` back into `$key`, which is the shape
  // `toOpenBill` reads. The missing names must become empty texts in the email, not the word
  // 'undefined'.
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
  expect(parseFormsTo(sent, cashMail)).toMatchObject([
    {
      'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]':
        ': Purchase of: - Billed on - Fri, 5th Mar',
    },
  ]);
});

it('stays open if the cash payment cannot be saved, and a retry leaves only one request', async () => {
  allowLoggedError('A write failed');
  await open();
  // The payment can't be stored under `Bill`, so no request for the desk may remain and no email
  // may go out. The page stays open for a retry.
  family.database.failingWrites = ['Bill'];
  await payInCash();
  expect(toasts()).toEqual([expect.stringContaining("couldn't save")]);
  expect([sent, family.opened, family.requests('Billing/desk')]).toEqual([[], [], []]);
  family.database.failingWrites = [];
  // The tap is part of the wait, so it is repeated until a request appears. A request left over
  // from the failed attempt would make the count 2.
  await vi.waitFor(async () => {
    await tap('Submit');
    expect(family.requests('Billing/desk')).toHaveLength(1);
  }, 3000);
});

it('opens the page for a transfer', async () => {
  await open();
  expect(texts('.choice')).toEqual([
    'Card',
    'Bank transfer',
    'PayPal Not available for this payment',
    'Card 2',
  ]);
  await tap('Bank transfer');
  // The transfer is completed on another page, which gets the bill. Here the tap only opens it.
  await tap('Pay £25');
  expect(family.opened).toMatchObject([['BillPaymentBacs', { Bill: samsBill }]]);
});

// `confirmedRepeats` holds the order numbers of the payments that the member agreed to repeat. It
// goes along to the next page, here with 'pc1'. After a no, the list is empty, so no page is
// expected to open.
it.each([
  { wantsToPay: true, confirmedRepeats: [new Set(['pc1'])] },
  { wantsToPay: false, confirmedRepeats: [] },
])(
  'asks before it shows the bank details for a bill that has been paid: $wantsToPay',
  async ({ wantsToPay, confirmedRepeats }) => {
    family.database.records.write(ownPaymentPath, paidBy('BACS', 'pc1'));
    confirms = wantsToPay;
    await open();
    await tap('Bank transfer', 'Pay £25');
    expect(questions).toEqual([expect.stringMatching(/^Pay again\? .*already been paid/)]);
    expect(family.opened).toEqual(
      confirmedRepeats.map((repeats) => [
        'BillPaymentBacs',
        { Bill: samsBill, confirmedRepeats: repeats },
      ]),
    );
  },
);

it('has nothing to pay without a bill', async () => {
  // An empty object stands for a page opened without a bill. It must show a message instead of
  // failing on the missing fields.
  await open({});
  expect(findAll('main')[0]?.textContent).toContain('Nothing to pay');
});
