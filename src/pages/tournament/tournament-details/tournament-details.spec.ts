/*
 * Checks the page of an entered tournament: the amount it shows, the entry it passes on to the
 * payment, and withdrawals with their emails. Most tests store an entry with enter, open the page
 * and press a footer button. Navigation ends up in family.opened and mail requests in sent, so a
 * test can also show that neither happened. Every test starts signed in, with a new family and
 * tournament, and with confirmations answered with yes.
 */
import { TestBed } from '@angular/core/testing';
import type { Tournament } from '../../../club/tournament/tournament-record.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import {
  addTournament,
  entryCopies,
  juniorOpenPath,
  moveMia,
} from '../../../testing/tournament.ts';
import { TournamentDetailsPage } from './tournament-details.ts';

const mailAction = emailEndpoint('SessionQueryMail/');
/**
 * The 10.00 stored here differs from the member fee of 12.00 in the test tournament, so the tests
 * can tell a stored amount from the current fee.
 */
const due = { IsActive: true, AmountPayStatus: 'Due', AmountDue: '10.00', AmountPaid: 0 };

let family: PayingFamily;
let sent: readonly SentRequest[];

/**
 * Matches a part of the text and returns undefined if there's no such button, which is how a test
 * shows that Pay is missing.
 */
const button = (text: string) =>
  findAll<HTMLButtonElement>('.footer button').find((one) => one.textContent.includes(text));

/**
 * Returns the paths of all copies of the entry. By default, the player is only in the first group,
 * as if the club had added the second one later.
 */
function enter(player: string, entry: object = due, groups = ['first']): string[] {
  const copies = groups.flatMap((group) => entryCopies(group, player));
  // Each path gets an object of its own, so the copies don't share one.
  for (const copy of copies) family.database.records.write(copy, { ...entry });
  return copies;
}

/**
 * The default replaces only undefined, so an empty string still opens the page without a player.
 */
async function open(MemberKey: string | undefined = 'mia'): Promise<void> {
  await showPage(TournamentDetailsPage, { TournamentKey: 'open', MemberKey });
}

beforeEach(async () => {
  sent = mockRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  addTournament(family);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
});

it("shows the current fee of an unpaid entry, and passes it on with the player's group", async () => {
  enter('mia');
  await open();
  expect(findAll('.card dl')[1]?.textContent.replace(/\s+/g, ' ')).toContain('Due Amount:£12.00');
  button('Pay £12.00')!.click();
  // The group is 'first', where the entry was stored, although new entries go into 'last'. The
  // total is the current fee, not the 10.00 of the entry.
  const entry = { ActiveGroupKey: 'first', TotalAmount: '12.00', MiddleName: '' };
  expect(family.opened).toMatchObject([
    ['PaymentTournamentPage', { TournamentMemberObj: entry, SelectedMemberKey: 'mia' }],
  ]);
});

it.each([
  { when: 'it was free', entry: { AmountPayStatus: 'Paid' }, amount: '£0.00' },
  {
    when: 'the transfer is being checked',
    entry: { AmountPayStatus: 'Pending Verification', AmountPaid: '10.00' },
    amount: '£10.00',
  },
  {
    when: 'the amount is unknown',
    entry: { AmountPayStatus: 'Paid', AmountPaid: null },
    amount: '',
  },
])('shows "$amount" as the amount of an entry if $when', async ({ entry, amount }) => {
  // The case comes last and wins over the unpaid entry. Without an AmountPaid of its own it keeps
  // the 0, which shows as £0.00, while null replaces it and shows no amount.
  enter('mia', { ...due, ...entry });
  await open();
  expect(texts('.card dd.total')).toEqual([amount]);
});

