/*
 * Checks payment for Mia's entry in the Junior Open by card, in cash and at no cost, and the
 * reasons to refuse it. An entry is stored twice, under the tournament and under the player, and
 * many tests write to one copy or read both. Requests to the platform are mocked and collected in
 * `sent`, card pages in `pages`, and navigation in `family.opened`. The order of writing and
 * opening matters: what is written before `open()` is known to the page, and what is written after
 * it is a change that the payment has to notice on its own.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import {
  addTournament,
  entryCopies,
  juniorOpenPath,
  miasEntry,
  moveMia,
} from '../../../testing/tournament.ts';
import { PaymentTournamentPage } from './payment-tournament.ts';

const checkout = 'POST /nest/turnament/getpaymentsession';
const card = {
  SetupType: 'Session Management',
  IsActive: true,
  PaymentGatewayName: 'StripeConnect',
};
const cardTypes = ['5003', '5000'].map((code) => ({
  PaymentGatewaySubCategoryCode: code,
  PaymentGatewaySubCategoryName: `Card ${code}`,
}));
/**
 * Spread into an object, the list gets the keys '0' to '4'. Only '1' is an active card setup for
 * sessions, so the order must name setupKey '1'. Its two card types are the two choices on the
 * page.
 */
const setups = [
  { ...card, SetupType: 'Court Booking' },
  { ...card, PaymentSubCategory: { ...cardTypes }, Properties: { one: { Currency: 'GBP' } } },
  { ...card, PaymentGatewayName: 'Cash' },
  { ...card, PaymentGatewayName: 'BACS', SetupType: 'Court Booking' },
  { ...card, PaymentGatewayName: 'PayPal', IsActive: false },
];
const [tournamentCopy, playerCopy] = entryCopies('last', 'mia');
/**
 * What both copies look like after an entry was made but not paid.
 */
const due = { IsActive: true, AmountPayStatus: 'Due' };

let family: PayingFamily;
let page: ComponentFixture<PaymentTournamentPage>;
let pages: TestWebPage[];
let sent: readonly SentRequest[];

/**
 * Taps the first button or choice that contains the text, so a part of the label is enough. If
 * none does, the test fails here.
 */
const tap = (text: string) =>
  findAll('button, .choice')
    .find((one) => one.textContent.includes(text))!
    .click();

async function open(entry: object = miasEntry): Promise<void> {
  page = await showPage(PaymentTournamentPage, {
    TournamentMemberObj: entry,
    SelectedMemberKey: 'mia',
  });
}

/**
 * The cash fields have to be rendered before they can be filled in, hence the wait after the first
 * tap.
 */
async function payInCash(): Promise<void> {
  tap('Cash');
  await page.whenStable();
  await enter('textarea', 'In an envelope');
  await enter('select', 'Reception');
  tap('Submit');
}

beforeEach(async () => {
  pages = [];
  sent = mockRequests({ [checkout]: { status: 200, data: { sessionId: 'session' } } });
  family = new PayingFamily();
  addTournament(family);
  const { records } = family.database;
  // The setups are stored at the venue 'elsewhere', while the card order of a new entry names
  // 'riverside' as its clubKey. The two keys aren't interchangeable.
  records.write('Activity/pc/elsewhere/tennis/PaymentSetup', { ...setups });
  // Each charge is 0.50. On a fee of 12.00 the first card type comes to 12.50, while Card 5000
  // stays at 12.00.
  const charges = ['20003', '20002'].map((ChargeCode) => ({ ChargeCode, AbsoluteValue: '0.50' }));
  records.write('Club/Type2/pc/elsewhere/Charges', { ...charges });
  TestBed.configureTestingModule({ providers: [...family.providers, provideTestBrowser(pages)] });
  await family.signIn();
  // Answers yes to every question, including the one the cash form asks before it submits.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
});

it('takes a card payment for a new entry, which the platform saves', async () => {
  await open();
  expect(findAll('.choice')).toHaveLength(2);
  expect(findAll('.footer')[0]?.textContent).toContain('£12.50');
  // Changing the card type changes the price on the button, so the page must settle before the new
  // label can be found.
  tap('Card 5000');
  await page.whenStable();
  tap('Pay £12.00');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  const [order] = sent.map(parseForm);
  expect(order).toMatchObject({
    amount: '12.00',
    description: 'turnament payment',
    currency: 'GBP',
    source: 'no_need',
    clubKey: 'riverside',
    setupKey: '1',
    memberKey: 'mia',
    'turnamentDetails[TournamentKey]': 'open',
    'turnamentDetails[AmountPayStatus]': 'Due',
  });
  // Plays the platform's part by marking the player's copy as paid. This comes before the card
  // page closes, so that the app finds the result when it looks.
  family.database.records.write(playerCopy, { IsActive: true, AmountPayStatus: 'Paid' });
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The app must not store a payment of its own for a card, since the platform records it.
  expect(family.read('PaymentGatewayInfo')).toBeNull();
});

