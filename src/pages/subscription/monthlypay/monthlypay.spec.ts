/*
 * Pays with saved cards against mocked requests, and checks which requests the page makes and in
 * what order. The signed-in member is sam, while the place being paid for belongs to mia. Each
 * test passes its own inputs and changed responses to openPage, which replaces the shared page and
 * list of requests.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, toasts } from '../../../testing/screen.ts';
import { squadMonths, squadPlace } from '../../../testing/squad-months.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { Monthlypay } from './monthlypay.ts';

const nest = clubSettings.nestURL;
const gateways = `GET ${nest}/session/paymentgateway?activityKey=tennis&clubKey=riverside&parentClubKey=pc`;
/**
 * The member's key is part of the endpoint, so the responses below can tell a lookup for sam from
 * one for alex.
 */
const customerOf = (member: string) =>
  `GET ${nest}/qvkids/stripememberId?stripeConnectedAccountId=account&parentKey=${member}`;
const cards = `GET ${nest}/stripeconnect/cards?accountID=account&custmerID=customer`;
const subscribe = `POST ${nest}/session/subscribemonthlysession`;

const method = { Properties: { one: { UserId: 'account' } } };
const responses = {
  [gateways]: { status: 200, data: [method] },
  [customerOf('sam')]: { status: 200, data: { ID: 'customer' } },
  [customerOf('alex')]: { status: 200, data: { ID: 'customer' } },
  [cards]: {
    status: 200,
    data: {
      data: [
        { id: 'one', last4: '1111', name: 'Sam Hartley', brand: 'Debit' },
        { id: 'two', last4: '2222', name: 'Sam Hartley', brand: 'Credit' },
      ],
    },
  },
  [subscribe]: { status: 200, type: 'ANY' },
};

let family: PayingFamily;
let page: ComponentFixture<Monthlypay>;
let sent: readonly SentRequest[];

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The keys in this path are the ones that the subscription request must carry: riverside, ben,
  // squad and mia.
  family.database.records.write('Session/pc/riverside/ben/Group/squad/Member/mia', squadPlace);
});

async function openPage(given: object, changes: object = {}): Promise<void> {
  // The responses must be in place before the page opens, because it looks up the cards straight
  // away. The changes come last, so they replace the usual response for the same endpoint.
  sent = mockRequests({ ...responses, ...changes });
  page = await showPage(Monthlypay, given);
}

const button = (label: string) => findAll('button').find((one) => one.textContent.includes(label));
const requested = () => sent.map(({ endpoint }) => endpoint);

it('subscribes with the chosen card', async () => {
  await openPage(squadMonths);
  const choices = findAll<HTMLInputElement>('input');
  // The first card is chosen without a tap. The test then picks the second, so a request with the
  // default card would fail.
  expect(choices.map(({ checked }) => checked)).toEqual([true, false]);
  choices[1]!.click();
  button('Pay £34.00')!.click();
  // The click doesn't return the payment's promise, so the test polls until the navigation has
  // been recorded.
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The lookups of the cards come earlier in the list, so the payment is the last request.
  expect(sent.at(-1)).toEqual({
    endpoint: subscribe,
    body: {
      ...squadMonths.PaymentObj,
      amount: '34.00',
      description: 'Squad',
      currency: 'GBP',
      source: 'two',
      parentclubKey: 'pc',
      clubKey: 'riverside',
      coachKey: 'ben',
      activityKey: 'tennis',
      setupKey: 'setup',
      memberKey: 'mia',
      sessionKey: 'squad',
      extraCharge: '0.00',
      discount: '0.00',
      PaymentCardType: 'UK Debit',
      Sessions: squadMonths.Sessions,
      accountid: 'two',
    },
  });
});

it("shows a child the parent's cards, and opens the form for a new one", async () => {
  // A child has no lookup of their own: with ParentKey 'alex', the customer is requested for alex
  // and not for sam.
  family.database.records.merge('Member/pc/riverside/sam', { IsChild: true, ParentKey: 'alex' });
  await openPage(squadMonths);
  // Each request needs the one before: the payment method gives the account, the account and the
  // parent give the customer, and the account and the customer give the cards.
  expect(requested()).toEqual([gateways, customerOf('alex'), cards]);
  button('Add New Card')!.click();
  expect(family.opened).toMatchObject([
    ['AddNewCard', { StripeMemberID: 'customer', PaymentAccount: method }],
  ]);
});

it.each([
  {
    when: 'the club has no card account',
    changes: { [gateways]: { status: 200, data: [] } },
    given: squadMonths,
    shows: 'No cards found.',
    requests: [gateways],
  },
  {
    when: 'a menu has opened the page',
    changes: {},
    given: {},
    shows: 'Nothing to pay',
    requests: [],
  },
])(
  'shows no cards and no button to add one when $when',
  async ({ changes, given, shows, requests }) => {
    await openPage(given, changes);
    expect(page.nativeElement.textContent).toContain(shows);
    expect(button('Add New Card')).toBeUndefined();
    // The button may be missing. If it is there, pressing it without a card must not add a
    // request.
    button('Pay')?.click();
    await waitUntilStable(page);
    expect(requested()).toEqual(requests);
    expect(family.opened).toEqual([]);
  },
);

it('shows an error, not an empty list, when the card service does not respond', async () => {
  allowLoggedError('A read failed');
  await openPage(squadMonths, { [cards]: new TypeError('Failed to fetch') });
  // The failed read must show in the page itself, and not as a toast that disappears.
  expect(page.nativeElement.textContent).toContain("We can't reach the club");
  expect(toasts()).toEqual([]);
});
