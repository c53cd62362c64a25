/*
 * Exercises the page where a member picks a payment method, from the totals it shows to the
 * request it saves or the page it opens. The common setup books Mia and stores the payment methods
 * and card charges, and openPage then waits until a chosen selector appears. Many tests change the
 * database after the page is open, because the page has to check the places and the total again
 * before it takes a payment. Others cover methods that can't be used and earlier payments whose
 * outcome isn't known yet.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { UnconfirmedPayments } from '../../../club/payment/check/unconfirmed-payments.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, staffPushEndpoint } from '../../../testing/mock-requests.ts';
import {
  installmentsToPay,
  PayingFamily,
  termToPay,
  unpaidPlace,
} from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, tap, textOf, texts, toasts } from '../../../testing/screen.ts';
import { PaymentDetail } from './payment-detail.ts';

const debit = { PaymentGatewaySubCategoryCode: '5001', PaymentGatewaySubCategoryName: 'UK Debit' };
const credit = {
  PaymentGatewaySubCategoryCode: '5000',
  PaymentGatewaySubCategoryName: 'UK Credit',
};
const setups = {
  card: {
    PaymentGatewayName: 'StripeConnect',
    SetupType: 'Session Management',
    IsActive: true,
    PaymentSubCategory: { one: debit, two: credit },
  },
  paypal: { PaymentGatewayName: 'PayPal' },
  transfer: { PaymentGatewayName: 'BACS', IsActive: true },
  cash: { PaymentGatewayName: 'Cash', IsActive: true },
  voucher: { PaymentGatewayName: 'Childcare', IsActive: true },
};
/**
 * The debit card costs 0.50. The credit card costs 0.50 + 1.50 = 2.00, so both charges apply to
 * it. The fixed values decide here: the percentages would give other amounts, such as 1.80 for
 * 2.5% of 72.00.
 */
const charges = {
  one: { ChargeCode: '20002', AbsoluteValue: '1.50', PercentageValue: '2.5' },
  two: { ChargeCode: '20001', AbsoluteValue: '0.50', PercentageValue: '0.5' },
};

let family: PayingFamily;
let page: ComponentFixture<PaymentDetail>;

/**
 * The default amounts belong together: 80.00 − 8.00 = 72.00. A test that expects no payment
 * choices has to pass another selector, because the default waits for an input.
 */
async function openPage(
  changes: Readonly<Record<string, unknown>> = {},
  shows = 'input',
): Promise<void> {
  page = await showPage(PaymentDetail, {
    sessionDetails: [termToPay('Mia')],
    SubTotalAmountBeforeDiscount: '80.00',
    DiscountAmount: '8.00',
    TotalAmountToPay: '72.00',
    ...changes,
  });
  await vi.waitFor(() => expect(findAll(shows).length).toBeGreaterThan(0));
}

/**
 * The amounts in page order: the total, a discount for several months if there is one, the card
 * charge and the sum to pay.
 */
const amounts = () => findAll('dd').map((one) => one.textContent.trim());

beforeEach(async () => {
  mockRequests({ [staffPushEndpoint]: {} });
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.book('mia');
  family.database.records.write('Activity/pc/riverside/tennis/PaymentSetup', setups);
  family.database.records.write('Club/Type2/pc/riverside/Charges', charges);
});

it('adds the surcharge of the chosen card type, once', async () => {
  await openPage();
  await vi.waitFor(() => expect(amounts()).toEqual(['£72.00', '£0.50', '£72.50']));
  await tap('UK Credit');
  await tap('UK Debit');
  // Going back and forth must not add the charges up. Credit gives 72.00 + 2.00 = 74.00 however
  // often it was chosen before.
  await tap('UK Credit');
  expect(amounts()).toEqual(['£72.00', '£2.00', '£74.00']);
  await tap('Cash');
  expect(amounts()).toEqual(['£72.00', '£0.00', '£72.00']);
});

