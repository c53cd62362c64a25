/*
 * Checks payments without a card from the member's choice to what is stored, sent and shown. `pay`
 * fills the checkout, waits for the staff and then starts the payment; afterwards the tests read
 * the saved request, the three copies of a child's place, the toasts and the navigation. With
 * `isPayNow` false the app writes the place and its payment itself. With it true the app saves a
 * request, posts its key and leaves the rest to the platform.
 */
import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  mockRequests,
  parseForm,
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
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { type CheckoutState, EnrolmentCheckout } from './enrolment-checkout.ts';
import { bankTransfer, cash, OfflineSessionPayment, voucher } from './offline-session-payment.ts';

const requests = {
  payNow: 'POST /nest/session/termPayNowNoncardPayment',
  push: staffPushEndpoint,
};
/**
 * The tests don't fix the clock, so the date is compared by its shape. Month and day may have one
 * digit: 2027-3-5 matches as well as 2027-03-05.
 */
const date = expect.stringMatching(/^\d{4}-\d{1,2}-\d{1,2}$/) as string;

let family: PayingFamily;
let sent: readonly SentRequest[];

/** Starts the payment once the staff to notify have loaded. */
async function pay(
  method = cash,
  { message = 'On Tuesday', ...changes }: Partial<CheckoutState> & { message?: string } = {},
): Promise<void> {
  // The totals are fixed and not added up from the items, so two places still give a payable
  // amount of 75.60 (84.00 less 8.40). Other totals come in through `changes`, which is spread
  // last.
  const items = changes.items ?? [termToPay('Mia')];
  const totals = { full: '84.00', discount: '8.40', payable: '75.60' };
  const checkout = TestBed.inject(EnrolmentCheckout);
  checkout.show({ items, mailRows: [], totals, isPayNow: false, ...changes });
  // Both references are taken once and then polled, so loading has to fill these same objects in
  // place. There is one coach entry for each item, even when two children share a coach.
  const { Admin, Coaches } = checkout.state().sendTo!;
  await vi.waitFor(() => expect([Admin.Key, Coaches.length]).toEqual(['pc', items.length]));
  const cashPayTo = method === cash ? 'Coach' : undefined;
  await TestBed.inject(OfflineSessionPayment).pay(method, { message, cashPayTo });
}

/**
 * A payable amount of '0.00' is what makes the service's `pay` hand over to `confirmFree`,
 * whatever the method.
 */
const free = {
  items: [termToPay('Mia', { Fee: '0', SessionFee: '0' })],
  totals: { full: '0.00', discount: '0.00', payable: '0.00' },
};

async function confirmFree(isPayNow: boolean): Promise<void> {
  TestBed.inject(EnrolmentCheckout).show({ ...free, mailRows: [], isPayNow });
  await TestBed.inject(OfflineSessionPayment).confirmFree();
}

function payFreeByTransfer(): Promise<void> {
  return pay(bankTransfer, free);
}

const comments = (copy: unknown) =>
  Object.values((copy as { CommentsByUser?: object } | null)?.CommentsByUser ?? {});
const childrenOf = (path: string) => Object.values(family.read<Record<string, object>>(path) ?? {});

beforeEach(async () => {
  family = new PayingFamily();
  // The service takes a status of 200 as recorded, so enrolments succeed unless a test mocks the
  // endpoint again.
  sent = mockRequests({ [requests.push]: {}, [requests.payNow]: { status: 200 } });
  TestBed.configureTestingModule({
    providers: [
      ...family.providers,
      EnrolmentCheckout,
      OfflineSessionPayment,
      PaymentParties,
      AppRecordedPayment,
    ],
  });
  await family.signIn();
  // Both children start with an unpaid place. Booking again replaces the whole place, which later
  // tests use to set up installments, months or an earlier payment.
  family.book('mia');
  family.book('leo');
});

