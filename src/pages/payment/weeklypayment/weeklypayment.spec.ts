/*
 * Tests the weekly payment page against a made-up family, database and service. `beforeEach`
 * writes the records and signs the family in, `openPage` shows the page for one date of 20.00, and
 * each test then taps its way to a payment or a refusal. The results are read from the requests
 * sent, the toasts and the pages opened. Many tests change the records after the page has opened,
 * to prove that the page checks the date again before it takes money.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily, termToPay } from '../../../testing/paying-family.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { findAll, findControl, showPage, tap, toasts } from '../../../testing/screen.ts';
import { WeeklypaymentPage } from './weeklypayment.ts';

const nest = clubSettings.nestURL;
const checkout = `POST ${nest}/session/weekly/v1/stripecreatepaymentweekly`;
const withoutCard = `POST ${nest}/session/weekly/v1/paybynoncard`;
/**
 * The query must match exactly what the page asks for, including the fee as "20.00". The keys are
 * those of `place`.
 */
const discounts = `GET ${nest}/session/weekly/discounts?ParentClubKey=pc&ClubKey=riverside&CoachKey=ana&SessionKey=cardio&NoOfSessions=1&MemberKey=mia&Fee=20.00`;
/**
 * The session of `place`, where the settings for cash and transfers are written.
 */
const session = 'Session/pc/riverside/ana/Group/cardio';

const credit = { PaymentGatewaySubCategoryCode: '5000', PaymentGatewaySubCategoryName: 'Credit' };
/**
 * Maps database paths to records. The keys under PaymentSetup (`card`, `cash`, `wallet`,
 * `transfer`) come back as the `setupKey` of a payment. The charge of 0.50 is what makes a card
 * payment of 20.00 cost 20.50.
 */
const records = {
  'Activity/pc/riverside/tennis/PaymentSetup': {
    card: {
      PaymentGatewayName: 'StripeConnect',
      SetupType: 'Session Management',
      PaymentSubCategory: { one: credit },
    },
    cash: { PaymentGatewayName: 'Cash', IsActive: true },
    wallet: { PaymentGatewayName: 'CashTopup', IsActive: true },
    transfer: { PaymentGatewayName: 'BACS', IsActive: true },
  },
  'Club/Type2/pc/riverside/Charges': { one: { ChargeCode: '20002', AbsoluteValue: '0.50' } },
  'StandardCode/Wallet/CashWallet/pc': {
    Module: { one: { Code: 102, IsEnable: true } },
    Packages: { one: { Amount: 50, IsActive: true, IsEnable: true } },
    StripeConnect: {
      one: { ClubKey: 'riverside', IsEnable: true, Properties: { one: { Currency: 'GBP' } } },
    },
  },
};
/**
 * The club's side of the date. It has to agree with `date` below in day, end time and price, or
 * the page refuses the payment.
 */
const offered = { SessionDate: '2099-03-05', EndTime: '10:00', AmountForNonMember: '20.00' };
/**
 * The member's side of the same date, as the previous page would pass it on. The day is written
 * differently here, but 05-Mar-2099 and 2099-03-05 are the same.
 */
const date = termToPay('Mia', {
  PaymentOption: 102,
  PaymentFrom: 'paynow',
  WeeklySessionKey: 'w1',
  IndividualSession: 'Week 1',
  SessionDate: '05-Mar-2099',
  EndTime: '10:00',
  UserName: 'Mia Hartley',
  SessionFee: '20.00',
});

/**
 * Differs on purpose from the item to pay: this one is "Cardio Tennis", while the messages name
 * "Junior Tennis". That shows which values the page takes from the place and which from the item.
 */
const place = {
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ana',
  sessionkey: 'cardio',
  PaymentOption: 102,
  AmountToShow: '20.00',
  key: 'mia',
  SessionName: 'Cardio Tennis',
};

let family: PayingFamily;
let page: ComponentFixture<WeeklypaymentPage>;
let sent: readonly SentRequest[];

/**
 * Opens the page with one date. An `Error` as the balance or response stands for a request that
 * fails. Passing `undefined` for `response` gives the successful default.
 */
async function openPage(
  balance: string | Error = '20.00',
  response: unknown = { status: 200, type: 'SUCCESS' },
  discount = '0.00',
) {
  // Card checkouts and payments without a card get the same response, so a test can choose either
  // method.
  sent = mockRequests({
    [`GET ${nest}/wallet/sam`]:
      balance instanceof Error ? balance : { status: 200, data: { updatedBalance: balance } },
    [discounts]: [{ IsAdvBookAvailable: false }, { FinalDisc: discount }],
    [checkout]: response,
    [withoutCard]: response,
  });
  page = await showPage(WeeklypaymentPage, {
    sessionDetails: [date],
    SelectedSession: place,
    SubTotalAmountBeforeDiscount: '20.00',
    TotalAmountToPay: '20.00',
  });
  // Waits until the wallet's note has loaded. The pattern fits all its forms: enough money, too
  // little, or a balance that couldn't be read.
  await vi.waitFor(() => expect(text()).toMatch(/balance/i));
}

