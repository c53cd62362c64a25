/*
 * Tests the page where a parent pays for a kids' app subscription. The open helper fakes the
 * server, the signed-in family and the in-app browser, then shows the page for a child called Mia.
 * Pressing the button first checks the child's login and the club's current offer, and only then
 * asks for a checkout session. Most tests therefore look at which requests were sent, as a missing
 * subscribe request means that nothing was charged.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { of } from 'rxjs';
import { UnconfirmedPayments } from '../../../club/payment/check/unconfirmed-payments.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CardlistPage } from './cardlist.ts';

const { nestURL } = clubSettings;
const status = `GET ${nestURL}/qvkids/loginstatus/mia`;
const setup = `GET ${nestURL}/qvkids/setup/pc`;
const subscribe = `POST ${nestURL}/qvkids/paybystripeconnect`;
/**
 * Amounts come as numbers in one place and as text in another: 25 here is '25.00' in the offer,
 * and the yearly '9.5' is 9.5 there. The tests that reach the checkout need these to count as the
 * same price.
 */
const monthly = { text: 'Monthly', value: 1, amount: 25, TrialInDays: 0 };
const yearly = { text: 'Yearly', value: 2, amount: '9.5', TrialInDays: 0 };
const offer = { SetupOptions: 3, MonthlyFeeAmount: '25.00', YearlyFeeAmount: 9.5 };

let family: PayingFamily;
let page: ComponentFixture<CardlistPage>;
let sent: readonly SentRequest[];
let shown: string[];

/**
 * Answers given by a test replace the default login or offer for the same endpoint.
 */
async function open(selectedSubscriptionType: object | undefined, answers = {}): Promise<void> {
  sent = mockRequests({
    [status]: { UserId: 'aelHtrSm' },
    [setup]: { data: offer },
    ...answers,
  });
  shown = [];
  family = new PayingFamily();
  // Records the address that would open. The closed stream emits at once, as if the parent had
  // closed the card page straight away.
  const browser = { open: (address: string) => ({ closed: of(shown.push(address)) }) };
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: browser }],
  });
  await family.signIn();
  page = await showPage(CardlistPage, {
    childDetails: { Key: 'mia', FirstName: 'Mia', ParentClubKey: 'pc' },
    parentMemberKey: { $key: 'sam' },
    selectedSubscriptionType,
  });
}

const element = () => page.nativeElement as HTMLElement;
/**
 * Joins the footer's text into one line, or gives undefined if the page has no footer.
 */
const foot = () => element().querySelector('.footer')?.textContent.trim().replace(/\s+/g, ' ');
const rows = () =>
  [...element().querySelectorAll('dd')].map(({ textContent }) => textContent.trim());

async function pay(): Promise<void> {
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
}

it('opens the card page, returns to the start, and asks before a second payment', async () => {
  // Kept in a variable because the test changes it later, to play the part of a subscription that
  // arrives after the payment.
  const login = { UserId: 'aelHtrSm', SubscriptionStatus: null as object | null };
  await open(monthly, {
    [status]: login,
    [subscribe]: { status: 0, data: { sessionId: 'session' } },
  });
  // There is no trial, so the first charge is today. The calendar gives year, month and day, and
  // the page shows them the other way round.
  const [year, month, day] = today().split('-');
  expect(rows()).toEqual(['Monthly', '£25.00', `${day}-${month}-${year}`]);
  expect(foot()).toContain('note £25.00 will be deducted every month');
  await pay();
  const body = { memberKey: 'sam', SetupOptions: 1, childKey: 'mia' };
  // The third request, after the login and the offer have been checked. SetupOptions is the value
  // of the chosen type.
  expect(sent[2]).toEqual({ endpoint: subscribe, body });
  expect([shown, family.opened]).toEqual([['/card-payment/#/stripe/session'], [['reset']]]);

  // The first payment isn't confirmed yet, so the second attempt asks first. With the answer no,
  // the count of opened pages stays at 1.
  const question = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(false);
  await pay();
  expect([question.mock.calls.length, shown.length]).toEqual([1, 1]);

  // From now on the login reports a subscription, which settles the payment. The check runs in the
  // background, so the test has to wait for it.
  login.SubscriptionStatus = { Amount: 25 };
  const payment = { path: 'KidsApp/mia', name: 'Mia' };
  const unconfirmed = TestBed.inject(UnconfirmedPayments);
  await vi.waitFor(() => expect(unconfirmed.startedAt([payment])).toBeUndefined());
});

