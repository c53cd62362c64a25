/*
 * Runs the whole wallet page, with both segments, against mocked answers for the balances and
 * transactions of cash and points. The setup stores the loyalty settings of two venues and
 * replaces the in-app browser, then signs the member in. Tests open the page with the standard
 * answers or a few changes, and compare the texts of a segment in screen order. To test a reload,
 * they swap the answers first and then trigger it by a revisit or by the passing of time.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { of } from 'rxjs';
import { TopUps } from '../../../club/wallet/top-ups.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { localDateTime } from '../../../services/calendar/local-date-time.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, textOf } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { LoyaltyProfile } from './loyalty-profile.ts';

const nest = clubSettings.nestURL;
const UpdatedAt = '2027-03-05T12:00:00Z';
/**
 * Formatted with the app's own function, so the expected text holds in any time zone.
 */
const time = localDateTime(UpdatedAt);
/**
 * Has no amount, so each use adds its own.
 */
const transaction = { UpdatedAt, transactionType: 1, source: 'Court 2', availableBalance: 40.5 };
/**
 * The points balance is a string here, while the conversion page must receive the number 250. The
 * name in lower case must appear with capitals.
 */
const answers = {
  [`GET ${nest}/wallet/sam`]: { data: { updatedBalance: 1040.5, lastUpdatedOn: UpdatedAt } },
  [`GET ${nest}/wallet/transactions/sam`]: { data: [{ ...transaction, amount: 12 }] },
  [`GET ${nest}/loyalty/sam`]: { data: { updatedBalance: '250' } },
  [`GET ${nest}/loyalty/transactions/sam`]: {
    data: [
      {
        UpdatedAt,
        TransactionType: 2,
        typeCode: 102,
        for_whom_member_name: 'mia hartley',
        actualAmount: 70,
      },
    ],
  },
};
const setup = { LoyaltyPointName: 'Stars', PointConversionFactor: '100' };

let family: PayingFamily;
let page: ComponentFixture<LoyaltyProfile>;

beforeEach(async () => {
  family = new PayingFamily();
  // The venues differ in how the card displays points: the first leads with "250 Stars", the
  // second with "£2.50". One value is a string and the other a number, and both have to work.
  family.database.records.write('StandardCode/Wallet/LoyaltyPoint/pc', {
    riverside: { ...setup, DisplayPointsonLoyaltyCard: '2' },
    park: { ...setup, DisplayPointsonLoyaltyCard: 1 },
  });
  // Reports the browser as closed as soon as something subscribes, like a member who leaves the
  // card page at once.
  const browser = { open: () => ({ closed: of(undefined) }) };
  TestBed.configureTestingModule({
    providers: [...family.providers, { provide: InAppBrowser, useValue: browser }],
  });
  await family.signIn();
});

/**
 * The changes come last, so they replace the standard answer of the same endpoint.
 */
async function openPage(changes: object = {}, member?: object): Promise<void> {
  mockRequests({ ...answers, ...changes });
  page = await showPage(LoyaltyProfile, { member });
}

/**
 * Both segments stay in the page and are merely hidden, so a test can read either without
 * switching.
 */
const segment = (name: 'cash' | 'loyalty') =>
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>(`club-${name}-segment`)!;
/**
 * The matches come in document order: the balance or card is first, followed by the transactions
 * or a notice.
 */
const texts = (name: 'cash' | 'loyalty') =>
  [...segment(name).querySelectorAll('section.figure, club-loyalty-card, li, .notice')].map(textOf);
const tap = (name: 'cash' | 'loyalty') => segment(name).querySelector('button')!.click();

it('shows both balances and their transactions', async () => {
  await openPage();
  expect(texts('cash')).toEqual([
    `£1,040.50 ${time?.slice(0, 11)} Add Cash`,
    `${time} Court 2 Balance £40.50−£12.00`,
  ]);
  expect(texts('loyalty')).toEqual([
    '250 Stars Sam Hartley£2.50',
    `${time} Rewarded for Weekly Session to Mia Hartley 70.00 Stars`,
  ]);
});

it('shows a wallet without transactions', async () => {
  // Without a date the page shows a blank, which leaves nothing in the compared text.
  const data = { updatedBalance: 0, lastUpdatedOn: null };
  await openPage({ [`GET ${nest}/wallet/sam`]: { data } });
  expect(texts('cash')[0]).toBe('£0.00 Add Cash');
});