it("takes off the session's discount for several months", async () => {
  const discount = { one: { DiscountCode: '100', AbsoluteValue: '10', PercentageValue: '5' } };
  family.database.records.write('Session/pc/riverside/ben/Group/red/Discount', discount);
  await openPage({
    sessionDetails: ['Jan', 'Feb', 'Mar'].map((month) =>
      termToPay('Mia', { PaymentOption: 101, MonthlySessionKey: `${month}-2025` }),
    ),
    SelectedSession: { ParentClubKey: 'pc', ClubKey: 'riverside', CoachKey: 'ben', $key: 'red' },
  });
  // The discount is the 5% of 72.00, which is 3.60, and not the fixed value of 10. With the debit
  // charge this makes 72.00 − 3.60 + 0.50 = 68.90.
  await vi.waitFor(() => expect(amounts()).toEqual(['£72.00', '− £3.60', '£0.50', '£68.90']));
  // Several methods are set up, but months leave a single one to choose.
  expect(findAll('.choice')).toHaveLength(1);
});

const everyMonth = 'After this, your card pays every month until you cancel.';

// The note announces later charges to a card, so a month that costs nothing must not show it, nor
// must a term. The free month has no card to choose, which is why the test waits for an enabled
// button and not for an input.
it.each([
  { what: 'a month', item: { PaymentOption: 101 }, note: [everyMonth] },
  { what: 'a free month', item: { PaymentOption: 101, SessionFee: '0' }, total: '0.00', note: [] },
  { what: 'a term', item: {}, note: [] },
])('says before the payment for $what: $note', async ({ item, total = '72.00', note }) => {
  await openPage(
    {
      sessionDetails: [termToPay('Mia', { MonthlySessionKey: 'Jan-2025', ...item })],
      TotalAmountToPay: total,
    },
    '.footer .button:enabled',
  );
  expect(texts('.footer p')).toEqual(note);
});

it.each([
  { unread: 'the payment methods', path: 'Activity/pc/riverside/tennis/PaymentSetup' },
  {
    unread: 'the discounts for several months',
    path: 'Session/pc/riverside/ben/Group/red/Discount',
  },
])('takes no payment until $unread have been read, and retries', async ({ path }) => {
  allowLoggedError('A read failed');
  // Set before the page opens, so that its first read fails. With either part unknown the price or
  // the methods could be wrong, so the button stays disabled.
  family.database.failingReads = [path];
  const months = {
    sessionDetails: [termToPay('Mia', { PaymentOption: 101, MonthlySessionKey: 'Jan-2025' })],
    SelectedSession: { ParentClubKey: 'pc', ClubKey: 'riverside', CoachKey: 'ben', $key: 'red' },
  };
  await openPage(months, 'club-list-status');
  // The revisit below is announced for document.body, so the page has to be inside it to be
  // reached.
  document.body.append(page.nativeElement as HTMLElement);
  expect(findAll('.choice')).toEqual([]);
  expect(findAll<HTMLButtonElement>('.footer button')[0]?.disabled).toBe(true);
  family.database.failingReads = [];
  // Coming back to the page is what starts the failed read again. Clearing the list of failing
  // reads alone isn't enough for the test.
  TestBed.inject(PageVisits).markRevisited(document.body);
  await vi.waitFor(() => expect(findAll('.choice')).toHaveLength(1));
});

it('opens the page for a bank transfer, and writes nothing', async () => {
  await openPage();
  await tap('Bank transfer');
  await tap('Pay ');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  // The transfer page gets the plain 72.00, without the card charge that was included while a card
  // was chosen.
  expect(family.opened).toMatchObject([
    ['PayThroughBACS', { TotalAmountToPay: '72.00', IsPayNow: false }],
  ]);
  expect(family.requests()).toEqual([]);
});