// Cash has no inbox text of its own, so 'Thank you' is expected, and its sender starts with a
// space that must be kept. The other two have a text but no sender, so they get the default one.
it.each([
  { method: cash, given: { CashPayTo: 'Coach' }, inbox: 'Thank you', by: ' Member App' },
  { method: bankTransfer, given: {}, inbox: bankTransfer.notice?.inboxText, by: 'Member App' },
  { method: voucher, given: {}, inbox: voucher.notice?.inboxText, by: 'Member App' },
])(
  'records a payment by $method.mode as pending verification',
  async ({ method, given, inbox, by }) => {
    await pay(method, { items: [termToPay('Mia'), termToPay('Leo', { Discount: [] })] });

    const [[key, request] = []] = family.requests();
    expect(request).toEqual({
      TotalAmount: '75.60',
      SubTotalAmount: method === voucher ? '' : '75.60',
      IsPaid: false,
      TransactionNo: '',
      PaymentMode: method.mode,
      OrderNo: expect.stringMatching(/^ABC\d+$/) as string,
      PaymentOption: 100,
      SessionDetails: expect.any(Object) as object,
    });
    // The request's totals keep two decimals ('75.60'), while the amounts for a single place don't
    // ('75.6'). Leo's empty discount list becomes '0'.
    expect(childrenOf(`PaymentGatewayInfo/Session/${key}/SessionDetails`)).toMatchObject([
      { MemberKey: 'mia', SessionFee: '75.6', AmountPaid: '75.6', DiscountAmount: '8.40' },
      { MemberKey: 'leo', DiscountAmount: '0' },
    ]);
    for (const copy of family.copies('mia')) {
      // Spreading `unpaidPlace` first proves that fields which have nothing to do with the payment
      // survive it. `TransactionNo` holds the request's key, which ties the place to its request.
      expect(copy).toEqual({
        ...unpaidPlace,
        PaidBy: method.mode,
        ...given,
        DiscountAmount: '8.40',
        AmountDue: '0',
        AmountPaid: '75.6',
        AmountPayStatus: 'Pending Verification',
        TransactionNo: key,
        TransactionDate: date,
        CommentsByUser: expect.any(Object) as object,
      });
      expect(comments(copy)).toEqual([{ Comments: 'On Tuesday' }]);
    }
    expect(family.copies('leo')).toMatchObject([
      { TransactionNo: key },
      {},
      { TransactionNo: key },
    ]);
    expect(childrenOf('Notification/Member/pc/riverside/sam/Session/Notification')).toMatchObject([
      { Message: inbox, Purpose: 'SessionPayment', SendBy: by },
    ]);
    expect(toasts()).toEqual([method.success.text, 'Thank you']);
    expect(family.opened).toEqual([['reset']]);
  },
);

it('notifies each coach on all their devices, and the office once', async () => {
  await pay(cash, { items: [termToPay('Mia'), termToPay('Leo')] });
  const texts = ['Mia', 'Leo'].map((child) => `${child} Hartley paid £75.60 for Junior Tennis`);
  expect(childrenOf('Notification/ParentClub/pc/Session/ComposeNotification')).toMatchObject([
    { Message: `${texts[0]}\n\n${texts[1]}\n\n`, Purpose: 'Payment' },
  ]);
  expect(childrenOf('Notification/Coach/pc/ben/Session/ComposeNotification')).toMatchObject(
    texts.map((Message) => ({ Message })),
  );
  // The office gets one push for both children. The coach they share gets one for each child, so
  // his phone and tablet appear twice.
  const devices = sent.map((push) =>
    Object.values(parseForm(push)).filter((value) => /office|phone|tablet/.test(value)),
  );
  expect(devices).toEqual([['office'], ['phone', 'tablet'], ['phone', 'tablet']]);
});

