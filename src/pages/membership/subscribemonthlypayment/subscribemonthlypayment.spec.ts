/*
 * Drives the card page through its real form against a fake database and mocked requests. Each
 * test queues the server's answers with openPage, pays with payWithCard, and then checks the
 * toasts, the navigation and the requests sent. The shared variables are set anew before each test
 * or by openPage, so openPage must run before payWithCard. Several tests change a record or a
 * price after the page has opened, to show that the page checks again before it uses the card.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { enterCard } from '../../../testing/card.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, textOf, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SubscribemonthlypaymentPage } from './subscribemonthlypayment.ts';

const nest = `${clubSettings.nestURL}/membership`;
/**
 * The mocks are matched by the full address, query included, so a change in the order or names of
 * the parameters breaks these tests.
 */
const gateways = `GET ${nest}/paymentgateway?activityCode=_blank&clubKey=riverside&parentClubKey=pc`;
const subscribe = `POST ${nest}/subscribemonthlymembership`;
const amounts = `GET ${nest}/paymentamountinformation?membershipAssignedKey=one&memberKey=sam&clubKey=riverside&parentClubKey=pc`;
const tokens = `POST ${clubSettings.cardTokenURL}`;

/**
 * The activity key, the setup key and the currency GBP reappear in the request body that the first
 * test expects.
 */
const method = {
  ActivityKey: 'tennis',
  SetupKey: 'card',
  Properties: { one: { SharedSecret: 'key', Currency: 'GBP' }, two: { SharedSecret: 'other' } },
};
/**
 * Sam holds the family membership under key one, and Mia shares it under key two. Mia's name has a
 * double space here, while the expected toasts have a single one, so the tests also cover the
 * tidying of names.
 */
const given = {
  memberWithMembership: {
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    MemberKey: 'sam',
    DisplayName: 'Sam Hartley',
    Setup: { ActivityCode: '' },
    membership: { MembershipAssignedKey: 'one', SetupKey: 'family', MembershipName: 'Family' },
    primaryMembershipGroup: [
      {
        ClubKey: 'riverside',
        memberKey: 'mia',
        membershipAssignKey: 'two',
        memberDetails: { ParentClubKey: 'pc', MemberKey: 'mia', DisplayName: 'Mia  Hartley' },
      },
    ],
  },
  selectedMembers: [
    { memberkey: 'sam', membershipAssignedKey: 'one' },
    { memberkey: 'mia', membershipAssignedKey: 'two' },
  ],
};
const membershipsPath = (member: string) => `Membership/MembershipAssigned/pc/riverside/${member}`;

let family: PayingFamily;
let page: ComponentFixture<SubscribemonthlypaymentPage>;
let sent: readonly SentRequest[];

beforeEach(async () => {
  // The declined and lost payments below log this error, which the tests expect.
  allowLoggedError('The payment was not confirmed');
  family = new PayingFamily();
  // Sam's IsPaid is the text 'false' and Mia's is the boolean. Both must count as unpaid: a plain
  // truthiness check would take Sam's for paid.
  family.database.records.write(membershipsPath('sam'), {
    one: { IsActive: true, IsPaid: 'false' },
  });
  family.database.records.write(membershipsPath('mia'), { two: { IsActive: true, IsPaid: false } });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
});

/**
 * Shown on the page as £40.50 now, then £38.00 a month.
 */
const costs = { amountToBePaidDirectly: 40.5, futureMOnth: [{ Amount: 38 }] };

/**
 * The lists are queues: answers for the subscribe request, gatewayAnswers for the payment methods
 * and costAnswers for the amounts. Calls to next shorten the list they are given, so pass a new
 * array in each test.
 */
async function openPage(
  answers: unknown[],
  gatewayAnswers: unknown[] = [{ status: 200, data: [method] }],
  costAnswers: object[] = [costs],
): Promise<void> {
  let token = 0;
  // The last answer repeats.
  const next = (list: unknown[]) => (list.length > 1 ? list.shift() : list[0]);
  // Getters work out an answer at each read of the property, so repeated requests to one endpoint
  // can get different answers.
  sent = mockRequests({
    get [gateways]() {
      return next(gatewayAnswers);
    },
    get [amounts]() {
      return { data: next(costAnswers) };
    },
    // The counter gives each token its own name, which lets a test see whether a token was used
    // twice.
    get [tokens]() {
      return { id: `token-${++token}` };
    },
    get [subscribe]() {
      // Unlike the other queues, this one doesn't repeat its last answer. A test needs one entry
      // for each subscription it expects.
      return answers.shift();
    },
  });
  page = await showPage(SubscribemonthlypaymentPage, given);
}

/**
 * Counts requests for a card token as well as subscriptions, so an empty list means that the card
 * details weren't even exchanged for a token.
 */
const usesOfCard = () => sent.filter(({ endpoint }) => [tokens, subscribe].includes(endpoint));
const element = () => page.nativeElement as HTMLElement;

async function payWithCard(): Promise<void> {
  await enterCard();
  element().querySelector<HTMLButtonElement>('.footer button')!.click();
  await waitUntilStable(page);
}

