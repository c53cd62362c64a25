/*
 * Checks online payments, in which a request is saved first and a payment page is then opened
 * under the request's key. The pages differ in who records the result: for the card page and the
 * acquirer's page it is the platform, and for Paytm's page it is the app, once the page reaches a
 * success address. `pay` starts a payment and returns its open page, which the tests close or move
 * to another address before they call `finish`. They then look at the stored records, the
 * receipts, the toasts and the reload of the start page. The last group covers payments whose
 * outcome is still open when the page closes.
 */
import { TestBed } from '@angular/core/testing';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  mockRequests,
  parseFormsTo,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import {
  installmentsToPay,
  PayingFamily,
  termToPay,
  unpaidPlace,
} from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import { UnconfirmedPayments } from '../../payment/check/unconfirmed-payments.ts';
import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import type { GatewayName } from '../../payment/method/payment-setup.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { type CheckoutState, EnrolmentCheckout } from './enrolment-checkout.ts';
import { type OnlineChoice, OnlineSessionPayment } from './online-session-payment.ts';

const endpoints = {
  checkout: 'POST /nest/session/createPaymentSession',
  monthly: 'POST /nest/session/createmonthlypaymentsession',
  mail: 'POST /nest/session/sessionemail',
  push: staffPushEndpoint,
};
/**
 * By default the gateway shares the app's origin. Tests about hidden addresses move it to another
 * origin first.
 */
const gateway = `${location.origin}/gateway/`;

let family: PayingFamily;
let sent: readonly SentRequest[];
let pages: TestWebPage[];

/**
 * `changes` is spread last, so a test can also take a property away: `Properties: undefined` gives
 * a method without a currency.
 */
const method = (PaymentGatewayName: GatewayName, changes: object = {}): PaymentMethod => ({
  $key: 'setup',
  PaymentGatewayName,
  Properties: { one: { Currency: 'GBP', SharedSecret: 'secret' } },
  ...changes,
});

/**
 * The total is the payable amount plus the surcharge: 75.60 + 0.84 = 76.44. A test that changes
 * one of them has to keep the sum right itself.
 */
const choice = (changes: Partial<OnlineChoice> = {}): OnlineChoice => ({
  method: method('StripeConnect'),
  cardTypeName: 'UK Debit',
  surcharge: '0.84',
  total: '76.44',
  description: 'QRN-Group Session:',
  ...changes,
});

/** Sets what the page charges for. */
const show = ({ items = [termToPay('Mia')], isPayNow = false }: Partial<CheckoutState> = {}) =>
  TestBed.inject(EnrolmentCheckout).show({
    items,
    mailRows: [],
    totals: { full: '84.00', discount: '8.40', payable: '75.60' },
    isPayNow,
  });

/**
 * Starts a payment and waits until its page shows. The timers are fake from then on. `finish` lets
 * them run until the payment has ended.
 */
async function pay({ items, isPayNow, ...changes }: Partial<OnlineChoice & CheckoutState>) {
  // Items and `isPayNow` go to the checkout and the other changes to the choice. If they are
  // undefined, the defaults of `show` apply.
  show({ items, isPayNow });
  const paying = TestBed.inject(OnlineSessionPayment).pay(choice(changes));
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const [[key, request] = ['', {}]] = family.requests();
  vi.useFakeTimers();
  // The clock has to move before the payment is awaited. Awaiting it first would hang, because
  // nothing else advances the fake timers.
  const finish = () => vi.advanceTimersByTimeAsync(1000).then(() => paying);
  return { page: pages[0]!, key, request, finish };
}

/** When the unconfirmed payment was started. */
const startedAt = () =>
  TestBed.inject(UnconfirmedPayments).startedAt(TestBed.inject(EnrolmentCheckout).payables());

beforeEach(async () => {
  family = new PayingFamily();
  pages = [];
  // Both checkout endpoints answer with a session id, without which no card page opens.
  const session = { status: 200, data: { sessionId: 'session' } };
  sent = mockRequests({
    [endpoints.checkout]: session,
    [endpoints.monthly]: session,
    [endpoints.mail]: {},
    [endpoints.push]: 'Success',
  });
  TestBed.configureTestingModule({
    providers: [
      ...family.providers,
      EnrolmentCheckout,
      OnlineSessionPayment,
      PaymentParties,
      AppRecordedPayment,
      provideTestBrowser(pages),
    ],
  });
  await family.signIn();
  // Some tests call the service directly and not through `pay`, so the checkout needs its items
  // already here.
  show();
  const parties = TestBed.inject(PaymentParties);
  // This data arrives some time after the sign-in. Waiting for all of it keeps the results from
  // depending on how fast each part loads.
  await vi.waitFor(() => {
    expect(parties.payer()).toBeDefined();
    expect(parties.club().notificationSetups).toHaveLength(3);
    expect(parties.club().emails.SessionOnlinePayment).toBeDefined();
    expect(parties.club().parentClub).toBeDefined();
  });
});

