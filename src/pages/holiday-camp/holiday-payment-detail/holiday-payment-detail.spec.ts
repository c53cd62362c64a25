/*
 * Drives the checkout for camps from the choice of a method to its traces: payment requests, both
 * copies of a place, emails and notifications. Before each test a family with booked camps signs
 * in, and the web requests and browser pages are collected in `sent` and `pages`. Most tests then
 * call `openPage` and `payBy`; some change the records in between, as another phone or the server
 * would. The sums passed in stay the same whichever places are shown, so a charge is 18.00 unless
 * a test says otherwise.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import type { CheckoutCamp } from '../../../club/holiday-camp/basket/checkout-camp.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { bookCamps, campPlace, unpaidSession } from '../../../testing/camp-place.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { HolidayPaymentDetail } from './holiday-payment-detail.ts';

const endpoints = {
  checkout: 'POST /nest/HolidayCamp/createPaymentSession',
  mail: 'POST /nest/session/sessionemail',
  push: staffPushEndpoint,
};
const gateway = `${location.origin}/gateway/`;

/**
 * A place is stored twice, below the camp and below the member, and a payment has to update both.
 * The camp's copy comes first.
 */
const copies = (child: string) =>
  [`HolidayCamp/pc/summer/Member/${child}`, `Member/pc/riverside/${child}/HolidayCamp/summer`].map(
    (path) => family.read<{ AmountPayStatus: string; CommentsByUser: object }>(path)!,
  );

let family: PayingFamily;
let page: ComponentFixture<unknown>;
let pages: TestWebPage[];
let sent: readonly SentRequest[];

/**
 * Pairs of a database key and the request stored there. The key matters as much as the content,
 * since it later serves as the transaction number.
 */
const requests = () => family.requests('HolidayCamp') as [string, Record<string, unknown>][];
/**
 * The default is worked out at each call, so `items()` sees the requests made so far. Without a
 * request it gives an empty list.
 */
const items = (request = requests()[0]) =>
  Object.values(request?.[1]['CampDetails'] ?? {}) as Record<string, unknown>[];
const messages = () => parseFormsTo(sent, endpoints.push).map(({ Message }) => Message?.trim());

/**
 * The methods appear only after their data has been read, so a tap before that would find nothing
 * to choose.
 */
const waitForMethods = () => vi.waitFor(() => expect(findAll('.choice')).not.toEqual([]));

/**
 * Doesn't wait for the methods, for tests in which none are expected. The price of 20.00 less the
 * discount of 2.00 gives the 18.00 to pay.
 */
async function showCamps(...Camps: CheckoutCamp[]): Promise<void> {
  page = await showPage(HolidayPaymentDetail, {
    Camps,
    TotalAmount: '20.00',
    DiscountAmount: '2.00',
    SubTotalAmountBeforeDiscount: '18.00',
  });
}

async function openPage(...Camps: CheckoutCamp[]): Promise<void> {
  await showCamps(...Camps);
  await waitForMethods();
}

/**
 * Expects the button that pays to be the last one in the footer.
 */
async function payBy(method: string): Promise<void> {
  await tap(method);
  findAll('.footer .button').at(-1)!.click();
}

beforeEach(async () => {
  pages = [];
  sent = mockRequests({
    [endpoints.checkout]: { status: 200, data: { sessionId: 'session' } },
    [endpoints.mail]: 'Success',
    [endpoints.push]: 'Success',
  });
  family = new PayingFamily();
  // The test browser gets this very array, so `pages` must be renewed before this line and not
  // replaced after it.
  TestBed.configureTestingModule({ providers: [...family.providers, provideTestBrowser(pages)] });
  bookCamps(family);
  await family.signIn();
  // Questions asked through `choose` are answered with "yes", so a voucher payment runs through
  // without a tap.
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
});