it('saves a payment request, then opens the page for a voucher', async () => {
  // AllowChildCare on the selected session is what this test adds to be able to choose the
  // voucher.
  await openPage({ SelectedSession: { AllowChildCare: true } });
  await tap('Childcare voucher');
  await tap('Pay ');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  expect(family.opened).toMatchObject([['ChildcarepaymentPage', { TotalAmountToPay: '72.00' }]]);
  // The request is saved before the voucher page opens and still says Online, as no voucher
  // payment has been made at this point.
  expect(family.requests()).toMatchObject([[expect.any(String), { PaymentMode: 'Online' }]]);
});

describe('methods that the app has no page for, or whose result it could not see', () => {
  const path = 'Activity/pc/riverside/tennis/PaymentSetup';
  const unusable = {
    first: { PaymentGatewayName: 'Stripe' },
    paypal: { PaymentGatewayName: 'PayPal' },
    paytm: { PaymentGatewayName: 'paytm' },
  };
  const open = () => openPage({ sessionDetails: [installmentsToPay('Mia')] });
  // Counts a method as usable if its choice contains an enabled control. The others stay visible
  // with a reason, so they appear in the full list but not here.
  const usable = () => texts('.choice:has(:enabled)');

  beforeEach(() => {
    const Installment = { one: { ...unpaidPlace, AmountDue: '45.00' } };
    // The booked place has to contain the installment that is being paid, or the check before the
    // payment wouldn't find it.
    family.book('mia', { IsActive: true, Installment });
    TestBed.inject(SharedServices).setAppEngineUrl('https://gateway.example/');
  });

  it('show why, and leave the choice to the others', async () => {
    family.database.records.write(path, { ...unusable, second: setups.card, z: setups.transfer });
    await open();
    // The card setups are told apart by number, so the second one is called "Card 2" even though
    // the first can't be used.
    expect(texts('.choice')).toEqual([
      'Card Not available for this payment',
      'PayPal Not available for this payment',
      'Paytm Only available in the phone app',
      'Card 2',
      'Bank transfer',
    ]);
    expect(usable()).toEqual(['Card 2', 'Bank transfer']);
    // The first usable method is preselected, although three unusable ones stand before it.
    expect(findAll('.choice:has(:checked)').map(textOf)).toEqual(['Card 2']);
  });

  it('take no payment if there are no others', async () => {
    family.database.records.write(path, unusable);
    await open();
    // Tapping a method that can't be used must not select it. Pay then explains what to do, and
    // nothing is saved or opened.
    await tap('PayPal');
    await tap('Pay ');
    expect(toasts()).toEqual([expect.stringContaining('Please ask the club how to pay')]);
    expect([usable(), family.requests(), family.opened]).toEqual([[], [], []]);
  });

  it('include Paytm in the phone app only', async () => {
    // Has to be in place before the page opens, so that the methods are judged as they would be in
    // the phone app.
    vi.stubGlobal('Capacitor', { getPlatform: () => 'android' });
    family.database.records.write(path, unusable);
    await open();
    expect(usable()).toEqual(['Paytm']);
  });
});

it('pays in cash once the recipient is chosen, and only once after two taps', async () => {
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  await openPage();
  await tap('Cash');
  await tap('Pay ');
  await vi.waitFor(() => expect(findAll('textarea')).toHaveLength(1));
  // Each tap on Pay saves a request first. This one stays unpaid.
  expect(family.requests()).toMatchObject([[expect.any(String), { PaymentMode: 'Online' }]]);

  await tap('Submit');
  expect(toasts()).toEqual(['Please select who you handed the cash to']);
  await enter('select', 'Coach');
  // Declining the confirmation once must leave the number of requests at one, with the form still
  // open.
  confirm.mockResolvedValueOnce(false);
  await tap('Submit');
  expect(family.requests()).toHaveLength(1);

  await tap('Cancel');
  await tap('Pay ');
  // Cancel closes the form but keeps the recipient, so the member doesn't have to choose again.
  await vi.waitFor(() => expect(findAll<HTMLSelectElement>('select')[0]?.value).toBe('Coach'));
  // Both clicks happen before anything is awaited, so the second meets a submission that is still
  // running.
  findAll('.footer button')[1]?.click();
  findAll('.footer button')[1]?.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const modes = family.requests().map(([, request]) => request);
  // Pay was tapped twice, which accounts for the two Online requests. The double click on Submit
  // adds one Cash request and not two.
  expect(modes).toMatchObject([
    { PaymentMode: 'Online' },
    { PaymentMode: 'Online' },
    { PaymentMode: 'Cash' },
  ]);
  expect(family.copies('mia')[0]).toMatchObject({ CashPayTo: 'Coach', PaidBy: 'Cash' });
});