const text = () => (page.nativeElement as HTMLElement).textContent;
/**
 * Takes only the first child node of each choice, so that any text after the method's name is left
 * out.
 */
const methods = () => findAll('.choice > span').map((one) => one.firstChild?.textContent?.trim());
/**
 * Covers cash, wallet and free bookings. Card checkouts go to another endpoint and aren't counted.
 */
const paidWith = () => sent.filter(({ endpoint }) => endpoint === withoutCard).map(parseForm);

beforeEach(async () => {
  family = new PayingFamily();
  for (const [path, record] of Object.entries(records)) family.database.records.write(path, record);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.offer({ Sessions: { w1: offered } });
  // Agrees to every confirmation, so that cash and wallet payments go ahead unless a test replaces
  // this.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
});

// An empty record allows everything: a method disappears only when its setting is explicitly
// false.
it.each<{ when: string; settings: Record<string, boolean>; offered: string[] }>([
  { when: 'has no settings', settings: {}, offered: ['Card', 'Cash', 'Bank transfer', 'Wallet'] },
  {
    when: 'takes neither cash nor transfers',
    settings: { IsAllowBACSPayment: false, IsAllowCashPayment: false },
    offered: ['Card', 'Wallet'],
  },
])('offers $offered when the session $when', async ({ settings, offered }) => {
  family.database.records.write(session, settings);
  await openPage();
  expect(methods()).toEqual(offered);
});

// The amount to pay is 20.00, so a balance of exactly 20.00 is enough and one that is a penny
// short isn't.
it.each([
  { balance: '20.00', note: 'Balance available £20.00', isOpen: true },
  { balance: '19.99', note: 'Insufficient Balance (£19.99)', isOpen: false },
])('allows the wallet with a balance of $balance: $isOpen', async ({ balance, note, isOpen }) => {
  await openPage(balance);
  expect(text()).toContain(note);
  // The wallet is the last method in the list, so its input is the last one on the page.
  expect(findAll<HTMLInputElement>('input').at(-1)?.disabled).toBe(!isOpen);
  // The control may be missing, so the click is optional. Only the member who is short of money
  // should end up on the wallet's page.
  findControl('Top Up')?.click();
  expect(family.opened).toEqual(isOpen ? [] : [['LoyaltyProfile']]);
});

it("blocks the wallet until its balance can be read, but doesn't call it empty", async () => {
  allowLoggedError('A read failed');
  await openPage(new Error('No connection'));
  expect(text()).toContain("We can't check your balance");
  expect(findAll<HTMLInputElement>('input').at(-1)?.disabled).toBe(true);
  document.body.append(page.nativeElement as HTMLElement);
  // Replaces the failing request, so that the next attempt succeeds. The balance is a number here
  // and a string elsewhere, and the page must show both with two decimals.
  mockRequests({ [`GET ${nest}/wallet/sam`]: { data: { updatedBalance: 57.5 } } });
  findControl('Try again')!.click();
  await vi.waitFor(() => expect(text()).toContain('Balance available £57.50'));
});

it('updates the balance when the member returns from topping up the wallet', async () => {
  await openPage('5.00');
  // The visit is marked on `document.body` below, so the page has to be inside it to be reached.
  document.body.append(page.nativeElement as HTMLElement);
  mockRequests({ [`GET ${nest}/wallet/sam`]: { data: { updatedBalance: 57.5 } } });
  TestBed.inject(PageVisits).markRevisited(document.body);
  await vi.waitFor(() => expect(text()).toContain('Balance available £57.50'));
});