it("stays open if the platform can't open a card page", async () => {
  // The reply has a good status but no session, so the status alone can't tell the app that the
  // payment has begun.
  const error = { status: 200, data: null };
  sent = mockRequests({ [checkout]: error });
  await open();
  tap('Pay £12.50');
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining("couldn't start")]));
  expect([pages, family.opened]).toEqual([[], []]);
});

it('saves an entry that is paid in cash, for the club to verify', async () => {
  // An older player's copy is there already. Its LocationKey must survive the save, while the new
  // entry replaces its IsActive.
  family.database.records.write(playerCopy, { LocationKey: { City: 'Reading' }, IsActive: false });
  await open();
  await payInCash();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // The default keeps the unpacking from throwing if nothing was stored; the comparison below then
  // fails with a readable difference.
  const [[key, stored] = ['', {}]] = family.requests('Tournament/open');
  expect(stored).toEqual({
    TotalAmount: '12.00',
    SubTotalAmount: '0',
    IsPaid: false,
    TransactionNo: '',
    PaymentMode: 'Cash',
    OrderNo: expect.stringMatching(/^pc\d{1,2}\d{2}\d{2}\d{13}$/) as string,
    PaymentOption: 101,
  });
  // The payment's key is used again as the key of the comment, which links the two.
  const entry = {
    ...miasEntry,
    AmountPayStatus: 'Pending Verification',
    CashPayTo: 'Reception',
    PaymentGatewayInfo: stored,
    CommentsByUser: { [key]: { Comments: 'In an envelope' } },
  };
  expect(family.read(tournamentCopy)).toEqual(entry);
  // Only the player's copy has Group, which names the group that was entered.
  expect(family.read(playerCopy)).toEqual({
    ...entry,
    LocationKey: { City: 'Reading' },
    Group: { last: { GroupKey: 'last', IsEnabled: true } },
  });
  expect(toasts()).toEqual(['Cash payment successfully made. Thank you.']);
});

it('pays for the entry of a child whom the club has moved to another venue', async () => {
  // The entry is due before the page opens, and `copies` holds the two places where it's now
  // stored.
  const copies = moveMia(family, due);
  await open();
  tap('Pay £12.50');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
  expect(sent.map(parseForm)).toMatchObject([{ clubKey: 'elsewhere' }]);
  pages[0]!.close();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));

  await open();
  tap("I haven't paid");
  await page.whenStable();
  await payInCash();
  await vi.waitFor(() => expect(family.opened).toHaveLength(2));
  const paid = { AmountPayStatus: 'Pending Verification' };
  expect(copies.map((copy) => family.read(copy))).toMatchObject([paid, paid]);
  // Saving must not bring back a record at the venue that Mia has left.
  expect(family.read('Member/pc/riverside/mia')).toBeNull();
});

it('asks for a comment on the cash, and for who receives it', async () => {
  await open();
  tap('Cash');
  await page.whenStable();
  // The comment is checked before the receiver, so only the first message shows although both are
  // missing.
  tap('Submit');
  await vi.waitFor(() => expect(toasts()).toEqual(['Please fill the comment field']));
  // A space counts as a comment here, which lets the second tap reach the check on the receiver.
  await enter('textarea', ' ');
  tap('Submit');
  await vi.waitFor(() => expect(toasts()).toEqual(['Please select who you handed the cash to']));
  expect(family.requests('Tournament/open')).toEqual([]);
});