it('pays by card for all places, each at its own price', async () => {
  await openPage(campPlace('mia'), campPlace('leo'));
  expect(texts('h2')).toContain('2 Camp(s)');
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  // The default pair lets the checks below fail with a readable difference if no request was made,
  // instead of an error while unpacking.
  const [[key, request] = ['', {}]] = requests();
  expect(request).toMatchObject({
    PaymentMode: 'Online',
    TotalAmount: '18.00',
    SubTotalAmount: '18.00',
    IsPaid: false,
    OrderNo: expect.stringMatching(/^ABC\d+$/) as string,
  });
  // Only the total is reduced to 18.00. The items keep their prices before the discount, 20.00 for
  // Mia and 22.00 for Leo, and the discount is listed separately.
  expect(items()).toMatchObject([
    {
      CampPaidAmount: '30.00',
      SignedUpType: 1,
      ActivityKey: 'tennis',
      CampKey: 'summer',
      CampFee: '20.00',
      AmountPaid: '20.00',
      MemberKey: 'mia',
      ParentMemberKey: 'sam',
      MemberClubKey: 'riverside',
      Session: { 0: { SessionKey: 'second', SessionName: 'Morning', AmountDue: '20.00' } },
    },
    { MemberKey: 'leo', Session: { 0: { AmountDue: '22.00' } } },
  ]);
  // 10 % of Mia's 20.00 gives the 2.00.
  expect(Object.values(items()[0]!['Discount'] as object)).toEqual([
    {
      DiscountName: 'Early payment',
      DiscountType: 'Percentage',
      DiscountApplied: '2.00',
      Discount: '10 %',
    },
  ]);
  // `paymentGatewayKey` holds the key of the stored request, which ties the card session to it.
  expect(parseFormsTo(sent, endpoints.checkout)).toEqual([
    {
      amount: '18.00',
      description: 'HolidayCamp@Summer,Sam',
      currency: 'GBP',
      source: 'test',
      parentclubKey: 'pc',
      clubKey: 'riverside',
      activityKey: 'tennis',
      setupKey: 'card',
      paymentGatewayKey: key,
      memberType: 'Member',
    },
  ]);
  // Closing the card page without paying still leads home, but the place stays due and the
  // checkout call remains the only web request.
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect([copies('mia')[0]?.AmountPayStatus, sent.length]).toEqual(['Due', 1]);
});

it("waits for the club's record, which the order number needs", async () => {
  // While this read is held back there are no methods to choose, and a tap on the button must not
  // create a request.
  family.database.slowReads = ['ParentClub'];
  await showCamps(campPlace('mia'));
  findAll('.footer .button').at(-1)!.click();
  await page.whenStable();
  expect([findAll('.choice'), requests()]).toEqual([[], []]);

  family.database.slowReads = [];
  await waitForMethods();
  await payBy('Cash');
  await vi.waitFor(() => expect(requests()).toHaveLength(1));
  // The letters come from the club's record. A request made too early would have an order number
  // without them.
  expect(requests()[0]?.[1]['OrderNo']).toMatch(/^ABC/);
});

it("accepts payments even if the club's record can't be read", async () => {
  allowLoggedError('A read failed');
  // A failed read differs from a slow one: it ends the wait, and the order number then consists of
  // digits only.
  family.database.failingReads = ['ParentClub'];
  await openPage(campPlace('mia'));
  await payBy('Cash');
  await vi.waitFor(() => expect(requests()).toHaveLength(1));
  expect(requests()[0]?.[1]['OrderNo']).toMatch(/^\d+$/);
});

it("notifies the staff once about a payment on the bank's page", async () => {
  await openPage(campPlace('mia'));
  await page.whenStable();
  await payBy("on the bank's page");
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const [[key] = ['']] = requests();
  expect(pages[0]!.address).toBe(`${gateway}api/makeHolidayCampPaymentUrl?key=${key}`);
  // Loading this address tells the app that the bank's page has finished. It doesn't say that the
  // money arrived; the record merged below does.
  pages[0]!.loaded.next(`${gateway}hcresponse.jsp`);
  const path = `PaymentGatewayInfo/HolidayCamp/${key}`;
  family.database.records.merge(path, { IsPaid: true, TransactionNo: key });
  // Allows three seconds, as Vitest gives up after one by default.
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]), 3000);

  const message = 'Mia Hartley paid £18.00 for Summer:Mon,Tue:09:30 at Riverside';
  // The staff get the same text three times, while the database has entries only for coaches and
  // the club. The member gets none here, unlike after an offline payment.
  expect(messages()).toEqual([message, message, message]);
  expect(Object.keys(family.read('Notification') ?? {})).toEqual(['Coach', 'ParentClub']);
  expect(parseFormsTo(sent, endpoints.mail)).toMatchObject([
    {
      PAYMENT_REF_NUMBER: expect.stringMatching(/^ABC/) as string,
      PAYMENT_DATE: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) as string,
      SUB_TOTAL_AMOUNT: '20.00',
      TOTAL_DISCOUNT_AMOUNT: '2.00',
      TOTAL_AMOUNT: '18.00',
      PAYMENT_METHOD: 'RealEx',
      'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]':
        'Mia Hartley: Summer - Mon,Tue - 5-Aug-2019 To 6-Aug-2019 - Ben Okoro, Ana Ruiz - Riverside',
    },
  ]);
});