// The second member has a first name alone. The surname and the venue then come from the signed-in
// member, so the card has the first venue's layout.
it.each([
  { member: { FirstName: 'Alex', LastName: 'Reed', ClubKey: 'park' }, card: '£2.50Alex Reed' },
  { member: { FirstName: 'Alex' }, card: '250 Stars Alex Hartley£2.50' },
])('shows the card of $member', async ({ member, card }) => {
  await openPage({}, member);
  expect(texts('loyalty')[0]).toBe(card);
});

it('reloads when the member comes back, and keeps the open segment', async () => {
  await openPage();
  const element = page.nativeElement as HTMLElement;
  element.querySelectorAll<HTMLElement>('.chip')[1]!.click();
  // The new answers must be set before the revisit triggers the reload. The wallet's history is
  // null this time, and the earlier transaction has to stay.
  mockRequests({
    ...answers,
    [`GET ${nest}/wallet/sam`]: { data: { updatedBalance: 1043 } },
    [`GET ${nest}/loyalty/sam`]: { data: { updatedBalance: 0 } },
    [`GET ${nest}/wallet/transactions/sam`]: { data: null },
  });
  // The revisit is marked on the document's body, so the page has to be inside it.
  document.body.append(element);
  TestBed.inject(PageVisits).markRevisited(document.body);
  await waitUntilStable(page);
  expect(texts('cash')).toEqual(['£1,043.00 Add Cash', expect.stringContaining('Court 2')]);
  expect(texts('loyalty')[0]).toBe('0 Stars Sam Hartley£0.00');
  expect([segment('cash').hidden, segment('loyalty').hidden]).toEqual([true, false]);
});

it('shows a top-up that arrives after the member has closed the card page', async () => {
  // Fakes intervals alone, so the test decides when the next check for the top-up runs, while
  // other timers work as usual.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  await openPage({ [`POST ${nest}/wallet/paymentsession`]: { status: 200, data: { id: '7' } } });
  const pack = { Key: 'regular', DisplayName: 'Regular', Amount: 50 };
  const account = { ClubKey: 'riverside', Properties: { one: { Currency: 'GBP' } } };
  expect(await TestBed.inject(TopUps).pay(pack, account)).toBe('ended');
  // The answers are still the old ones at this point, so the segment has just its balance and one
  // transaction.
  vi.advanceTimersByTime(2000);
  await waitUntilStable(page);
  expect(texts('cash')).toHaveLength(2);

  const topUp = { ...transaction, transactionType: 2, source: 'Top-up', amount: 50 };
  // The £50.00 top-up raises the balance from £1,040.50 to £1,090.50. The next two seconds must be
  // enough for the page to find it without a visit.
  mockRequests({
    ...answers,
    [`GET ${nest}/wallet/sam`]: { data: { updatedBalance: 1090.5 } },
    [`GET ${nest}/wallet/transactions/sam`]: { data: [topUp, { ...transaction, amount: 12 }] },
  });
  vi.advanceTimersByTime(2000);
  await waitUntilStable(page);
  expect(texts('cash')).toEqual([
    expect.stringContaining('£1,090.50'),
    expect.stringContaining('+£50.00'),
    expect.stringContaining('Court 2'),
  ]);
});

it('opens the packages, and the conversion if there are points to convert', async () => {
  await openPage();
  tap('cash');
  tap('loyalty');
  expect(family.opened).toEqual([
    ['TopupWallet'],
    [
      'ConvertPoint',
      {
        loyaltySetup: expect.objectContaining(setup),
        totalPointBalance: 250,
        ParentClubAppIconURL: undefined,
      },
    ],
  ]);
});

it("shows no balance and converts nothing if the platform can't be reached", async () => {
  allowLoggedError('A read failed');
  const offline = new TypeError('Failed to fetch');
  // Makes every standard endpoint fail with the kind of error that fetch gives when there is no
  // connection.
  await openPage(Object.fromEntries(Object.keys(answers).map((endpoint) => [endpoint, offline])));
  expect(texts('cash')).toEqual(['– Add Cash', "We can't reach the clubTry again"]);
  expect(texts('loyalty')).toEqual(['– Stars Sam Hartley–', "We can't reach the clubTry again"]);
  // With the balance unknown, the tap must not open the conversion.
  tap('loyalty');
  expect(family.opened).toEqual([]);
});
