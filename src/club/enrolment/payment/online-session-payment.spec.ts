import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  formsTo,
  mockRequests,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { duePlace, installmentDue, PayingFamily, termDue } from '../../../testing/paying-family.ts';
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
const gateway = `${location.origin}/gateway/`;

let family: PayingFamily;
let sent: readonly SentRequest[];
let pages: TestWebPage[];

const method = (PaymentGatewayName: GatewayName, changes: object = {}): PaymentMethod => ({
  $key: 'setup',
  PaymentGatewayName,
  Properties: { one: { Currency: 'GBP', SharedSecret: 'secret' } },
  ...changes,
});

const choice = (changes: Partial<OnlineChoice> = {}): OnlineChoice => ({
  method: method('StripeConnect'),
  cardTypeName: 'UK Debit',
  surcharge: '0.84',
  total: '76.44',
  description: 'QRN-Group Session:',
  ...changes,
});

/** What the page is opened for. */
const show = ({ items = [termDue('Mia')], isPayNow = false }: Partial<CheckoutState> = {}) =>
  TestBed.inject(EnrolmentCheckout).show({
    items,
    mailRows: [],
    totals: { full: '84.00', discount: '8.40', payable: '75.60' },
    isPayNow,
  });

/**
 * Begins to pay, and waits until the payment's page shows. From then on time stands still, until
 * the payment is `over`.
 */
async function pay({ items, isPayNow, ...changes }: Partial<OnlineChoice & CheckoutState>) {
  show({ items, isPayNow });
  const paying = TestBed.inject(OnlineSessionPayment).pay(choice(changes));
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const [[key, request] = ['', {}]] = family.requests();
  vi.useFakeTimers();
  const over = () => vi.advanceTimersByTimeAsync(1000).then(() => paying);
  return { page: pages[0]!, key, request, over };
}

beforeEach(async () => {
  family = new PayingFamily();
  pages = [];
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
  show();
  const parties = TestBed.inject(PaymentParties);
  await vi.waitFor(() => {
    expect(parties.payer()).toBeDefined();
    expect(parties.club().notices).toHaveLength(3);
    expect(parties.club().emails.SessionOnlinePayment).toBeDefined();
    expect(parties.club().parentClub).toBeDefined();
  });
});