// A voucher leaves two requests, because the app first tries for a payment page and stores an
// online request for it. Cash skips that attempt and leaves one.
it.each([
  { method: 'Cash', mode: 'Cash', message: 'Will pay by cash on the day', requests: 1 },
  {
    method: 'Childcare voucher',
    mode: 'Childcare',
    message: expect.stringMatching(/^Childcare Payment made on .*: £18.00$/) as string,
    requests: 2,
  },
])('saves a payment by $method in both copies', async ({ method, mode, message, ...expected }) => {
  await openPage(campPlace('mia'));
  await payBy(method);
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(requests()).toHaveLength(expected.requests);
  // The offline payment is stored last, after the online attempt if there was one.
  const [key, request] = requests().at(-1)!;
  expect(request).toMatchObject({ PaymentMode: mode, TotalAmount: '18.00', IsPaid: false });

  const date = expect.stringMatching(/^\d{4}-\d\d-\d\d$/) as string;
  const session = { PaidBy: mode, AmountPayStatus: 'Pending Verification', TransactionNo: key };
  for (const copy of copies('mia')) {
    // The place had 30.00 paid already, and its price of 20.00 is added in full, which gives
    // 50.00. Only the open session takes the new status and transaction number; the other one
    // stays paid.
    expect(copy).toMatchObject({
      PaidBy: mode,
      CashPayTo: '',
      DiscountAmount: '0.00',
      AmountDue: '0',
      AmountPaid: '50.00',
      AmountPayStatus: 'Pending Verification',
      Transaction: { [key]: { TransactionNo: key, TransactionDate: date } },
      Session: { first: { AmountPayStatus: 'Paid' }, second: session },
    });
    // The number belongs to the session and to the list of transactions, not to the place as a
    // whole.
    expect(copy).not.toHaveProperty('TransactionNo');
    expect(Object.values(copy.CommentsByUser)).toEqual([{ Comments: message }]);
  }
  expect(parseFormsTo(sent, endpoints.mail)).toMatchObject([
    { PAYMENT_REF_NUMBER: key, PAYMENT_METHOD: mode },
  ]);
  expect(toasts()).toContain(`${mode} payment request submitted successfully...`);
  expect(Object.keys(family.read('Notification') ?? {})).toContain('Member');
});

// Without a payment page for transfers, the app moves on to its own page, which gets the places
// and the amount after the discount.
it('opens the page for a transfer', async () => {
  await openPage(campPlace('mia'));
  await payBy('Bank transfer');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  expect(family.opened).toMatchObject([
    ['HolidayCampPayThroughBACS', { CampDetails: [{ IsEnable: true }], TotalAmountToPay: '18.00' }],
  ]);
});

it('lets the member pay for a session that was added while the card page was open', async () => {
  await openPage(campPlace('mia'));
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const third = { ...unpaidSession, SessionName: 'Afternoon' };
  // The session being paid for turns to paid while a new, unpaid one appears beside it. The
  // earlier payment must not block a second one for the same place.
  const Session = { second: { ...unpaidSession, AmountPayStatus: 'Paid' }, third };
  family.database.records.merge(path, { Session });
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  page.destroy();
  await openPage(campPlace('mia', { Session }));
  await payBy('Card');
  await vi.waitFor(() => expect(pages).toHaveLength(2));
});

