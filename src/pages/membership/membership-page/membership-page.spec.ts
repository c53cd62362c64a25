/*
 * Opens the family's membership page with mocked server answers and checks its rows, its requests,
 * the pages it opens and its request for a card. `open` prepares the family, the database records
 * and the answers before it shows the page, because the page starts loading at once. Most tests
 * use Sam and his family member Mia, and vary one answer or one field. Later visits are simulated
 * by marking the page as revisited.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Household } from '../../../club/member/household.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipPage } from './membership-page.ts';

const nest = `GET ${clubSettings.nestURL}`;
/**
 * Builds the exact address that serves as the key of a mocked answer, so the order of the
 * parameters matters. `URLSearchParams` also encodes the comma, which turns `sam,mia` into
 * `sam%2Cmia`.
 */
const infoOf = (members: string, clubKey = 'riverside') =>
  `${nest}/membership/membershipinfo?${new URLSearchParams({ memberKeys: members, clubKey, parentClubKey: 'pc' })}`;
const gateway = `${nest}/membership/paymentgateway?activityCode=_blank&clubKey=riverside&parentClubKey=pc`;
const cards = `${nest}/stripeconnect/cards?accountID=account&custmerID=customer`;

/**
 * Mia's empty email address is deliberate: a later test expects Sam's address in its place.
 */
const sam = {
  $key: 'sam',
  FirstName: 'Sam',
  LastName: 'Hartley',
  EmailID: 'sam@club.example',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  FamilyMember: [{ Key: 'mia', FirstName: 'Mia', LastName: 'Hartley', EmailID: '' }],
  ChildMember: [],
} as Household;
/**
 * Months count from 0 in `Date`, so 2 is March and this is 5 March 2099, shown as '05 Mar 2099'.
 * The date is far ahead so that the membership doesn't run out.
 */
const membership = {
  MembershipAssignedKey: 'a',
  MembershipName: 'Adult',
  PaymentOptions: 'Yearly',
  Amount: '180.00',
  Validity: new Date(2099, 2, 5).getTime(),
};
/**
 * Only Sam gets a membership. `changes` is spread last, so it can replace a field or add one such
 * as `IsPaid`.
 */
const infoWith = (changes: object) => ({
  status: 200,
  data: { memberShipDetailsForMember: { sam: [{ ...membership, ...changes }] } },
});

let family: PayingFamily;
let page: ComponentFixture<MembershipPage>;
let sent: readonly SentRequest[];

async function open(
  answers: Record<string, unknown>,
  member: object = sam,
  records: Record<string, boolean> = {},
) {
  // The sign-in comes before the mock, so `sent` holds only what is requested from then on. The
  // mock has to be ready before the page is shown, or its first requests would find no answers.
  family = new PayingFamily();
  for (const [path, record] of Object.entries(records)) family.database.records.write(path, record);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  sent = mockRequests(answers);
  page = await showPage(MembershipPage, { memberInfo: [member] });
}

/**
 * Takes the text of the whole row around `.who`, with line breaks and repeated spaces reduced to
 * one space, so the layout of the template doesn't affect the comparison.
 */
const rows = () =>
  findAll('.who').map((row) => row.parentElement!.textContent.replace(/\s+/g, ' '));

// A missing `IsPaid` counts as unpaid, and so does the text "false", although a non-empty string
// is truthy in JavaScript. A monthly card subscription isn't pending even if `IsPaid` is false.
it.each([
  { when: 'it is paid', changes: { IsPaid: true }, pending: false },
  { when: 'it is unpaid', changes: { IsPaid: false }, pending: true },
  { when: 'IsPaid is missing', changes: {}, pending: true },
  { when: 'IsPaid is the text "false"', changes: { IsPaid: 'false' }, pending: true },
  {
    when: 'a card pays for it every month',
    changes: { IsPaid: false, subsDetail: { subsOn: true } },
    pending: false,
  },
])('a membership is pending when $when: $pending', async ({ changes, pending }) => {
  await open({ [infoOf('sam,mia')]: infoWith(changes) });
  expect(rows()[0]).toContain('Sam Hartley Adult');
  expect(rows()[0]).toContain('Yearly £180.00');
  expect(rows()[0]?.includes('Pending')).toBe(pending);
  // Mia has no membership in the answer, but she must still have a row, because a membership can
  // be chosen for her there.
  expect(rows()[1]).toContain('Mia Hartley');
});

it("opens a member's membership, and doesn't change the family page's records", async () => {
  // The page gets this same object from the page that opened it. The copy shows whether filling in
  // memberships, dates or the email address has changed the original.
  const before = structuredClone(sam);
  await open({ [infoOf('sam,mia')]: infoWith({}) });
  // The second card is Mia's. She has no membership, and opening her row still passes on the whole
  // family.
  findAll('button.card')[1]!.click();
  expect(family.opened).toMatchObject([
    [
      'MembershipdetailsPage',
      {
        SelectedMember: { MemberKey: 'mia', EmailID: 'sam@club.example' },
        memberInfo: [sam],
        AllMember: [{ membership: { Validity: '05 Mar 2099' } }, { MemberKey: 'mia' }],
      },
    ],
  ]);
  expect(sam).toEqual(before);
});