describe('the card page', () => {
  const month = termDue('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });

  it.each([
    { of: 'a term', items: [termDue('Mia')], isPayNow: false, more: { isPayNow: '0' } },
    { of: 'a new place', items: [termDue('Mia')], isPayNow: true, more: { isPayNow: '1' } },
    {
      of: 'installments',
      items: [installmentDue('Mia')],
      isPayNow: false,
      more: { isPayNow: '0' },
    },
    { of: 'months', items: [month], isPayNow: false, more: { planId: 'plan' } },
  ])(
    'takes the payment of $of, and a fresh start follows',
    async ({ of, items, isPayNow, more }) => {
      const place = { Stripe_PlanId: 'plan' };
      const { page, key, request, over } = await pay({ items, isPayNow, place });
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
      expect(formsTo(sent, isMonthly ? endpoints.monthly : endpoints.checkout)).toEqual([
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
      expect(family.opened).toEqual([]);
      page.close();
      await over();
      expect(family.opened).toEqual([['reset']]);
      expect(sent).toHaveLength(1);
    },
  );

  const failed = "We couldn't start the payment. Please try again.";
  const refused = { status: 400, data: null, message: 'This has already been paid.' };
  it.each([
    { when: 'the platform says why', answer: refused, text: refused.message },
    {
      when: 'there is no session',
      answer: { status: 200, data: {}, message: 'Done' },
      text: failed,
    },
    { when: 'there is no connection', answer: new Error('No connection'), text: failed },
    { when: 'the method has no currency', setup: { Properties: undefined }, text: failed },
  ])('says that it did not open when $when', async ({ answer, setup, text }) => {
    allowLoggedError('No checkout session');
    sent = mockRequests({ [endpoints.checkout]: answer });
    const paid = choice({ method: method('StripeConnect', setup) });
    await TestBed.inject(OnlineSessionPayment).pay(paid);
    expect([toasts(), pages, family.opened]).toEqual([[text], [], []]);
    expect(sent).toHaveLength(setup ? 0 : 1);
  });
});

it('asks for no money when the request is refused', async () => {
  allowLoggedError('A write was refused');
  family.database.refusedWrites = ['PaymentGatewayInfo'];
  expect(await TestBed.inject(OnlineSessionPayment).pay(choice())).toBe(false);
  expect([sent, pages, family.opened]).toEqual([[], [], []]);
});

describe("the acquirer's page", () => {
  const acquirer = { method: method('RealEx'), items: [installmentDue('Mia')] };
  const notices = () => Object.keys(family.read('Notification/Member') ?? {});

  it('is read back once the platform has noted the payment, and brings one receipt', async () => {
    const { page, key, over } = await pay(acquirer);
    expect(page.address).toBe(`${gateway}api/makePaymentUrl?key=${key}`);
    page.loaded.next(`${gateway}response.jsp?from=elsewhere`);
    page.loaded.next(`${gateway}response.jsp`);
    page.loaded.next(`${gateway}response.jsp`);
    expect([notices(), sent]).toEqual([[], []]);

    const noted = { IsPaid: true, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, noted);
    await over();
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, { Checked: true });
    expect(notices()).toEqual(['pc']);
    expect(formsTo(sent, endpoints.mail)).toMatchObject([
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

  it.each([
    { when: 'the member gave up', end: 'info.jsp' },
    { when: 'the payment failed', end: 'response.jsp' },
  ])('leads to a fresh start without a receipt when $when', async ({ end }) => {
    const { page, key, over } = await pay(acquirer);
    const noted = { IsPaid: false, TransactionNo: key };
    family.database.records.merge(`PaymentGatewayInfo/Session/${key}`, noted);
    page.loaded.next(gateway + end);
    await over();
    expect([notices(), sent, family.opened]).toEqual([[], [], [['reset']]]);
  });

  it('leads back to the payment when the member closes it', async () => {
    const { page, over } = await pay(acquirer);
    page.close();
    await over();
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
  ])('has the app note the payment when $when', async ({ isWhole, amount, place }) => {
    const item = installmentDue('Mia', { ApplyFullSessionAmount: isWhole });
    const { page, key, over } = await pay({ method: method('paytm'), items: [item] });
    expect(page.address).toBe(`/gateway/paymentapi/makeSessionPaymentUrl?key=${key}&custid=sam`);
    page.loaded.next(success);
    await over();
    const [[, request] = []] = family.requests();
    expect(request).toMatchObject({ IsPaid: true, TransactionNo: key, PaymentMethod: 'paytm' });
    const paid = { PaidBy: 'Online', AmountPayStatus: 'Paid', TransactionNo: key };
    for (const copy of family.copies('mia')) {
      const { Installment, ...whole } = copy as { Installment: object };
      expect(Installment).toMatchObject({
        one: { ...paid, AmountDue: '0.00', AmountPaid: amount },
      });
      expect(whole).toMatchObject(place);
      expect(Object.keys(whole)).toHaveLength(isWhole ? 6 : 0);
    }
    expect(formsTo(sent, endpoints.mail)).toMatchObject([
      { TOTAL_DISCOUNT_AMOUNT: '0', PAYMENT_METHOD: 'paytm' },
    ]);
    expect(family.opened).toEqual([['reset']]);
  });

  it('claims nothing when the club has no note of the payment, and offers it no second time', async () => {
    allowLoggedError('A write was refused');
    const { page, request, over } = await pay({
      method: method('paytm'),
      items: [installmentDue('Mia')],
    });
    family.database.refusedWrites = ['Member'];
    page.loaded.next(success);
    await over();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(toasts()).toEqual([expect.stringContaining('Your payment went through')]);
    expect([sent, family.opened]).toEqual([[], [['reset']]]);
    expect(family.copies('mia')).toEqual([null, null, null]);
    expect(family.requests().map(([, record]) => record)).toEqual([request]);
  });
});

describe('a payment without an outcome', () => {
  const begun = () =>
    TestBed.inject(UnconfirmedPayments).startedAt(TestBed.inject(EnrolmentCheckout).payables());

  it('is awaited after the card page was closed, and told when it takes long', async () => {
    const { page, over } = await pay({});
    page.close();
    await over();
    expect([begun() instanceof Date, toasts()]).toEqual([true, []]);
    await vi.advanceTimersByTimeAsync(5000);
    expect(toasts()).toEqual([expect.stringContaining('No card payment has arrived yet')]);
  });

  it('is not spoken of when the club has it at once', async () => {
    const { page, over } = await pay({});
    family.book('mia', { ...duePlace, AmountPayStatus: 'Paid' });
    page.close();
    await over();
    await vi.advanceTimersByTimeAsync(5000);
    expect(toasts()).toEqual([]);
  });

  it.each([
    { page: "the acquirer's", name: 'RealEx', end: `${gateway}info.jsp` },
    { page: "Paytm's", name: 'paytm', end: 'https://paytm.example/paytmfailureresponse' },
  ] as const)('ends when $page page says that nothing was paid', async ({ name, end }) => {
    const { page } = await pay({ method: method(name) });
    expect(begun()).toBeInstanceOf(Date);
    page.loaded.next(end);
    await vi.advanceTimersByTimeAsync(1);
    expect(begun()).toBeUndefined();
  });
});
