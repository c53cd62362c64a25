/*
 * Checks what the payment page shows, sends and opens when the member taps Pay, using test doubles
 * for the database, the requests and the in-app browser. Before each test, Sam and Mia get an
 * unpaid membership in the database, and `openPage` puts a basket row for each of them on the
 * page. A test can then change a record before it taps Pay, because the basket is compared with
 * the database again at that moment. The outcome is read from four places: the toasts, the
 * checkout requests, the card pages and the navigation in `family.opened`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Subject } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseFormsTo, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, textOf, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipPaymentPage } from './membership-payment.ts';

const nest = `${clubSettings.nestURL}/membership`;
/**
 * The activity code and the venue in this address are those of the first basket row.
 */
const gateways = `GET ${nest}/paymentgateway?activityCode=_blank&clubKey=riverside&parentClubKey=pc`;
const checkout = `POST ${nest}/createPaymentSession`;
const discounts = `GET ${nest}/discount?paymentOptiuonType=Yearly&setupKey=adult&clubKey=riverside&parentClubKey=pc`;
const assigned = 'Membership/MembershipAssigned/pc/riverside';
/**
 * Ends with the member's key and the membership's key, so it points at the record behind
 * `memberOf('sam', ...)`. Changes to it leave Mia's membership alone.
 */
const membershipPath = `${assigned}/sam/one`;

/**
 * Has two currencies, and the checkout is expected to use GBP, the one in the first entry.
 */
const card = {
  PaymentGatewayName: 'StripeConnect',
  ActivityKey: 'tennis',
  SetupKey: 'card',
  Properties: { one: { Currency: 'GBP' }, two: { Currency: 'EUR' } },
  PaymentSubCategory: { one: { PaymentGatewaySubCategoryName: 'UK Debit' } },
};
/**
 * `IsPaid` tells a renewal from a first payment: with true, the page treats the row as a renewal.
 */
const memberOf = (MemberKey: string, DisplayName: string, IsPaid = false) => ({
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  MemberKey,
  DisplayName,
  Key: 'one',
  Price: 30,
  membership: { IsPaid },
});
/**
 * The final price is 30 − 5 = 25. The admin fee isn't part of it and is added on the payment page,
 * which gives 27.50.
 */
const row = {
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  ActivityCode: '_blank',
  AdminFees: '2.50',
  Name: 'Adult',
  SetupKey: 'adult',
  PaymentOptions: 'Yearly',
  Price: '30.00',
  FinalPrice: 25,
  Discounts: [{ name: 'Early bird', value: 5 }],
  activeMembers: [memberOf('sam', 'Sam Hartley')],
};

let family: PayingFamily;
let page: ComponentFixture<MembershipPaymentPage>;
let sent: readonly SentRequest[];
let cardPages: string[];
/**
 * Emits when a test closes the card page. Until then the payment is still waiting for the member.
 */
let closed: Subject<void>;

beforeEach(async () => {
  family = new PayingFamily();
  // Both memberships need a record, because Pay checks each basket row against the database. The
  // amount agrees with the price in the rows, so nothing has changed unless a test changes it.
  for (const member of ['sam', 'mia']) {
    const membership = { IsActive: true, IsPaid: false, Amount: '30' };
    family.database.records.write(`${assigned}/${member}/one`, membership);
  }
  // Made anew for each test, so that addresses from one test don't show up in the next.
  [cardPages, closed] = [[], new Subject()];
  const open = (address: string) => {
    cardPages.push(address);
    return { closed };
  };
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: { open } }],
  });
  await family.signIn();
});

interface Given {
  readonly methods?: unknown;
  readonly first?: object;
  readonly answer?: object;
  /** What the discount is when the member taps Pay. */
  readonly discount?: unknown;
  /**
   * Null stands for a missing price. Undefined wouldn't work here, since it would bring in the
   * default of 25.
   */
  readonly toPay?: number | null;
}