it('takes no payment for a place that has since been paid, and shows the new total', async () => {
  await openPage({
    sessionDetails: [termToPay('Mia'), termToPay('Leo')],
    TotalAmountToPay: '151.20',
  });
  await tap('Cash');
  // Leo's place is paid after the page was opened with both children, as if from another device.
  // The page starts at 2 × 75.60 = 151.20 and must drop to 75.60 without saving a request.
  family.book('leo', { ...unpaidPlace, AmountPayStatus: 'Paid' });
  await tap('Pay ');
  await vi.waitFor(() => expect(toasts()[0]).toContain('(Leo Hartley) has already been paid'));
  await page.whenStable();
  expect(amounts()).toEqual(['£75.60', '£0.00', '£75.60']);

  family.book('mia', { ...unpaidPlace, AmountPayStatus: 'Paid' });
  await tap('Pay ');
  await vi.waitFor(() => expect(findAll('main')[0]?.textContent).toContain('Nothing to pay'));
  expect([findAll('.footer'), family.requests()]).toEqual([[], []]);
  // Once the last place turns out to be paid there is nothing left to do here, so the app goes
  // back to its start page.
  expect(family.opened).toEqual([['reset']]);
});

it('takes no payment if the card charge rises while the place is being checked', async () => {
  await openPage();
  await vi.waitFor(() => expect(amounts()).toEqual(['£72.00', '£0.50', '£72.50']));
  // Holds the check of the place open, so that the charge can change in the middle of it.
  family.database.slowReads = ['Member'];
  // Clicked directly and not awaited, because the test has to go on while the check is still
  // waiting.
  findAll('.footer button')[0]!.click();
  // Raises the debit charge from 0.50 to 3.00, which moves the sum from 72.50 to 75.00. The member
  // agreed to the lower sum, so the payment has to stop once the check finishes.
  family.database.records.merge('Club/Type2/pc/riverside/Charges/two', { AbsoluteValue: '3.00' });
  await vi.waitFor(() => expect(amounts()).toEqual(['£72.00', '£3.00', '£75.00']));
  family.database.slowReads = [];
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining('total has changed')]));
  expect(family.requests()).toEqual([]);
});

describe('a payment without an outcome', () => {
  beforeEach(async () => {
    // Added before the page opens. Just Mia's place is waiting, yet the payment for both children
    // is held back.
    await TestBed.inject(UnconfirmedPayments).add([
      { path: 'Member/pc/riverside/mia/Session/red', name: 'Junior Tennis' },
    ]);
    await openPage({ sessionDetails: [termToPay('Mia'), termToPay('Leo')] }, 'h2');
    // The s flag lets the dot match line breaks in the rendered text.
    expect(findAll('main')[0]?.textContent).toMatch(/Waiting for your payment.* at \d\d:\d\d/s);
    expect(findAll('.footer')[0]?.textContent).not.toContain('Pay ');
  });

  it('is waited for until the member says that they have not paid', async () => {
    await tap("I haven't paid");
    // The member's word is enough to bring the button back, with 72.00 plus the debit charge of
    // 0.50.
    expect(findAll('.footer')[0]?.textContent).toContain('Pay £72.50');
  });

  it('reloads the start page when it arrives', async () => {
    expect(family.opened).toEqual([]);
    // The payment arrives as a change to the booked place. The page notices it without a tap and
    // leaves by itself.
    family.book('mia', { ...unpaidPlace, AmountPayStatus: 'Paid' });
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
    expect(toasts()).toEqual(['Your payment has arrived.']);
  });
});

