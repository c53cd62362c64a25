/*
 * Tests the payment page for a wallet package against an in-memory family, mocked requests and a
 * fake in-app browser. `beforeEach` signs the member in and resets the shared variables, then
 * `openPage` mocks the requests and shows the page. Tests tap the pay button and check which
 * requests were sent, which card pages opened and where the app navigated. `income` is the array
 * that the mocked history answers with, so a test can change the wallet before or after the page
 * opens.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Subject } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { topUpPayment } from './top-up-payment.ts';

const checkout = `POST ${clubSettings.nestURL}/wallet/paymentsession`;
const history = `GET ${clubSettings.nestURL}/wallet/transactions/sam`;
const notStarted = "We couldn't start the payment. Please try again.";
const packagePath = 'StandardCode/Wallet/CashWallet/pc/Packages/regular';
/**
 * The total matches the bonus: 10% of 1234.50 is 123.45, which makes 1357.95.
 */
const regular = {
  DisplayName: 'Regular',
  Amount: 1234.5,
  BonusPercent: 10,
  TotalAmount: 1357.95,
  IsActive: true,
  IsEnable: true,
};
const account = {
  ClubKey: 'riverside',
  Properties: { one: { Currency: 'GBP' } },
  PaymentSubCategory: {
    one: { PaymentGatewaySubCategoryCode: '5001', PaymentGatewaySubCategoryName: 'UK Debit' },
    two: { PaymentGatewaySubCategoryCode: '5000', PaymentGatewaySubCategoryName: 'UK Credit' },
  },
};
/**
 * Both keys are 'another' on purpose: the request must contain the signed-in member's `pc` and
 * `riverside` instead, so a page that used these inputs would fail the first test.
 */
const inputs = {
  package: { ...regular, Key: 'regular' },
  totalamout: regular.Amount,
  stripeStoredDetails: account,
  selectedParentClubKey: 'another',
  ClubKey: 'another',
};

let family: PayingFamily;
let page: ComponentFixture<topUpPayment>;
let sent: readonly SentRequest[];
let cardPages: string[];
let closed: Subject<void>;
/** The wallet's transactions. */
let income: object[];

beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(packagePath, regular);
  [cardPages, closed, income] = [[], new Subject(), []];
  // Stands in for the in-app browser: it records the address, and the card page counts as closed
  // once a test emits on `closed`.
  const open = (address: string) => {
    cardPages.push(address);
    return { closed };
  };
  // TestBed accepts providers only until something is injected, so this has to come before the
  // page is shown.
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: { open } }],
  });
  await family.signIn();
});

async function openPage(
  changes: object = {},
  answer: unknown = { status: 200, data: { id: '7' } },
) {
  // A second call replaces `sent`, so the list then holds just the requests since that call. A key
  // set to undefined in `changes` overrides the default input as well.
  sent = mockRequests({ [checkout]: answer, [history]: { status: 200, data: income } });
  page = await showPage(topUpPayment, { ...inputs, ...changes });
}

const element = () => page.nativeElement as HTMLElement;
const pay = () => element().querySelector<HTMLElement>('.footer .button')!.click();

it('pays for the package on the card page, then returns to the wallet', async () => {
  await openPage();
  const amounts = [...element().querySelectorAll('dd')].map(({ textContent }) =>
    textContent.trim(),
  );
  // The £0.00 is the surcharge, which the page sets to 0. So the last amount equals the first.
  expect(amounts).toEqual(['£1,234.50', '£0.00', '£1,234.50']);
  const cards = [...element().querySelectorAll('.chip')].map((card) => card.ariaPressed);
  expect(cards).toEqual(['true', 'false']);
  pay();
  await vi.waitFor(() => expect(cardPages).toEqual(['/card-payment/#/stripe/7']));
  expect(sent.findLast(({ endpoint }) => endpoint === checkout)?.body).toBe(
    'packageId=regular&currency=GBP&memberKey=sam&parentclubKey=pc&clubKey=riverside',
  );
  // Opening the card page must not navigate yet. The page goes back only after `closed` has
  // emitted, and by two steps, to skip the page with the packages.
  expect(family.opened).toEqual([]);
  closed.next();
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
});

// In all three cases the page is already open with the old package when the record changes. The
// check before the payment has to notice it: a missing record, a package switched off, and a price
// that isn't a number all count as withdrawn.
it.each([
  { when: 'the package has been removed', record: null },
  { when: 'the club has switched the package off', record: { ...regular, IsEnable: false } },
  { when: 'the package no longer has a price', record: { ...regular, Amount: 'on request' } },
])("doesn't charge when $when", async ({ record }) => {
  await openPage();
  family.database.records.write(packagePath, record);
  pay();
  await vi.waitFor(() => expect(family.opened).toEqual([['back', 2]]));
  expect(toasts()).toEqual(['This package is no longer available.']);
  expect(sent.map(({ endpoint }) => endpoint)).not.toContain(checkout);
});