it('records the payment only on the installments that it pays for', async () => {
  const due = { AmountPayStatus: 'Due', AmountDue: '45.00' };
  const Installment = { one: due, two: { AmountPayStatus: 'Paid' } };
  family.book('mia', { IsActive: true, Installment });
  await pay(cash, { items: [installmentsToPay('Mia')] });
  const [[key] = []] = family.requests();
  for (const copy of family.copies('mia')) {
    // `toEqual` also rules out payment fields on the place itself: they belong to the installment
    // that was paid, and the other installment stays as it was.
    expect(copy).toEqual({
      IsActive: true,
      Installment: {
        two: Installment.two,
        one: {
          PaidBy: 'Cash',
          CashPayTo: 'Coach',
          AmountDue: '0.00',
          AmountPaid: '45.00',
          AmountPayStatus: 'Pending Verification',
          TransactionNo: key,
          TransactionDate: date,
        },
      },
      CommentsByUser: expect.any(Object) as object,
    });
  }
});

it('records a voucher on each month that it pays for, with a comment for each', async () => {
  const months = ['Jan-2027', 'Feb-2027'];
  const MonthlySession = Object.fromEntries(months.map((month) => [month, unpaidPlace]));
  family.book('mia', { IsActive: true, MonthlySession });
  // Both items point at the same place and differ only in their month, so neither may overwrite
  // the other's changes. Each item brings its own comment, hence two comments for one payment.
  const items = months.map((MonthlySessionKey) =>
    termToPay('Mia', { PaymentOption: 101, MonthlySessionKey }),
  );
  await pay(voucher, { items });
  const [[key] = []] = family.requests();
  const paid = { PaidBy: 'Childcare', AmountPayStatus: 'Pending Verification', TransactionNo: key };
  for (const copy of family.copies('mia')) {
    expect(copy).toMatchObject({
      MonthlySession: { 'Jan-2027': paid, 'Feb-2027': { ...paid, AmountDue: '0' } },
    });
    expect(copy).not.toHaveProperty('PaidBy');
    expect(comments(copy)).toHaveLength(2);
  }
});

it.each([
  { method: cash, wasSent: false },
  { method: bankTransfer, wasSent: true },
  { method: voucher, wasSent: true },
])(
  'writes nothing by $method.mode if a place has since been paid. Says who to tell: $wasSent',
  async ({ method, wasSent }) => {
    // Only Mia's place has been paid, but Leo's must not be recorded either: the payment covers
    // both or neither.
    family.book('mia', { ...unpaidPlace, AmountPayStatus: 'Paid' });
    await pay(method, { items: [termToPay('Mia'), termToPay('Leo')] });
    expect([family.requests(), family.opened]).toEqual([[], []]);
    expect(TestBed.inject(EnrolmentCheckout).state().totals.payable).toBe('75.60');
    // Someone paying by transfer or voucher may have sent the money already, so a toast has to
    // mention it. With cash that hint would be wrong.
    expect(toasts().join().includes('already sent the money')).toBe(wasSent);
  },
);

it('does not overwrite a card payment from another phone after a lost connection', async () => {
  const { database } = family;
  // The stub lets the check pass and cuts the connection in the same step, so the payment goes on
  // with an answer that is about to be outdated.
  vi.spyOn(TestBed.inject(EnrolmentCheckout), 'areStillPayable').mockImplementation(async () => {
    database.online = false;
    return true;
  });
  const paying = pay();
  // The open read shows that the payment is past the check and waiting offline. The card payment
  // is stored only then, and before the connection returns, so the check can't be what stops the
  // overwrite.
  await vi.waitUntil(() => database.openReads.some((path) => path.startsWith('PaymentGateway')));
  // The loader keeps the member from going back and paying in another way.
  expect(document.querySelector('.loader')).not.toBeNull();
  const byCard = { ...unpaidPlace, AmountPayStatus: 'Paid', PaidBy: 'Online' };
  family.book('mia', byCard);
  database.online = true;
  await paying;
  expect(family.copies('mia')).toEqual([byCard, byCard, byCard]);
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect([family.requests(), family.opened]).toEqual([[], []]);
});