// `before` is the entry as the page finds it, written to both copies. `change` is written field by
// field under `path` after opening, and a key with slashes reaches a deeper record. For example,
// Capacity 1 plus kofi in another group leaves no place for Mia. Null removes the last day to
// enter, so the end date, yesterday, decides.
it.each<{
  when: string;
  before?: Json;
  path: string;
  change: Record<string, Json>;
  reason: string;
}>([
  {
    when: 'the entry has been paid on another phone',
    before: due,
    path: playerCopy,
    change: { AmountPayStatus: 'Paid' },
    reason: 'has already been paid',
  },
  {
    when: 'the player has been withdrawn',
    before: due,
    path: tournamentCopy,
    change: { IsActive: false },
    reason: 'is no longer booked',
  },
  {
    when: 'the club has cancelled the tournament',
    path: juniorOpenPath,
    change: { IsActive: false },
    reason: 'has been cancelled',
  },
  {
    when: 'the club has cancelled the tournament after an unpaid entry',
    before: due,
    path: juniorOpenPath,
    change: { IsActive: false },
    reason: 'has been cancelled',
  },
  {
    when: 'the tournament is now full',
    path: juniorOpenPath,
    change: { Capacity: 1, 'Group/first/Member/kofi': due },
    reason: 'is full',
  },
  {
    when: 'the tournament has ended without a last day to enter',
    path: juniorOpenPath,
    change: { LastEnrolmentDate: null, EndDate: addDays(today(), -1) },
    reason: 'is closed to new entries',
  },
  {
    when: 'the price has changed',
    path: juniorOpenPath,
    change: { FullAmountForMember: '14.00' },
    reason: 'has changed price',
  },
])('takes no payment if $when', async ({ before, path, change, reason }) => {
  const { records } = family.database;
  if (before) for (const copy of [tournamentCopy, playerCopy]) records.write(copy, before);
  await open();
  // The page is already open, so its price and button are out of date. The check has to happen
  // when Pay is tapped.
  for (const [field, value] of Object.entries(change)) records.write(`${path}/${field}`, value);
  tap('Pay £12.50');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // No request may go out, and the message must name both the tournament and the player.
  expect([sent, toasts()]).toEqual([
    [],
    [expect.stringContaining(`Junior Open (Mia Hartley) ${reason}`)],
  ]);
});

/**
 * Paid but no longer active. Whether this blocks a payment depends on when it happened, as the
 * next two tests show.
 */
const withdrawn = { IsActive: false, AmountPayStatus: 'Paid', AmountPaid: '12.00' };

it('takes a payment if an earlier one was withdrawn before the page opened', async () => {
  // Written before opening, so the page starts from a withdrawn entry and may take a new payment.
  family.database.records.write(playerCopy, withdrawn);
  await open();
  tap('Pay £12.50');
  await vi.waitFor(() => expect(pages).toHaveLength(1));
});

it.each([
  { by: 'card', PaymentGatewayName: 'StripeConnect' },
  { by: 'bank transfer', PaymentGatewayName: 'BACS' },
])(
  'takes no payment by $by if one was withdrawn while the page was open overnight',
  async (row) => {
    // Only the gateway's name differs between the rows. The card types stay, so the button says
    // £12.50 in both.
    const setup = { ...setups[1], PaymentGatewayName: row.PaymentGatewayName };
    family.database.records.write('Activity/pc/elsewhere/tennis/PaymentSetup', { setup });
    await open();
    // The entry is withdrawn before the night passes, so coming back on another day must not make
    // the page take it for an old withdrawal.
    family.database.records.write(playerCopy, withdrawn);
    await comeBackAfter(1);
    tap('Pay £12.50');
    await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
    expect([sent, toasts()]).toEqual([[], [expect.stringContaining('Please enrol again')]]);
  },
);

it('saves an entry that costs nothing without a card', async () => {
  // The tournament's price must match the entry's. Otherwise the check for a changed price would
  // refuse it.
  family.database.records.merge(juniorOpenPath, { FullAmountForMember: '0' });
  await open({ ...miasEntry, TotalAmount: '0.00', AmountPaid: '0.00' });
  expect(findAll('.choice')).toEqual([]);
  tap('Confirm');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const [[key, request] = ['', {}]] = family.requests('Tournament/open');
  // Without a card there is no outside transaction, so the payment's own key serves as its number,
  // in the request and in both copies.
  expect(request).toMatchObject({ TotalAmount: '0.00', IsPaid: true, TransactionNo: key });
  const paid = { AmountPayStatus: 'Paid', TransactionNo: key, PaymentGatewayInfo: request };
  for (const copy of [tournamentCopy, playerCopy]) expect(family.read(copy)).toMatchObject(paid);
  expect(sent).toEqual([]);
});

it("points to the cash form if the player's venue has no methods for the activity", async () => {
  // No setup is stored for 'bowls', so there is no card to choose and no charge: the button says
  // £12.00. Tapping it repeats the hint as a toast.
  await open({ ...miasEntry, ActivityKey: 'bowls' });
  const text = "You can't pay for this online. To pay in cash, tap Cash above.";
  expect(texts('fieldset p')).toEqual([text]);
  tap('Pay £12.00');
  expect(toasts()).toEqual([text]);
});

it('takes no payment without a price', async () => {
  // Drops the price from a copy of the entry and leaves the shared `miasEntry` as it is for other
  // tests.
  const { TotalAmount: _, ...entry } = miasEntry;
  await open(entry);
  expect(findAll('main')[0]?.textContent).toContain("hasn't set a price");
  expect(findAll<HTMLButtonElement>('.footer .button')[0]?.disabled).toBe(true);
});

it('has nothing to pay without an entry', async () => {
  await open({});
  expect(findAll('main')[0]?.textContent).toContain('Nothing to pay');
});