it('adds the card charge only to card payments', async () => {
  await openPage();
  // The card is chosen at first: 20.00 plus the charge of 0.50 gives 20.50.
  expect(findAll('.footer')[0]?.textContent).toContain('£20.50');
  await tap('Wallet');
  expect(findAll('.footer')[0]?.textContent).toContain('£20.00');
  await tap('Pay £');
  await vi.waitFor(() => expect(toasts()).toContain('Payment is successful'));
  // The wallet pays the plain 20.00, and the receipt lists charges of 0.00, so the card's charge
  // must not linger after the switch.
  expect(paidWith()).toMatchObject([
    {
      amount: '20.00',
      setupKey: 'wallet',
      memberKey: 'mia',
      'WeeklySessions[0][SessionKey]': 'w1',
      'WeeklySessions[0][Amount]': '20.00',
      'EmailObj[PAYMENT_METHOD]': 'Wallet',
      'EmailObj[TOTAL_CHARGES_AMOUNT]': '0.00',
    },
  ]);
  expect(text()).toContain('Payment is successful');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

// The two kinds of member have their places under different paths, and the check has to look under
// the right one.
it.each([
  { who: 'a member of a venue', user: {}, records: 'Member/pc/riverside' },
  {
    who: 'someone who only joined a holiday camp',
    user: { IsHolidayCampMember: true },
    records: 'HolidayCampMember/pc',
  },
])('takes no payment for a date that has since been paid for $who', async ({ user, records }) => {
  await signInSam(user);
  const paid = { WeeklySession: { w1: { AmountPayStatus: 'Paid' } } };
  family.book('mia', paid);
  // Clears the member's record at the venue, so that the paid date is found only under the path of
  // this case.
  family.database.records.write('Member/pc/riverside/mia', null);
  family.database.records.write(`${records}/mia/Session/red`, paid);
  await openPage();
  await tap('Pay £');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(toasts()).toEqual(['Junior Tennis, Week 1 (Mia Hartley) has already been paid.']);
  // The card is still chosen, so a payment would have shown up as a checkout.
  expect(sent.filter(({ endpoint }) => endpoint === checkout)).toEqual([]);
});

// Each case changes one thing after the page has opened: 10:01 is a minute after the end at 10:00,
// Leo takes the only place, or the dates are gone.
it.each<{ what: string; now?: string; session?: Record<string, Json>; reason: string }>([
  { what: 'has passed', now: '2099-03-05T10:01', reason: 'has finished' },
  {
    what: 'others have filled',
    session: {
      ApplyCapacityRestriction: true,
      Capacity: 1,
      Member: { leo: { IsActive: true, WeeklySession: { w1: { IsActive: true } } } },
    },
    reason: 'is now full',
  },
  { what: 'the club has removed', session: { Sessions: null }, reason: 'is no longer available' },
])('takes payment for a date that $what only if it was booked before', async (change) => {
  // The page opens while the date is still fine, so only the check after the tap on "Pay" can
  // notice the change.
  await openPage();
  family.offer(change.session);
  if (change.now) vi.setSystemTime(change.now);
  await tap('Wallet', 'Pay £');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(toasts()).toEqual([`Junior Tennis, Week 1 (Mia Hartley) ${change.reason}.`]);
  expect(paidWith()).toEqual([]);

  // The same change no longer matters once Mia has a booking with an amount due. The second tap
  // pays with the wallet, which is still chosen.
  const booked = { IsActive: true, WeeklySession: { w1: { IsActive: true, AmountDue: '20.00' } } };
  family.database.records.write('Session/pc/riverside/ben/Group/red/Member/mia', booked);
  await tap('Pay £');
  await vi.waitFor(() => expect(paidWith()).toHaveLength(1));
});

const dueDate = { IsActive: true, AmountPayStatus: 'Due', AmountDue: '20.00' };
const bookedDate = { IsActive: true, WeeklySession: { w1: dueDate } };
/**
 * Adds a record of attendance to the booked date. Without an argument the status is null, which
 * stands for a record that can't be understood.
 */
const attendance = (AttendanceStatus?: string) => ({
  ...bookedDate,
  Attendance: { a1: { WeeklySessionKey: 'w1', AttendanceStatus: AttendanceStatus ?? null } },
});

// Cases without a reason must lead to a payment. Of the attendance statuses here only "Done" does,
// and a missing one counts as cancelled.
it.each<{ what: string; place?: Json; session?: Record<string, Json>; reason?: string }>([
  { what: 'is still due' },
  { what: 'took place', place: attendance('Done') },
  { what: 'was cancelled', place: attendance('Canceled'), reason: 'has been cancelled' },
  { what: 'has an odd status', place: attendance(), reason: 'has been cancelled' },
  {
    what: 'the club has cancelled for everyone',
    session: { Sessions: { w1: { ...offered, IsPresent: false } } },
    reason: 'has been cancelled',
  },
  {
    what: 'was removed on another phone',
    place: { ...bookedDate, WeeklySession: { w1: { ...dueDate, IsActive: false } } },
    reason: 'is no longer booked',
  },
])('takes payment for a booked date that $what: $reason', async ({ place, session, reason }) => {
  family.book('mia', place ?? bookedDate);
  family.offer(session);
  await openPage();
  // Changes the input after the page has set itself up. The payment still uses the new value,
  // because the dates are read again on each attempt.
  page.componentRef.setInput('sessionDetails', [{ ...date, PaymentFrom: 'enroll' }]);
  await tap('Wallet', 'Pay £');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The page is reset after a refusal as well as after a payment, so the number of requests is
  // what tells them apart.
  expect(paidWith()).toHaveLength(reason ? 0 : 1);
  if (reason) expect(toasts()).toEqual([`Junior Tennis, Week 1 (Mia Hartley) ${reason}.`]);
});

// The page still asks for 20.00 in both cases, while the club now charges 25 or grants a discount
// of 5. Either difference must stop the payment.
it.each<{ when: string; session?: Record<string, Json>; discount?: string; reason: string }>([
  {
    when: 'the price of a new date',
    session: { Sessions: { w1: { ...offered, AmountForNonMember: '25' } } },
    reason: 'Junior Tennis, Week 1 (Mia Hartley) has changed price.',
  },
  {
    when: 'the discount',
    discount: '5',
    reason: 'A discount has changed or ended. Please check the new total.',
  },
])('takes no payment if the club has changed $when', async ({ session, discount, reason }) => {
  await openPage('20.00', undefined, discount);
  family.offer(session);
  await tap('Wallet', 'Pay £');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect([toasts(), paidWith()]).toEqual([[reason], []]);
});

it('books free dates without a payment method', async () => {
  const free = termToPay('Mia', { ...date, Fee: '0', SessionFee: '0' });
  // `openPage` has amounts of 20.00 built in, so this test sets up its own requests. The fee in
  // the discount query is "0" here.
  sent = mockRequests({
    [`GET ${nest}/wallet/sam`]: { status: 200, data: { updatedBalance: '0.00' } },
    [discounts.replace('20.00', '0')]: [{ FinalDisc: '0' }],
    [withoutCard]: { status: 200, type: 'SUCCESS' },
  });
  // The club's price has to be 0 too, or the payment would be refused because of a changed price.
  family.offer({ Sessions: { w1: { ...offered, AmountForNonMember: '0' } } });
  page = await showPage(WeeklypaymentPage, {
    sessionDetails: [free],
    SelectedSession: { ...place, AmountToShow: '0.00' },
    TotalAmountToPay: '0.00',
  });
  expect(methods()).toEqual([]);
  await tap('Confirm');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The receipt says "Online" although no method was chosen, and the request still goes to the
  // endpoint for payments without a card.
  expect(paidWith()).toMatchObject([{ amount: '0.00', 'EmailObj[PAYMENT_METHOD]': 'Online' }]);
});

it('takes nothing from the wallet if the date is paid before the member confirms', async () => {
  await openPage();
  // The date is paid while the question is on the screen. The test passes only if the check of the
  // dates comes after the answer.
  vi.mocked(TestBed.inject(Overlays).confirm).mockImplementation(async () => {
    family.book('mia', { WeeklySession: { w1: { AmountPayStatus: 'Paid' } } });
    return true;
  });
  await tap('Wallet', 'Pay £');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(paidWith()).toEqual([]);
});

// With a lost response nobody knows whether the wallet was charged, so the page must not offer to
// pay again.
it('waits after a lost response, and does not charge the wallet again', async () => {
  allowLoggedError('The payment was not confirmed');
  await openPage('20.00', new TypeError('Failed to fetch'));
  await tap('Wallet', 'Pay £');
  expect(text()).toContain('Waiting for your payment');
  // This is the only text in the footer, so "Pay" is gone while the page waits.
  expect(findAll('.footer')[0]?.textContent.trim()).toBe("I haven't paid");
  expect(toasts()).toEqual([expect.stringContaining("We couldn't confirm your payment")]);
  // The wait ends when the booking turns to paid in the database, without another request from the
  // member.
  family.book('mia', { WeeklySession: { w1: { AmountPayStatus: 'Paid' } } });
  await vi.waitFor(() => expect(toasts()).toEqual(['Your payment has arrived.']));
});

// The HTTP status is 200 even for a refusal, so the page has to go by `type`.
it("stays on the page and shows the platform's reason after a refusal", async () => {
  await openPage('20.00', {
    status: 200,
    type: 'ERROR',
    message: "There's nothing to pay for these dates.",
  });
  await tap('Cash');
  await tap('Pay £');
  await vi.waitFor(() => expect(toasts()).toEqual(["There's nothing to pay for these dates."]));
  expect(family.opened).toEqual([]);
  // After a tap with cash the button says "Submit". Both buttons are back, so the member can try
  // again or leave.
  expect(findAll('.footer button').map((one) => one.textContent.trim())).toEqual([
    'Cancel',
    'Submit £20.00',
  ]);
});

it('opens the page for a bank transfer, without a card charge', async () => {
  await openPage();
  await tap('Bank transfer');
  await tap('Pay £');
  // The transfer gets the plain 20.00 and the key of its own setup. The 0.50 belongs to the card,
  // which was chosen when the page opened.
  expect(family.opened).toMatchObject([
    [
      'PayThroughBACS',
      {
        TotalAmountToPay: '20.00',
        ClubKey: 'riverside',
        OtherDets: { sessionkey: 'cardio', memberKey: 'mia', setupKey: 'transfer' },
      },
    ],
  ]);
});