// After a failed read, the page falls back to the plain family list, where nobody seems to have a
// membership. The rows stay visible but can't be tapped, so that nobody chooses a second
// membership by mistake.
it('disables all members until their memberships have loaded', async () => {
  allowLoggedError('A read failed');
  await open({ [infoOf('sam,mia')]: { status: 500, data: null } });
  expect(rows()).toHaveLength(2);
  expect(findAll<HTMLButtonElement>('button.card').map(({ disabled }) => disabled)).toEqual([
    true,
    true,
  ]);
  expect(findAll('club-list-status')[0]?.textContent).toContain("We can't reach the club");
});

it('shows the price of a shared membership only once', async () => {
  // Sam and Mia carry the same `primaryMembershipKey`, which marks their memberships as one. Sam
  // comes first and shows the price and the pending state, while Mia's row only names him.
  const shared = { ...membership, IsPaid: false, primaryMembershipKey: 7.5 };
  const data = { memberShipDetailsForMember: { sam: [shared], mia: [shared] } };
  await open({ [infoOf('sam,mia')]: { status: 200, data } });
  expect(rows()[0]).toMatch(/£180\.00.*Pending/);
  expect(rows()[1]).toMatch(/Mia Hartley Adult \(shared with Sam Hartley\)/);
  expect(rows()[1]).not.toMatch(/£|Pending/);
});

it('also shows the membership of a child at another venue', async () => {
  // Mia now has a venue of her own. Each venue gets its own request with both member keys, and the
  // rows combine the two answers: Adult from Riverside and Junior from Park Lane.
  const child = { ...sam.FamilyMember[0], ClubKey: 'parkLane' };
  await open(
    {
      [infoOf('sam,mia')]: infoWith({}),
      [infoOf('sam,mia', 'parkLane')]: {
        status: 200,
        data: {
          memberShipDetailsForMember: { mia: [{ ...membership, MembershipName: 'Junior' }] },
        },
      },
    },
    { ...sam, FamilyMember: [child] },
  );
  expect(rows()).toEqual([
    expect.stringContaining('Sam Hartley Adult'),
    expect.stringContaining('Mia Hartley Junior'),
  ]);
});

// The answer is replaced in the same object that the mock reads from, so the next request gets the
// new one. The row loses its membership only if the page really asks again.
it('reloads the memberships at each visit', async () => {
  const answers: Record<string, unknown> = { [infoOf('sam,mia')]: infoWith({}) };
  await open(answers);
  answers[infoOf('sam,mia')] = { status: 200, data: {} };
  TestBed.inject(PageVisits).markRevisited(page.nativeElement);
  await waitUntilStable(page);
  expect(rows()[0]).not.toContain('Adult');
});

// Without a venue, the two members are still listed, but there's nothing to ask the server about.
// An empty member object gives no rows at all. In both cases `sent` must stay empty.
it.each([
  { who: 'a family without a venue', member: { ...sam, ClubKey: '' }, count: 2 },
  { who: 'a missing member', member: {}, count: 0 },
])('requests no memberships for $who', async ({ member, count }) => {
  await open({}, member);
  expect([rows().length, sent]).toEqual([count, []]);
});

const addCard = 'Membership/MembershipSetup/pc/riverside/AddCard';
/**
 * Adds the customer id under which saved cards are looked up. Plain `sam` has none and serves as
 * the case that can't be asked.
 */
const customer = { ...sam, StripeMemberID: { ID: 'customer' } };
// The page asks only if three things come together: the venue wants a card, the member has a
// customer id, and no card is saved for it. Each of the other rows breaks exactly one of them.
it.each([
  { when: 'the venue wants one', wanted: true, member: customer, saved: [], asks: true },
  { when: 'the venue wants none', wanted: false, member: customer, saved: [], asks: false },
  { when: 'one is saved', wanted: true, member: customer, saved: [{ id: '1' }], asks: false },
  { when: 'the member has no customer id', wanted: true, member: sam, saved: [], asks: false },
])('asks for a card when $when: $asks', async ({ wanted, member, saved, asks }) => {
  const properties = { UserId: 'account', SharedSecret: 'key', Currency: 'GBP' };
  // The answers cover the whole chain: the memberships, the venue's payment account and the cards
  // saved at that account. The account's properties are expected again, unchanged, in the
  // parameters of the page for adding a card.
  await open(
    {
      [infoOf('sam,mia')]: infoWith({}),
      [gateway]: { status: 200, data: [{ Properties: { one: properties } }] },
      [cards]: { status: 200, data: { data: saved } },
    },
    member,
    { [addCard]: wanted },
  );
  expect(findAll('club-page-dialog')).toHaveLength(asks ? 1 : 0);
  // The rest concerns the open dialog, so the cases without one end here.
  if (!asks) return;
  findAll('club-page-dialog .button')[0]!.click();
  await waitUntilStable(page);
  expect(family.opened).toMatchObject([
    ['AddcardmembershipPage', { properties, userStripeId: 'customer', parentClubInfo: {} }],
  ]);
  // The dialog has closed, but the mocked list of saved cards is still empty. The next visit
  // therefore has to look again and ask again.
  expect(findAll('club-page-dialog')).toEqual([]);
  TestBed.inject(PageVisits).markRevisited(page.nativeElement);
  await waitUntilStable(page);
  expect(findAll('club-page-dialog')).toHaveLength(1);
});
