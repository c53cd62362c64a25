import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Subject } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipPaymentPage } from './membership-payment.ts';

const nest = `${clubSettings.production.nestURL}/membership`;
const gateways = `GET ${nest}/paymentgateway?activityCode=_blank&clubKey=riverside&parentClubKey=pc`;
const checkout = `POST ${nest}/createPaymentSession`;
const membershipPath = 'Membership/MembershipAssigned/pc/riverside/sam/one';

const card = {
  ...{ PaymentGatewayName: 'StripeConnect', ActivityKey: 'tennis', SetupKey: 'card' },
  Properties: { one: { Currency: 'GBP' }, two: { Currency: 'EUR' } },
  PaymentSubCategory: { one: { PaymentGatewaySubCategoryName: 'UK Debit' } },
};
const row = {
  ...{ ParentClubKey: 'pc', ClubKey: 'riverside', ActivityCode: '_blank', AdminFees: '2.50' },
  ...{ Name: 'Adult', Price: '30.00', FinalPrice: 25 },
  activeMembers: [
    { MemberKey: 'sam', Key: 'one', DisplayName: 'Sam Hartley', membership: { IsPaid: false } },
  ],
};

let family: PayingFamily;
let page: ComponentFixture<MembershipPaymentPage>;
let sent: readonly SentRequest[];
let cardPages: string[];
let closed: Subject<void>;

beforeEach(async () => {
  family = new PayingFamily();
  family.database.records.write(membershipPath, { IsActive: true, IsPaid: false });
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
}

async function openPage({
  methods = { status: 200, data: [card] },
  first = {},
  answer = { status: 200, data: { sessionId: '7' } },
}: Given = {}): Promise<void> {
  sent = mockRequests({ [gateways]: methods, [checkout]: answer });
  page = TestBed.createComponent(MembershipPaymentPage);
  page.componentRef.setInput('MembershipObj', [
    { ...row, ...first },
    { ...row, activeMembers: [] },
  ]);
  page.componentRef.setInput('totalMembershipObj', { Price: 30, discount: 5, toPay: 25 });
  await waitUntilStable(page);
}

const element = () => page.nativeElement as HTMLElement;
const amounts = () =>
  [...element().querySelectorAll('dd')].map(({ textContent }) => textContent.trim());
const pay = async () => {
  element().querySelector<HTMLButtonElement>('.footer .button')!.click();
  await waitUntilStable(page);
};
const checkoutRequests = () => sent.slice(1).map(parseForm);

it('pays on the card page, and returns to the start when the member closes it', async () => {
  await openPage();
  expect(amounts()).toEqual(['£25.00', '£2.50', '£27.50']);
  expect(element().querySelector('.chip')).toBeNull();
  await pay();
  expect(cardPages).toEqual(['/card-payment/#/stripe/7']);
  const [request] = checkoutRequests();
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
  expect(family.opened).toEqual([]);
  family.database.records.merge(membershipPath, { IsPaid: true });
  closed.next();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
});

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
  family.database.records.write(membershipPath, { IsActive: true, IsPaid: true });
  await pay();
  expect(toasts()).toEqual(['Adult (Sam Hartley) has already been paid.']);
  expect([checkoutRequests(), family.opened]).toEqual([[], [['reset']]]);
});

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
    errors: [],
  },
  {
    when: 'the venue has no payment method',
    given: { methods: { status: 404, data: [card] } },
    errors: [],
  },
])('opens no card page when $when', async ({ given, errors }) => {
  await openPage(given);
  await pay();
  expect([toasts(), cardPages, family.opened]).toEqual([errors, [], []]);
});

it("shows an error if the payment methods can't be loaded", async () => {
  allowLoggedError('A read failed');
  await openPage({ methods: new TypeError('Failed to fetch') });
  expect(toasts()).toEqual(['Please try again..']);
  expect(element().textContent).toContain("We can't reach the club");
});

it('has nothing to pay when opened from a menu', async () => {
  mockRequests({});
  page = await showPage(MembershipPaymentPage);
  expect(element().textContent).toContain('Nothing to pay');
});