it.each([
  {
    when: 'the payment cannot be saved',
    prepare: () => void (family.database.failingWrites = ['PaymentGatewayInfo']),
    text: 'Cash payment failed...',
  },
  {
    when: 'sessions were added on another phone',
    prepare: () => family.database.records.merge(path, { AmountDue: '40.00' }),
    text: 'has changed price',
  },
  {
    when: 'a free session was added on another phone',
    // The amount stays the same here, so comparing prices would miss the change. The text
    // accordingly says that the place has changed, not its price.
    prepare: () => family.database.records.write(`${path}/Session/third`, unpaidSession),
    text: 'Summer (Mia Hartley) has changed.',
  },
  {
    when: 'the discount for early payment ended overnight',
    // With yesterday as the last day, the discount in the page's total no longer applies.
    prepare: () =>
      family.database.records.write('HolidayCamp/pc/summer/PayByDate', addDays(today(), -1)),
    text: 'has changed price',
  },
])('records nothing when $when', async ({ prepare, text }) => {
  allowLoggedError('A write failed');
  await openPage(campPlace('mia'));
  // Has to run after the page has opened, so that the page still holds the old figures when the
  // member pays.
  prepare();
  await payBy('Cash');
  await vi.waitFor(() => expect(toasts().join()).toContain(text));
  // A payment that is turned down leaves no trace: no request, no email or push message, and a
  // place that is still due.
  expect([requests(), sent, copies('mia')[0]?.AmountPayStatus]).toEqual([[], [], 'Due']);
});
/**
 * The tests above read this only inside functions that run once the whole module is loaded. Used
 * directly in their table it would throw, because a `const` can't be read before its declaration.
 */
const path = 'Member/pc/riverside/mia/HolidayCamp/summer';

it('confirms a free place without a card or a charge', async () => {
  const free = { AmountDue: '0.00', AmountToShow: '0.00', AmountPaid: '0.00' };
  family.database.records.merge(path, free);
  // The sums are left out, so the page's defaults of 0.00 make the basket free.
  page = await showPage(HolidayPaymentDetail, { Camps: [campPlace('mia', free)] });
  await tap('Confirm');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const [[key, request] = ['', {}]] = requests();
  // No bank supplies a number for a free place, so the request's own key stands in as the
  // transaction number.
  const paid = { IsPaid: true, TransactionNo: key };
  expect(request).toMatchObject({ ...paid, TotalAmount: '0.00', ExtraCharge: '0.00' });
  expect(items()).toMatchObject([paid]);
  for (const copy of copies('mia')) {
    expect(copy).toMatchObject({
      AmountPayStatus: 'Paid',
      Session: { second: { AmountPayStatus: 'Paid', TransactionNo: key } },
    });
  }
  // Neither a browser page nor a web request, so a free place causes no email or push message
  // either.
  expect([pages, sent]).toEqual([[], []]);
});

it('takes no payment without a price', async () => {
  // Text that isn't an amount must not pass for a price of zero, or the place could be confirmed
  // as free.
  await showCamps(campPlace('mia', { AmountToShow: 'on request' }));
  expect(texts('main')[0]).toContain("hasn't set a price");
  expect(findAll<HTMLButtonElement>('.footer .button')[0]?.disabled).toBe(true);
});

it('charges nothing for a session without a name', async () => {
  const choose = vi.spyOn(TestBed.inject(Overlays), 'choose');
  await openPage(
    campPlace('mia', { Session: { second: { ...unpaidSession, SessionName: undefined } } }),
  );
  // The dialog appears before any request is stored, so the member can empty the cart and start
  // again.
  await payBy('Card');
  await vi.waitFor(() => expect(choose).toHaveBeenCalledOnce());
  expect(choose.mock.lastCall?.[0].message).toContain('empty the cart, enrol and try again');
  expect(requests()).toEqual([]);
});

// Mia's camp accepts both methods and Leo's refuses both. Together they lose cash, which needs
// every camp, but keep vouchers, for which one camp is enough.
it('offers cash if all camps accept it, and vouchers if one does', async () => {
  const refuses = { IsAllowCashPayment: undefined, AllowChildCare: false };
  await openPage(campPlace('mia'), campPlace('leo', refuses));
  const offered = () => findAll('.choice').map((one) => one.textContent.trim());
  expect(offered().join()).not.toContain('Cash');
  expect(offered().join()).toContain('Childcare');
  await openPage(campPlace('mia', refuses));
  expect(offered().join()).not.toContain('Childcare');
});