async function openPage({
  methods = { status: 200, data: [card] },
  first = {},
  answer = { status: 200, data: { sessionId: '7' } },
  discount = { data: [{ name: 'Early bird', value: 5 }] },
  toPay = 25,
}: Given = {}): Promise<void> {
  sent = mockRequests({ [gateways]: methods, [checkout]: answer, [discounts]: discount });
  page = TestBed.createComponent(MembershipPaymentPage);
  // Both inputs are set before the first change detection, because `ngOnInit` reads the subtotal
  // once. The values in `first` go into both rows, despite its name.
  page.componentRef.setInput('MembershipObj', [
    { ...row, ...first },
    { ...row, ...first, activeMembers: [memberOf('mia', 'Mia Hartley')] },
  ]);
  // The page charges this total and doesn't add up the rows, so the two rows of 25 still give an
  // amount of 25.
  page.componentRef.setInput('totalMembershipObj', { Price: 30, discount: 5, toPay });
  await waitUntilStable(page);
}

const element = () => page.nativeElement as HTMLElement;
/**
 * In the order of the summary: the amount, the admin fee and the total.
 */
const amounts = () =>
  [...element().querySelectorAll('dd')].map(({ textContent }) => textContent.trim());
const pay = async () => {
  element().querySelector<HTMLButtonElement>('.footer .button')!.click();
  await waitUntilStable(page);
};
/**
 * Parsed again on each call, so it has to be called after `pay` to include the checkout request.
 */
const checkoutRequests = () => parseFormsTo(sent, checkout);