describe('the card page', () => {
  const month = termToPay('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });

  // `more` holds the form fields that differ. A term, a new place and installments send `isPayNow`
  // as '0' or '1', and months send the plan's id in its place.
  it.each([
    { of: 'a term', items: [termToPay('Mia')], isPayNow: false, more: { isPayNow: '0' } },
    { of: 'a new place', items: [termToPay('Mia')], isPayNow: true, more: { isPayNow: '1' } },
    {
      of: 'installments',
      items: [installmentsToPay('Mia')],
      isPayNow: false,
      more: { isPayNow: '0' },
    },
    { of: 'months', items: [month], isPayNow: false, more: { planId: 'plan' } },
  ])(
    'takes the payment for $of, then reloads the start page',
    async ({ of, items, isPayNow, more }) => {
      // Each row gets a plan, but the exact comparison of the form below shows that only months
      // send it.
      const place = { Stripe_PlanId: 'plan' };
      const { page, key, request, finish } = await pay({ items, isPayNow, place });
      // The saved total includes the surcharge and the subtotal does not. The request stays
      // unpaid, since opening the page proves nothing yet.
      expect(request).toMatchObject({
        PaymentMode: 'Online',
        PaymentCardType: 'UK Debit',
        ExtraCharge: '0.84',
        TotalAmount: '76.44',
        SubTotalAmount: '75.60',
        IsPaid: false,
        TransactionNo: '',
      });
      const isMonthly = of === 'months';
      expect(parseFormsTo(sent, isMonthly ? endpoints.monthly : endpoints.checkout)).toEqual([
        {
          amount: '76.44',
          description: 'QRN-Group Session:',
          currency: 'GBP',
          source: 'test',
          parentclubKey: 'pc',
          clubKey: 'riverside',
          activityKey: 'tennis',
          setupKey: 'setup',
          paymentGatewayyKey: key,
          ...more,
        },
      ]);
      expect(page.address).toBe(`/card-payment/#/${isMonthly ? 'subscription' : 'stripe'}/session`);
      // The start page must not reload while the card page is still open. Closing the page is what
      // triggers it, without any word on whether the member paid.
      expect(family.opened).toEqual([]);
      page.close();
      await finish();
      expect(family.opened).toEqual([['reset']]);
      // The one request is the checkout session, so the app sends no receipt of its own for the
      // card page.
      expect(sent).toHaveLength(1);
    },
  );

  const failed = "We couldn't start the payment. Please try again.";
  const refused = { status: 400, data: null, message: 'This has already been paid.' };
  // The platform's message is shown only if it refuses. The second row also has a message, 'Done',
  // but with a status of 200 and no session id it would mislead, so the general text appears.
  it.each([
    { when: 'the platform refuses with a reason', response: refused, text: refused.message },
    {
      when: 'there is no checkout session',
      response: { status: 200, data: {}, message: 'Done' },
      text: failed,
    },
    { when: 'there is no connection', response: new Error('No connection'), text: failed },
    { when: 'the method has no currency', setup: { Properties: undefined }, text: failed },
  ])('shows an error when $when', async ({ response, setup, text }) => {
    allowLoggedError("The checkout session couldn't be created");
    sent = mockRequests({ [endpoints.checkout]: response });
    const paid = choice({ method: method('StripeConnect', setup) });
    await TestBed.inject(OnlineSessionPayment).pay(paid);
    expect([toasts(), pages, family.opened]).toEqual([[text], [], []]);
    // Only the row without a currency has a `setup`. It has to fail before anything is sent, while
    // the others fail on the answer to their one request.
    expect(sent).toHaveLength(setup ? 0 : 1);
  });
});

it('takes no payment when the request cannot be saved', async () => {
  allowLoggedError('A write failed');
  // The platform and the payment pages find a payment by the key of its saved request. If that
  // write fails, no session may be created and no page opened, or money could be taken for a
  // payment without a record.
  family.database.failingWrites = ['PaymentGatewayInfo'];
  expect(await TestBed.inject(OnlineSessionPayment).pay(choice())).toBe('not started');
  expect([sent, pages, family.opened]).toEqual([[], [], []]);
});

describe("the acquirer's page", () => {
  const acquirer = { method: method('RealEx'), items: [installmentsToPay('Mia')] };
  const notices = () => Object.keys(family.read('Notification/Member') ?? {});

  it('sends one receipt once the platform has recorded the payment', async () => {
    const { page, key, finish } = await pay(acquirer);
    expect(page.address).toBe(`${gateway}api/makePaymentUrl?key=${key}`);
    // The page reaches the response address more than once, but that must not lead to more than
    // one receipt. It isn't proof of payment either: nothing is sent until the record says
    // `IsPaid`.
    page.loaded.next(`${gateway}response.jsp?from=elsewhere`);
    page.loaded.next(`${gateway}response.jsp`);
    page.loaded.next(`${gateway}response.jsp`);
    expect([notices(), sent]).toEqual([[], []]);

    const recorded = { IsPaid: true, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, recorded);
    await finish();
    // A later change to the same record must not send the receipt again. `toMatchObject` also
    // compares the length of an array, so the check below allows exactly one mail.
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, { Checked: true });
    expect(notices()).toEqual(['pc']);
    // The amounts add up across the fields: 84.00 less 8.40 plus 0.84 is 76.44. One mail goes to
    // both the member and the club, with the addresses joined by a comma.
    expect(parseFormsTo(sent, endpoints.mail)).toMatchObject([
      {
        CUSTOMER_NAME: 'Sam Hartley',
        PAYMENT_REF_NUMBER: expect.stringMatching(/^ABC/) as string,
        SUB_TOTAL_AMOUNT: '84.00',
        TOTAL_DISCOUNT_AMOUNT: '8.40',
        TOTAL_CHARGES_AMOUNT: '0.84',
        TOTAL_AMOUNT: '76.44',
        PAYMENT_METHOD: 'RealEx',
        CUSTOMER_EMAIL: 'sam@club.example,club@qrn.example',
        'SESSION_DETAILS_FROM_ClIENT_SIDE[0][SessionName]':
          'Mia Hartley: Junior Tennis - Ben Okoro',
      },
    ]);
    expect(family.opened).toEqual([['reset']]);
  });

  // A failed payment ends on the same `response.jsp` as a successful one, so the address can't
  // tell them apart. `IsPaid` in the record decides.
  it.each([
    { when: 'the member cancelled', end: 'info.jsp' },
    { when: 'the payment failed', end: 'response.jsp' },
  ])('reloads the start page without a receipt when $when', async ({ end }) => {
    const { page, key, finish } = await pay(acquirer);
    const recorded = { IsPaid: false, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, recorded);
    page.loaded.next(gateway + end);
    await finish();
    expect([notices(), sent, family.opened]).toEqual([[], [], [['reset']]]);
  });

  it('closes once the payment is recorded if a browser hides its address', async () => {
    TestBed.inject(SharedServices).setAppEngineUrl('https://gateway.example/');
    const { page, key, finish } = await pay(acquirer);
    // An empty address stands for a page whose location the browser doesn't reveal. The app then
    // can't see the end of the payment, so it has to keep waiting for the record, here for a whole
    // minute.
    page.loaded.next('');
    await vi.advanceTimersByTimeAsync(60_000);
    expect(family.opened).toEqual([]);
    const recorded = { IsPaid: true, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, recorded);
    await finish();
    expect([notices(), family.opened]).toEqual([['pc'], [['reset']]]);
  });

  it('still sends the receipt if the member closes it before the payment is recorded', async () => {
    TestBed.inject(SharedServices).setAppEngineUrl('https://gateway.example/');
    const { page, key, finish } = await pay(acquirer);
    page.close();
    await finish();
    // The payment has already ended for the page at this point, so the app has to go on watching
    // the record after `pay` has returned.
    const recorded = { IsPaid: true, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, recorded);
    await vi.advanceTimersByTimeAsync(1000);
    expect(notices()).toEqual(['pc']);
  });

  // Without an outcome the member stays on the checkout and can try again. The card page differs:
  // closing it reloads the start page.
  it('returns to the payment when the member closes it', async () => {
    const { page, finish } = await pay(acquirer);
    page.close();
    await finish();
    expect(family.opened).toEqual([]);
  });
});