// In the first case the price is 60 and the bonus is 10% of it, so 6, with a total of 66. The
// bonus percentage survives because the change is merged into the record. In the second case the
// total is null, so its line is left out and four amounts remain.
it.each([
  {
    when: 'the price has changed',
    change: { Amount: '60', TotalAmount: 66 },
    toast: 'The price, bonus and total of this package have changed.',
    amounts: ['£60.00', '£0.00', '£60.00', '£6.00', '£66.00'],
  },
  {
    when: 'the bonus has ended',
    change: { BonusPercent: 0, TotalAmount: null },
    toast: 'The bonus and total of this package have changed.',
    amounts: ['£1,234.50', '£0.00', '£1,234.50', '£0.00'],
  },
])('shows the new package before it charges when $when', async ({ change, toast, amounts }) => {
  await openPage();
  family.database.records.merge(packagePath, change);
  pay();
  await vi.waitFor(() => expect(toasts()).toEqual([toast]));
  // The toast can appear before the new amounts are rendered, so the page has to settle before
  // they are read.
  await waitUntilStable(page);
  expect(texts('dd')).toEqual(amounts);
  expect(texts('.footer')).toEqual([`Pay ${amounts[0]}`]);
  expect(sent.map(({ endpoint }) => endpoint)).not.toContain(checkout);
  // The second tap checks the package that is now shown. It matches the record, so this time the
  // card page opens.
  pay();
  await vi.waitFor(() => expect(cardPages).toHaveLength(1));
});

// The same rows are answered in both orders, because the page must find the latest payment by its
// date and not by its position.
it.each<{ order: string; list: (rows: object[]) => object[] }>([
  { order: 'newest first', list: (rows) => rows },
  { order: 'oldest first', list: (rows) => [...rows].reverse() },
])('waits until the payment is in the history, sorted $order', async ({ list }) => {
  const before = [
    { transactionType: 1, UpdatedAt: '2027-01-06' },
    { transactionType: 2, UpdatedAt: '2027-01-05' },
    { transactionType: 2, UpdatedAt: '2027-01-04' },
  ];
  income = list(before);
  await openPage();
  pay();
  await vi.waitFor(() => expect(cardPages).toHaveLength(1));
  // Opens the page again while the history is still the same, and without `closed` having emitted.
  // The payment is therefore still pending, and the footer offers a way out instead of the pay
  // button.
  await openPage();
  expect(element().textContent).toContain('Waiting for your payment');
  expect(element().querySelector('.footer')?.textContent).toContain("I haven't paid");

  // The added row has type 2 and a later date than the others, which ends the wait. With the
  // oldest first, it comes last in the list.
  income = list([{ transactionType: 2, UpdatedAt: '2027-01-07' }, ...before]);
  await openPage();
  expect(element().querySelector('.footer')?.textContent).toContain('Pay £1,234.50');
});

it('asks before topping up a wallet that another phone has just topped up', async () => {
  await openPage();
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(false);
  // Changes the array in place, because the mocked history already holds it. Assigning a new array
  // here would not reach the page.
  income.unshift({ transactionType: 2, UpdatedAt: '2027-01-07' });
  pay();
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledOnce());
  await waitUntilStable(page);
  expect(cardPages).toEqual([]);
  // The member declined the first time, so no card page opened. The second tap pays without asking
  // about the same row again.
  pay();
  await vi.waitFor(() => expect(cardPages).toHaveLength(1));
  expect(confirm).toHaveBeenCalledOnce();
});

it("doesn't charge if the wallet's history can't be loaded", async () => {
  allowLoggedError("Couldn't load the wallet's history");
  await openPage();
  // Mocks the requests anew after the page has loaded, so that only the history request of the tap
  // is in `sent`. The exact list below shows that no checkout followed the failure.
  sent = mockRequests({ [history]: new Error('Failed to fetch') });
  pay();
  await vi.waitFor(() => expect(toasts()).toEqual([notStarted]));
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([history]);
});

it.each([
  {
    when: 'the platform refuses',
    changes: {},
    response: { status: 400, message: 'No' },
    toast: 'No',
  },
  {
    when: 'the response has no session',
    changes: {},
    response: { status: 200 },
    toast: notStarted,
  },
  {
    when: 'the venue accepts no top-ups',
    changes: { stripeStoredDetails: undefined },
    response: undefined,
    toast: "You can't pay for this here. Please ask the club how to pay.",
  },
])('opens no card page when $when', async ({ changes, response, toast }) => {
  // An undefined `response` makes `openPage` use its default, successful answer. So in the last
  // case the toast comes from the missing card account and not from a refused request.
  await openPage(changes, response);
  pay();
  await vi.waitFor(() => expect(toasts()).toEqual([toast]));
  // The member stays on the page, neither sent to a card page nor back to the wallet.
  expect([cardPages, family.opened]).toEqual([[], []]);
});

// None of these is an amount above zero, so the page shows its "Nothing to pay" message in place
// of the pay screen.
it.each([0, undefined, 'free'])('has nothing to pay for a price of %s', async (totalamout) => {
  await openPage({ totalamout });
  expect(element().querySelectorAll('.footer, dl')).toHaveLength(0);
});