it('says where the subscription will show if the payment takes long', async () => {
  await open(monthly, { [subscribe]: { data: { sessionId: 'session' } } });
  // Switched on only after the page has opened. The test then clicks by itself and moves the clock
  // on by six seconds, instead of using pay.
  vi.useFakeTimers();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await vi.advanceTimersByTimeAsync(6000);
  expect(toasts()).toEqual([expect.stringContaining('in Family > Mia > QV+ Subscription shortly')]);
});

it("stays open and shows an error if there's no card page to open", async () => {
  allowLoggedError("The checkout session couldn't be created");
  // The reply has no session id, so there is no address to open. The yearly offer still passes the
  // price check before that.
  await open(yearly, { [subscribe]: new Response('') });
  expect([rows()[1], foot()]).toEqual(['£9.50', 'Pay']);
  await pay();
  expect([shown, family.opened, toasts().length]).toEqual([[], [], 1]);
});

it("doesn't charge for a child who already has a subscription", async () => {
  await open(monthly, { [status]: { UserId: 'aelHtrSm', SubscriptionStatus: { Amount: 25 } } });
  await pay();
  // Only the two checks went out. The page closes, since there is nothing left to pay for this
  // child.
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([status, setup]);
  expect([toasts(), family.opened]).toEqual([['Mia already has a subscription.'], [['back']]]);
});

const changed = 'The club has changed this subscription. Please check it before you pay.';

// The price column is what the page shows after the attempt. A changed offer replaces the old one,
// so 25 becomes £30.00 and the parent can press the button again. The page goes back only if the
// new offer is free or gone. If the check itself fails, the old price stays.
it.each([
  {
    when: 'the price has changed',
    response: { data: { ...offer, MonthlyFeeAmount: 30 } },
    toast: changed,
    price: '£30.00',
    opened: [],
  },
  {
    when: 'the free trial has changed',
    response: { data: { ...offer, TrialInDays: 14 } },
    toast: changed,
    price: '£25.00',
    opened: [],
  },
  {
    when: 'it has become free',
    response: { data: { ...offer, MonthlyFeeAmount: 0 } },
    toast: changed,
    price: '£0.00',
    opened: [['back']],
  },
  {
    when: 'the club has stopped selling it',
    response: { data: null },
    toast: changed,
    price: undefined,
    opened: [['back']],
  },
  {
    when: "the price can't be checked",
    response: new Error('no connection'),
    toast: "We couldn't start the payment. Please try again.",
    price: '£25.00',
    opened: [],
  },
])("doesn't charge when $when", async ({ response, toast, price, opened }) => {
  // Only the last row logs this, since it is the one where the request for the offer fails.
  allowLoggedError("Couldn't check the subscription's price");
  await open(monthly, { [setup]: response });
  await pay();
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([status, setup]);
  expect([toasts(), rows()[1], family.opened]).toEqual([[toast], price, opened]);
});

// Without a login, nobody can tell whether the child already has a subscription. Both kinds of
// failure must therefore stop the payment, even though the offer itself was loaded.
it.each([
  { what: 'an HTTP error', response: new Response('', { status: 500 }) },
  { what: 'no connection', response: new Error('no connection') },
])("doesn't charge if the login can't be checked: $what", async ({ response }) => {
  allowLoggedError("Couldn't load the kids' app login");
  await open(monthly, { [status]: response });
  await pay();
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([status, setup]);
  // The page stays open, so the parent can try again.
  expect([toasts(), family.opened]).toEqual([
    ["We couldn't start the payment. Please try again."],
    [],
  ]);
});

// Without a chosen type there is no price, and so no footer with a button.
it('has nothing to pay when opened without a subscription', async () => {
  await open(undefined);
  expect(foot()).toBeUndefined();
});