describe("Paytm's page", () => {
  const success = 'https://paytm.example/paytmsuccessresponse?id=1';

  it.each([
    { when: 'some installments were paid', isWhole: false, amount: '45.00', place: {} },
    {
      when: 'all were paid at once',
      isWhole: true,
      amount: '90.00',
      place: { AmountPayStatus: 'Paid', AmountDue: '0' },
    },
  ])('lets the app record the payment when $when', async ({ isWhole, amount, place }) => {
    // The flag decides what is marked as paid. Without it only the installment changes, with
    // 45.00; with it the installment takes the full 90.00 and the place itself becomes paid too.
    const item = installmentsToPay('Mia', { ApplyFullSessionAmount: isWhole });
    const { page, key, finish } = await pay({ method: method('paytm'), items: [item] });
    expect(page.address).toBe(`/gateway/paymentapi/makeSessionPaymentUrl?key=${key}&custid=sam`);
    page.loaded.next(success);
    await finish();
    const [[, request] = []] = family.requests();
    expect(request).toMatchObject({ IsPaid: true, TransactionNo: key, PaymentMethod: 'paytm' });
    const paid = { PaidBy: 'Online', AmountPayStatus: 'Paid', TransactionNo: key };
    for (const copy of family.copies('mia')) {
      // No place was booked in this test, so the copies hold only what the payment wrote. Apart
      // from the installments, that must be nothing at all unless everything was paid at once.
      const { Installment, ...whole } = copy as { Installment: object };
      expect(Installment).toMatchObject({
        one: { ...paid, AmountDue: '0.00', AmountPaid: amount },
      });
      expect(whole).toMatchObject(place);
      expect(Object.keys(whole)).toHaveLength(isWhole ? 6 : 0);
    }
    // This receipt gives the discount as 0, although the checkout's totals contain 8.40. The
    // acquirer's receipt does state the 8.40.
    expect(parseFormsTo(sent, endpoints.mail)).toMatchObject([
      { TOTAL_DISCOUNT_AMOUNT: '0', PAYMENT_METHOD: 'paytm' },
    ]);
    expect(family.opened).toEqual([['reset']]);
  });

  it("can report a payment from the app's origin, but not from a page of the app", async () => {
    const { page, key, finish } = await pay({ method: method('paytm') });
    // The success word appears in the query and the hash, but the path is that of the app itself,
    // so this must not count as paid. On the gateway's path, at the same origin, it does.
    page.loaded.next(`${location.origin}/?paytmsuccessresponse#/paytmsuccessresponse`);
    await vi.advanceTimersByTimeAsync(1000);
    expect(family.requests()).toMatchObject([[key, { IsPaid: false }]]);
    page.loaded.next(`${gateway}paytmsuccessresponse`);
    await finish();
    expect(family.requests()).toMatchObject([[key, { IsPaid: true }]]);
  });

  it('says that the payment went through if the connection drops right after it', async () => {
    const { page } = await pay({ method: method('paytm') });
    // The connection goes before the success address arrives, so the payment is known but can't be
    // stored. The member has to learn that the money was taken, or they might pay a second time.
    family.database.online = false;
    page.loaded.next(success);
    await vi.advanceTimersByTimeAsync(5000);
    expect(toasts()).toEqual([expect.stringMatching(/^Your payment went through\. .*back online/)]);
  });

  it('shows no success if it cannot record the payment, and does not ask again', async () => {
    allowLoggedError('A write failed');
    const { page, request, finish } = await pay({
      method: method('paytm'),
      items: [installmentsToPay('Mia')],
    });
    // The writes may fail only from here on, because `pay` needs to save the request first. The
    // same order is needed in the test after this one.
    family.database.failingWrites = ['Member'];
    page.loaded.next(success);
    await finish();
    // A minute without a second toast shows that the app doesn't keep asking. The start page still
    // reloads, which keeps the member from paying again on this page.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(toasts()).toEqual([expect.stringContaining('Your payment went through')]);
    expect([sent, family.opened]).toEqual([[], [['reset']]]);
    expect(family.copies('mia')).toEqual([null, null, null]);
    // The request is still as it was before the payment, with `IsPaid` false: when the place can't
    // be written, the request must not be marked as paid alone.
    expect(family.requests().map(([, record]) => record)).toEqual([request]);
  });

  it.each<{ when: string; failingWrites?: string[]; closes?: boolean; warns: boolean }>([
    { when: 'the payment was recorded', warns: false },
    { when: 'the payment could not be recorded', failingWrites: ['Member'], warns: true },
    { when: 'the member closed the page early', closes: true, warns: true },
  ])('warns about the payment an hour later if $when: $warns', async (row) => {
    if (row.failingWrites) allowLoggedError('A write failed');
    const { page, finish } = await pay({ method: method('paytm') });
    family.database.failingWrites = row.failingWrites ?? [];
    if (row.closes) page.close();
    else page.loaded.next(success);
    await finish();
    // The hour passes on the fake clock. After the refresh, a start time remains only for a
    // payment that was never recorded, whether a write failed or the page was closed early.
    await vi.advanceTimersByTimeAsync(60 * 60_000);
    await TestBed.inject(UnconfirmedPayments).refresh();
    expect(startedAt() !== undefined).toBe(row.warns);
  });
});