it.each([
  { method: 'paytm', provider: 'Paytm' },
  { method: 'Stripe', provider: 'your bank' },
] as const)(
  'sends the member to $provider if an earlier payment may never arrive',
  async ({ method, provider }) => {
    // The clock is set before the payment is noted and moved on before the page opens. Almost
    // three days lie between them, long enough for the page to suggest asking the provider instead
    // of just waiting.
    vi.setSystemTime('2027-01-05T17:05');
    const place = { path: 'Member/pc/riverside/mia/Session/red', name: 'Junior Tennis' };
    await TestBed.inject(UnconfirmedPayments).add([place], method);
    vi.setSystemTime('2027-01-08T09:00');
    await openPage({}, 'h2');
    const text = findAll('[role=status]')[0]?.textContent.replace(/\s+/g, ' ');
    // The time shown is that of the payment, not of the visit.
    expect(text).toContain('on 5 January 2027 at 17:05');
    expect(text).toContain(`check with ${provider} or the club before you pay again`);
    await tap("I haven't paid");
    expect(findAll('.footer')[0]?.textContent).toContain('Pay £');
  },
);

it('shows the new total and card charge if a discount has ended while the page was open', async () => {
  family.database.records.write('Club/Type2/pc/riverside/Charges', {
    one: { ChargeCode: '20001', PercentageValue: '10%' },
  });
  await openPage({ SubTotalAmountBeforeDiscount: '84.00', TotalAmountToPay: '75.60' });
  // The charge is 10% of the 84.00 before the discount, so 8.40 and not 7.56. It brings 75.60 up
  // to 84.00.
  await vi.waitFor(() => expect(amounts()).toEqual(['£75.60', '£8.40', '£84.00']));
  // Removing the discount after the page has opened leaves the displayed price outdated. Pay then
  // corrects the amounts to 84.00 + 8.40 = 92.40 and saves no request, so the member sees the new
  // sum first.
  family.database.records.write('Activity/pc/riverside/tennis/Discount', null);
  await tap('Pay ');
  await vi.waitFor(() => expect(amounts()).toEqual(['£84.00', '£8.40', '£92.40']));
  expect(family.requests()).toEqual([]);
});

// A fee of 0 is really free and can be confirmed. A fee that isn't a number also adds up to £0.00,
// but it must not pass as free, so its button leads nowhere.
it.each([
  { fee: '0', button: 'Confirm', opened: [['reset']] },
  { fee: 'on request', button: 'Pay £0.00', opened: [] },
])('needs no card for a fee of $fee, and shows "$button"', async ({ fee, button, opened }) => {
  family.book('mia', { ...unpaidPlace, SessionFee: fee });
  // The item and the booked place get the same fee, so the outcome depends on the fee itself and
  // not on a difference between them.
  const item = termToPay('Mia', { Fee: fee, SessionFee: fee, Discount: [] });
  await openPage({ sessionDetails: [item], TotalAmountToPay: '0.00' }, 'dd');
  await vi.waitFor(() => expect(texts('.footer button')).toEqual([button]));
  expect(findAll('.choice')).toEqual([]);
  await tap(button);
  await vi.waitFor(() => expect(family.opened).toEqual(opened));
});

it('opens without anything to pay', async () => {
  // With no items there are no methods to wait for, so the test waits for the status element
  // instead.
  await openPage({ sessionDetails: [] }, 'club-list-status');
  expect(findAll('.footer')).toEqual([]);
});