// The emails give the current fee instead of the stored 10.00: £15.00 for Leo, who isn't a member,
// and £12.00 for Sam, who is. The advice about a refund and the payment mode are in the email for
// the cash payment, but not in the one for the unpaid entry.
it.each([
  {
    who: 'a non-member child who paid in cash',
    player: 'leo',
    groups: ['first'],
    entry: {
      ...due,
      AmountPayStatus: 'Pending Verification',
      PaymentGatewayInfo: { PaymentMode: 'Cash' },
    },
    text: /^Dear Leo Hartley\n\n\nYour withdrawal from Junior Open to be held on {2}\d+\w\w \w{3} has been confirmed\. Please contact the Club for any refund\n\n\n Payment Status : Pending Verification \n Total Amount :£15\.00\n Payment Mode : Cash\n$/,
  },
  {
    who: "the member, who hasn't paid yet",
    player: 'sam',
    groups: ['first'],
    entry: due,
    text: /has been confirmed\.\n\n\n Payment Status : Due \n Total Amount :£12\.00\n$/,
  },
  {
    who: 'a child from all groups',
    player: 'mia',
    groups: ['first', 'last'],
    entry: due,
    text: /^Dear Mia Hartley/,
  },
])('withdraws $who, and emails the parent', async ({ player, groups, entry, text }) => {
  const copies = enter(player, entry, groups);
  await open(player);
  button('Withdraw')!.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  // A withdrawal keeps the entry and changes nothing but IsActive.
  for (const copy of copies) expect(family.read(copy)).toEqual({ ...entry, IsActive: false });
  const { Group } = family.read<Tournament>(juniorOpenPath)!;
  // Writing to a group in which the player has no entry would create a Member node there, so the
  // groups with members must be the same as before.
  expect(Object.keys(Group!).filter((key) => 'Member' in Group![key]!)).toEqual(groups);

  // The reset doesn't show that the mail has been sent, so its toast needs a wait of its own.
  await vi.waitFor(() => expect(toasts()).toContain('Mail sent successfully'));
  const [mail] = sent.map(parseForm);
  expect(mail).toMatchObject({
    ToEmail: 'sam@club.example',
    Subject: 'Withdrawal Confirmation',
    Message: expect.stringMatching(text) as string,
    CCEmail: 'tennis@qrn.example',
    ActivityCategoryKey: 'tennis',
  });
  expect(mail).not.toHaveProperty('ToName');
});

it('shows and withdraws the entry of a child whom the club has moved to another venue', async () => {
  const copies = moveMia(family, due);
  await open();
  expect(texts('main h2')).toContain('Mia Hartley');
  button('Withdraw')!.click();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  const withdrawn = { ...due, IsActive: false };
  expect(copies.map((copy) => family.read(copy))).toEqual([withdrawn, withdrawn]);
  // A write to the old venue would bring back a partial record of Mia there.
  expect(family.read('Member/pc/riverside/mia')).toBeNull();
});

it("changes nothing if the withdrawal can't be saved", async () => {
  allowLoggedError('A write failed');
  const copies = enter('mia');
  await open();
  // Set after the entry is stored and the page is open, so that it's the withdrawal that fails.
  family.database.failingWrites = ['Member'];
  button('Withdraw')!.click();
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining("couldn't save")]));
  // A withdrawal that wasn't saved must not send a confirmation either.
  expect([family.opened, sent]).toEqual([[], []]);
  expect(copies.map((copy) => family.read(copy))).toEqual([due, due]);
});

it('takes no payment for a cancelled tournament', async () => {
  enter('mia');
  family.database.records.merge(juniorOpenPath, { IsActive: false });
  await open();
  // Cancelling replaces the payment with a notice, but the entry can still be withdrawn.
  expect(texts('.footer > *')).toEqual(['This tournament has been cancelled.', 'Withdraw']);
});

// The last day itself still counts: 0 is today and leaves the button enabled, while -1 means that
// yesterday was the last day.
it.each([
  { day: 0, isDisabled: false },
  { day: -1, isDisabled: true },
])(
  'disables withdrawals if the last day is $day days from today: $isDisabled',
  async ({ day, isDisabled }) => {
    family.database.records.merge(juniorOpenPath, { LastWithdrawalDate: addDays(today(), day) });
    enter('mia', { ...due, AmountPayStatus: 'Paid' });
    await open();
    expect(button('Withdraw')?.disabled).toBe(isDisabled);
    expect(button('Pay')).toBeUndefined();
  },
);

it('disables withdrawals if the last day has passed while the page was open', async () => {
  enter('mia');
  await open();
  // The page isn't opened again, so the button has to follow the change of day by itself.
  await comeBackAfter(2);
  expect(button('Withdraw')?.disabled).toBe(true);
});

it('can be opened without a player', async () => {
  await open('');
  expect(findAll('main')[0]?.textContent).toContain('No tournament chosen');
});