it('subscribes everyone who shares the membership, with a new card token each time', async () => {
  // The first attempt is declined with status 400 and leaves the member on the page. The second
  // succeeds and resets the navigation.
  await openPage([{ status: 400 }, { status: 200, type: 'ANY' }]);
  await payWithCard();
  expect([toasts(), family.opened]).toEqual([['Payment declined, please try again...'], []]);
  await payWithCard();
  expect(family.opened).toEqual([['reset']]);
  const requests = sent.filter(({ endpoint }) => endpoint === subscribe);
  // The two expected bodies differ in source alone: token-1 for the declined attempt and token-2
  // for the next.
  const body = (source: string) => ({
    amount: 0,
    description: 'Membership:Monthly:Sam Hartley',
    currency: 'GBP',
    source,
    parentclubKey: 'pc',
    clubKey: 'riverside',
    activityKey: 'tennis',
    setupKey: 'card',
    memberKeys: ['sam', 'mia'],
    membershipSetupKey: 'family',
    membershipAssignedKeys: ['one', 'two'],
  });
  expect(requests.map((request) => request.body)).toEqual([body('token-1'), body('token-2')]);
});

// The first attempt accounts for one request in each row. A second is sent just where the member
// confirms and the payment still hasn't arrived, which makes two.
it.each([
  { when: 'the member declines', confirms: false, arrives: false, requests: 1 },
  { when: 'the member confirms', confirms: true, arrives: false, requests: 2 },
  { when: 'the first payment has arrived', confirms: true, arrives: true, requests: 1 },
])('asks before paying again after a lost response: $when', async (row) => {
  // A rejected fetch leaves it open whether the server took the payment, unlike the clear refusal
  // of a 400.
  await openPage([new TypeError('Failed to fetch'), { status: 200 }]);
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async () => {
    // The record changes while the question is still open. A confirmed answer must therefore not
    // be enough: the page has to look at the payment again after it.
    if (row.arrives)
      family.database.records.merge(`${membershipsPath('sam')}/one`, { IsPaid: true });
    return row.confirms;
  });
  await payWithCard();
  // The first attempt warns the member but asks nothing. The question comes with the second
  // attempt.
  expect([toasts(), confirm.mock.calls]).toEqual([
    [expect.stringMatching(/couldn't confirm your payment.* check Family > Membership before/)],
    [],
  ]);
  await payWithCard();
  expect(confirm.mock.calls).toEqual([['Pay again?', expect.stringContaining('may have gone')]]);
  expect(sent.filter(({ endpoint }) => endpoint === subscribe)).toHaveLength(row.requests);
});

/**
 * A response body can be read once. This shared object works because a single row uses it.
 */
const notFound = Response.json({ message: 'No longer active' }, { status: 400 });
it.each([
  {
    when: 'another phone has paid',
    change: { IsPaid: true },
    costsNow: { data: costs },
    toast: 'Family (Mia Hartley) has already been paid.',
  },
  {
    when: 'the club has removed the membership',
    change: { IsActive: false },
    costsNow: notFound,
    toast: 'Family (Mia Hartley) is no longer active.',
  },
])('returns to the start without using the card if $when', async (row) => {
  await openPage([]);
  // Sam pays, but the change is to Mia's record, so the check must cover those who share the
  // membership too.
  family.database.records.merge(`${membershipsPath('mia')}/two`, row.change);
  // Starts a new list of requests, so the check at the end looks at what was sent after the
  // change.
  sent = mockRequests({ [amounts]: row.costsNow });
  await payWithCard();
  expect([toasts(), family.opened]).toEqual([[row.toast], [['reset']]]);
  expect(usesOfCard()).toEqual([]);
});

it.each([
  { what: 'first payment', changed: { ...costs, amountToBePaidDirectly: 45 } },
  { what: 'monthly price', changed: { ...costs, futureMOnth: [{ Amount: 42 }] } },
])("shows the costs, and doesn't use the card if the $what has changed", async ({ changed }) => {
  // The undefined keeps the default payment methods. The page shows the first costs, and the check
  // at payment gets the changed ones: 45 instead of 40.50 now, or 42 instead of 38 a month.
  await openPage([], undefined, [costs, changed]);
  expect(textOf(element().querySelector('.footer p'))).toBe('Now £40.50 then £38.00 a month');
  await payWithCard();
  expect([toasts(), family.opened]).toEqual([['Family has changed price.'], [['reset']]]);
  expect(usesOfCard()).toEqual([]);
});

it('asks for the payment methods again if the first request failed', async () => {
  allowLoggedError('A read failed');
  // The page's own read uses up the error when it opens. The payment then asks again and gets the
  // method.
  await openPage([{ status: 200 }], [new Error('no connection'), { status: 200, data: [method] }]);
  await payWithCard();
  expect(family.opened).toEqual([['reset']]);
});

it("can't take a card if the venue has no card account", async () => {
  // The request succeeds with an empty list, so this is a venue without an account and not a
  // failed read.
  await openPage([], [{ status: 200, data: [] }]);
  await payWithCard();
  expect(toasts()).toEqual(['Payment is not available, please try again...']);
  expect(usesOfCard()).toEqual([]);
});

it('has no form when opened from a menu', async () => {
  // Without inputs there is no holder, and so no costs to build the form around.
  page = await showPage(SubscribemonthlypaymentPage);
  expect(element().querySelector('input')).toBeNull();
});