it('shows no success after a refused write, and a retry writes to the same paths', async () => {
  allowLoggedError('A write failed');
  // Only writes to the coach's data are refused, yet the request and all three copies must stay
  // untouched, because they are saved together or not at all.
  family.database.failingWrites = ['Coach'];
  await pay();
  expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
  expect([family.read('Notification'), sent, family.opened]).toEqual([null, [], []]);
  expect([family.requests(), family.copies('mia')]).toEqual([[], Array(3).fill(unpaidPlace)]);

  family.database.failingWrites = [];
  await pay(cash, { message: 'On Friday' });
  expect(family.requests()).toHaveLength(1);
  expect(family.copies('mia').map(comments)).toEqual(Array(3).fill([{ Comments: 'On Friday' }]));
  expect(family.opened).toEqual([['reset']]);
});

it.each([
  { when: 'the member confirms it', confirm: () => confirmFree(false) },
  { when: 'the member had already chosen a bank transfer', confirm: payFreeByTransfer },
])('marks what costs nothing as paid when $when', async ({ confirm }) => {
  family.book('mia', { ...unpaidPlace, SessionFee: '0', AmountDue: '0' });
  await confirm();
  const [[key, request] = []] = family.requests();
  // Unlike a payment that the club verifies, this request is marked as paid at once and has its
  // own key as the transaction number.
  expect(request).toMatchObject({ TotalAmount: '0.00', IsPaid: true, TransactionNo: key });
  expect(childrenOf(`PaymentGatewayInfo/Session/${key}/SessionDetails`)).toMatchObject([
    { MemberKey: 'mia', IsPaid: true, TransactionNo: key },
  ]);
  const paid = { AmountPayStatus: 'Paid', AmountPaid: '0', TransactionNo: key };
  expect(family.copies('mia')).toMatchObject([paid, paid, paid]);
  expect([toasts(), family.opened]).toEqual([["Confirmed. There's nothing to pay."], [['reset']]]);
});

describe('while enrolling', () => {
  beforeEach(() => {
    family.offer();
    // This runs after the outer setup and takes away the place booked there, since a child who is
    // enrolling has none yet.
    family.book('mia', null);
  });

  it('lets the platform book a place that costs nothing', async () => {
    family.offer({ SessionFeeForNonMember: '0' });
    await confirmFree(true);
    const [[key, request] = []] = family.requests();
    // Even at no cost `IsPaid` stays false here, because the app leaves the booking to the
    // platform.
    expect(request).toMatchObject({ PaymentMode: 'Online', TotalAmount: '0.00', IsPaid: false });
    expect(sent).toEqual([{ endpoint: requests.payNow, body: `paymentGatewayyKey=${key}` }]);
    expect(family.opened).toEqual([['reset']]);
  });

  it.each([
    { method: cash, text: 'Cash payment request submitted successfully...' },
    { method: bankTransfer, text: 'Bacs payment request submitted successfully...' },
    { method: voucher, text: 'Childcare payment request submitted successfully...' },
  ])(
    'lets the platform record the place and its payment by $method.mode',
    async ({ method, text }) => {
      await pay(method, { isPayNow: true });
      const [[key] = []] = family.requests();
      expect(sent).toEqual([{ endpoint: requests.payNow, body: `paymentGatewayyKey=${key}` }]);
      // The app must write neither the place nor a notification, as both are left to the platform.
      // The single toast uses `method.name`, so it says 'Bacs' and not the mode 'BACS'.
      expect([family.copies('mia'), family.read('Notification')]).toEqual([
        [null, null, null],
        null,
      ]);
      expect([toasts(), family.opened]).toEqual([[text], [['reset']]]);
    },
  );

  // A refusal is a known outcome, so the toast can say that the payment failed. Without a response
  // the platform may have booked the place, so the toast must not claim a failure.
  it.each([
    {
      when: 'refuses',
      response: { status: 500, message: 'The group is full' },
      text: 'Cash payment failed...',
    },
    {
      when: 'does not respond',
      response: new TypeError('Failed to fetch'),
      text: expect.stringContaining('may have gone through') as string,
    },
  ])('stays on the page with a message when the platform $when', async ({ response, text }) => {
    allowLoggedError('The payment was not confirmed');
    mockRequests({ [requests.payNow]: response });
    await pay(cash, { isPayNow: true });
    expect([toasts(), family.opened]).toEqual([[text], []]);
  });
});