describe('a payment without an outcome', () => {
  it('is waited for after the card page was closed, with a message if it takes long', async () => {
    family.book('mia');
    const { page, finish } = await pay({});
    page.close();
    await finish();
    // One second after the page closed, the payment counts as unconfirmed but the member isn't
    // told yet. The message comes only after five more seconds, so that a short delay causes no
    // alarm.
    expect([startedAt() instanceof Date, toasts()]).toEqual([true, []]);
    await vi.advanceTimersByTimeAsync(5000);
    expect(toasts()).toEqual([expect.stringContaining('No card payment has arrived yet')]);
  });

  it('is not confirmed if the place has since been removed on another phone', async () => {
    family.book('mia');
    const { page, finish } = await pay({});
    // The place is removed while the card page is still open. Waiting for it to become paid would
    // be pointless, so the toast gives the reason and not that no payment has arrived.
    family.book('mia', { ...unpaidPlace, IsActive: false });
    page.close();
    await finish();
    await vi.advanceTimersByTimeAsync(5000);
    const reason = 'Junior Tennis (Mia Hartley) is no longer booked.';
    expect(toasts()).toEqual([`${reason} If you've paid, please contact the club.`]);
  });

  // In both rows the old place is already marked as paid. The first ended long ago; the second
  // would run until 2099-07-31, still before the new term starts on 2099-09-01, but is no longer
  // active.
  it.each([
    { when: 'has ended', earlier: { EndDate: '2020-07-31' } },
    { when: 'was cancelled early', earlier: { EndDate: '2099-07-31', IsActive: false } },
  ])('is not confirmed by the payment for an earlier term that $when', async ({ earlier }) => {
    const paid = { ...unpaidPlace, AmountPayStatus: 'Paid' };
    family.book('mia', { ...paid, ...earlier });
    const newTerm = termToPay('Mia', { StartDate: '2099-09-01' });
    const { page, finish } = await pay({ items: [newTerm], isPayNow: true });
    page.close();
    await finish();
    expect(toasts()).toEqual([]);
    // This place ends on 2099-12-31, after the new term's start, so its paid status does belong to
    // this payment. One millisecond is enough for the change to be noticed.
    family.book('mia', { ...paid, EndDate: '2099-12-31' });
    await vi.advanceTimersByTimeAsync(1);
    expect(toasts()).toEqual(['Your payment has arrived.']);
  });

  it('shows no message if it is recorded at once', async () => {
    const { page, finish } = await pay({});
    // The place is paid before the page closes, so there is nothing to wait for and not even the
    // message about an arrived payment is shown.
    family.book('mia', { ...unpaidPlace, AmountPayStatus: 'Paid' });
    page.close();
    await finish();
    await vi.advanceTimersByTimeAsync(5000);
    expect(toasts()).toEqual([]);
  });

  it.each([
    { page: "the acquirer's", name: 'RealEx', end: `${gateway}info.jsp` },
    { page: "Paytm's", name: 'paytm', end: 'https://paytm.example/paytmfailureresponse' },
  ] as const)(
    'is forgotten when $page page reports that nothing was paid',
    async ({ name, end }) => {
      const { page } = await pay({ method: method(name) });
      // The payment counts as unconfirmed as soon as its page is open. Only a page that reports a
      // failure or a cancellation clears this without a payment; otherwise the member would be
      // warned about money that was never taken.
      expect(startedAt()).toBeInstanceOf(Date);
      page.loaded.next(end);
      await vi.advanceTimersByTimeAsync(1);
      expect(startedAt()).toBeUndefined();
    },
  );
});