it('pays on the card page, and returns to the start when the member closes it', async () => {
  await openPage();
  expect(amounts()).toEqual(['£25.00', '£2.50', '£27.50']);
  expect(element().querySelector('.chip')).toBeNull();
  await pay();
  expect(cardPages).toEqual(['/card-payment/#/stripe/7']);
  const [request] = checkoutRequests();
  // Compares the first twelve fields with their order, since `Object.entries` keeps the order in
  // which they were added. The nested fields further on are checked by name below.
  expect(Object.entries(request!).slice(0, 12)).toEqual([
    ['extraCharge', '2.50'],
    ['amount', '27.5'],
    ['description', 'Membership Payment for Sam Hartley'],
    ['currency', 'GBP'],
    ['source', ''],
    ['parentclubKey', 'pc'],
    ['clubKey', 'riverside'],
    ['activityKey', 'tennis'],
    ['setupKey', 'card'],
    ['memberShipInfo[0][ParentClubKey]', 'pc'],
    ['memberShipInfo[0][ClubKey]', 'riverside'],
    ['memberShipInfo[0][ActivityCode]', '_blank'],
  ]);
  expect(request).toMatchObject({
    'memberShipInfo[0][activeMembers][0][MemberKey]': 'sam',
    'memberShipInfo[1][Name]': 'Adult',
  });
  // Opening the card page isn't enough to leave this page. The reset comes after the record is
  // marked as paid and the card page has closed.
  expect(family.opened).toEqual([]);
  family.database.records.merge(membershipPath, { IsPaid: true });
  closed.next();
  // The navigation follows asynchronously once the card page has closed, so this polls for it.
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

// Both rows carry the fee, but it counts once: 25 + 2.50 = 27.50, not 30. A missing fee and a fee
// of 0 both leave 25.
it.each([
  { fee: undefined, shows: '£0.00', extraCharge: '0', amount: '25' },
  { fee: 0, shows: '£0.00', extraCharge: '0', amount: '25' },
  { fee: 2.5, shows: '£2.50', extraCharge: '2.5', amount: '27.5' },
])('adds an admin fee of $fee once', async ({ fee, shows, ...expected }) => {
  await openPage({ first: { AdminFees: fee } });
  expect(amounts()[1]).toBe(shows);
  await pay();
  expect(checkoutRequests()[0]).toMatchObject(expected);
});

it("doesn't charge for a membership that another phone has paid for", async () => {
  await openPage();
  // Written after the page has opened, so the basket still shows the membership as unpaid when the
  // member taps Pay.
  family.database.records.merge(membershipPath, { IsPaid: true });
  await pay();
  expect(toasts()).toEqual(['Adult (Sam Hartley) has already been paid.']);
  expect([checkoutRequests(), family.opened]).toEqual([[], [['reset']]]);
});

// The first two cases change Sam's record after opening, so the toast names only his membership.
// In the third, the rows still hold the discount of 5 but the new answer has none. That affects
// both rows, so both are named.
it.each([
  {
    what: 'price',
    change: () => family.database.records.merge(membershipPath, { Amount: '20' }),
    toast: 'Adult (Sam Hartley) has changed price.',
  },
  {
    what: 'admin fee',
    change: () => family.database.records.merge(membershipPath, { AdminFees: '5' }),
    toast: 'Adult (Sam Hartley) has changed price.',
  },
  {
    what: 'discount',
    discount: { data: [] },
    toast: 'Adult (Sam Hartley) has changed price. Adult (Mia Hartley) has changed price.',
  },
])('charges nothing if the $what has changed', async ({ change, discount, toast }) => {
  await openPage({ discount });
  change?.();
  await pay();
  expect([toasts(), checkoutRequests(), family.opened]).toEqual([[toast], [], [['reset']]]);
});

/**
 * The discount cancels the price: 30 − 30 = 0. The fee has to be 0 as well, because the page looks
 * at the total and the fee together when it decides whether the basket is free.
 */
const free = {
  toPay: 0,
  discount: { data: [{ name: 'Volunteers', value: 30 }] },
  first: { FinalPrice: 0, Discounts: [{ name: 'Volunteers', value: 30 }], AdminFees: 0 },
};

it('confirms a free membership without a payment or payment methods', async () => {
  // The payment methods would fail to load, so the test also shows that a free basket doesn't ask
  // for them.
  await openPage({ ...free, methods: new TypeError('Failed to fetch') });
  expect(element().querySelector('.footer')?.textContent.trim()).toBe('Confirm');
  await pay();
  expect(family.read(`${membershipPath}/IsPaid`)).toBe(true);
  expect([checkoutRequests(), family.opened]).toEqual([[], [['reset']]]);
});

it('refers to the club if a renewal is free', async () => {
  // These members have already paid, which makes the free rows renewals. The page then refers to
  // the club and leaves out the footer.
  const activeMembers = [memberOf('sam', 'Sam Hartley', true)];
  await openPage({ ...free, first: { ...free.first, activeMembers } });
  expect(element().textContent).toContain('Please ask the club to renew your membership.');
  expect(element().querySelector('.footer')).toBeNull();
});

const askTheClub = "You can't pay for this here. Please ask the club how to pay.";

it("can't be paid without a price", async () => {
  await openPage({ toPay: null });
  expect(element().textContent).toContain("The club hasn't set a price");
  expect(element().querySelector<HTMLButtonElement>('.footer .button')?.disabled).toBe(true);
});

// A refusal shows the platform's own message, and a missing currency gives a general one. Cash
// isn't among the methods that this page accepts. With status 404 the venue counts as having no
// method, even though the answer contains a card.
it.each([
  {
    when: 'the platform refuses the payment',
    given: { answer: { status: 400, message: 'This has already been paid.' } },
    errors: ['This has already been paid.'],
  },
  {
    when: 'the payment method has no currency',
    given: { methods: { status: 200, data: [{ ...card, Properties: undefined }] } },
    errors: ["We couldn't start the payment. Please try again."],
  },
  {
    when: 'the venue only accepts cash',
    given: { methods: { status: 200, data: [{ PaymentGatewayName: 'Cash' }] } },
    errors: [askTheClub],
  },
  {
    when: 'the venue has no payment method',
    given: { methods: { status: 404, data: [card] } },
    errors: [askTheClub],
  },
])('opens no card page when $when', async ({ given, errors }) => {
  await openPage(given);
  await pay();
  // Nothing is opened or reset, so the member stays on the page after the error.
  expect([toasts(), cardPages, family.opened]).toEqual([errors, [], []]);
});

// The failure shows up both as a toast and as text on the page, but the page has just one list
// status for it.
it("shows an error if the payment methods can't be loaded", async () => {
  allowLoggedError('A read failed');
  await openPage({ methods: new TypeError('Failed to fetch') });
  expect(toasts()).toEqual(['Please try again..']);
  expect(textOf(element())).toContain("We can't reach the club");
  expect(element().querySelectorAll('club-list-status')).toHaveLength(1);
});

// Without a basket there is no first row to take a venue from, so no payment methods are
// requested.
it('has nothing to pay when opened from a menu', async () => {
  mockRequests({});
  page = await showPage(MembershipPaymentPage);
  expect(element().textContent).toContain('Nothing to pay');
});
