/*
 * Takes the enrolment page through paying later, paying now and the cases in which nobody can
 * enter. A test changes the records if it needs to, opens the page, taps a player and a button,
 * and polls for a toast or a navigation, because tap doesn't wait for the entry to finish.
 * Confirmations are answered with yes and collected in questions, which shows what was asked and
 * in which order. Some tests replace that answer, to refuse or to change the records while a
 * question is open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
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
import { signInSam } from '../../../testing/sign-in.ts';
import {
  addTournament,
  entryCopies,
  juniorOpen,
  juniorOpenPath,
  moveMia,
} from '../../../testing/tournament.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TournamentEnrollPage } from './tournament-enroll.ts';

const mailAction = emailEndpoint('SendHolidayCampPaymentMail');
/**
 * An active entry without any details, which is enough to take up a place in a group.
 */
const plays = { IsActive: true };

let family: PayingFamily;
let page: ComponentFixture<TournamentEnrollPage>;
let sent: readonly SentRequest[];
let questions: string[];

const foot = () => texts('.footer > *').join(' ');
/**
 * A function, because family is replaced before each test.
 */
const records = () => family.database.records;

/**
 * An empty string opens the page without a tournament, since the default replaces only undefined.
 */
async function open(TournamentKey: string | undefined = 'open'): Promise<void> {
  page = await showPage(TournamentEnrollPage, { TournamentKey });
}

/**
 * Without a player, the earlier choice on the page stays as it is.
 */
async function tap(button: string, player?: string): Promise<void> {
  if (player) {
    const choice = findAll('label').find((label) => label.textContent.includes(player))!;
    choice.querySelector('input')!.click();
    // The choice can change the fee and the buttons, so the page has to be rendered before a
    // button is looked up.
    await page.whenStable();
  }
  // Compares the whole text, because "Enrol" is also the beginning of the other two buttons.
  findAll('.footer button')
    .find((one) => one.textContent.trim() === button)!
    .click();
}

beforeEach(async () => {
  sent = mockRequests({ [mailAction]: 'Success' });
  family = new PayingFamily();
  addTournament(family);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  questions = [];
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async (_title, message) => {
    questions.push(message);
    return true;
  });
});

it.each([
  { who: 'Mia, a member,', player: 'mia', price: '12.00', free: false, status: 'Due' },
  { who: 'Leo, a non-member,', player: 'leo', price: '15.00', free: false, status: 'Due' },
  { who: 'Mia', player: 'mia', price: '0.00', free: true, status: 'Paid' },
])('enters $who at $price without taking a payment', async ({ player, price, free, status }) => {
  if (free) records().merge(juniorOpenPath, { FullAmountForMember: price });
  await open();
  const name = player === 'mia' ? 'Mia' : 'Leo';
  await tap(free ? 'Enrol' : 'Enrol & Pay Later', name);
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));

  expect(questions).toEqual([
    free ? 'Are you sure you want to enrol?' : 'Are you sure you want to enrol and pay later?',
  ]);
  // New entries go into the group 'last'. The first path is the copy in the tournament, the second
  // the one in the player's record.
  const [tournamentCopy, playerCopy] = entryCopies('last', player);
  const entry = { AmountDue: price, AmountPayStatus: status, IsActive: true, FirstName: name };
  expect(family.read(tournamentCopy)).toMatchObject(entry);
  // The player's copy has the same fields and also names its group, which the tournament's copy
  // has in its path.
  expect(family.read(playerCopy)).toEqual({
    ...family.read<object>(tournamentCopy),
    Group: { last: { GroupKey: 'last', IsEnabled: true } },
  });
  const [mail] = sent.map(parseForm);
  expect(mail).toMatchObject({
    CUSTOMER_EMAIL: 'sam@club.example',
    CUSTOMER_NAME: `${name} Hartley`,
    ACTIVITY_ID: 'open',
    VENUE_NAME: 'Riverside Hall',
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][BookingDate]': juniorOpen.StartDate,
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][Price]': price,
  });
  expect(toasts()).toEqual(['Enrolled successfully']);
});

it("changes nothing if the entry can't be saved", async () => {
  allowLoggedError('A write failed');
  await open();
  // Set after the page has opened, so that it's the entry that fails to save.
  family.database.failingWrites = ['Member'];
  await tap('Enrol & Pay Later', 'Mia');
  await vi.waitFor(() => expect(toasts()).toEqual([expect.stringContaining("couldn't save")]));
  // Without a saved entry, there's no navigation and no mail.
  expect([family.opened, sent]).toEqual([[], []]);
  expect(entryCopies('last', 'mia').map((copy) => family.read(copy))).toEqual([null, null]);
});

it('passes an entry on to its payment without saving it', async () => {
  await open();
  await tap('Enrol & Pay Now', 'Mia');
  await vi.waitFor(() => expect(family.opened).toHaveLength(1));
  const entry = { TournamentKey: 'open', ActiveGroupKey: 'last', TotalAmount: '12.00' };
  expect(family.opened).toMatchObject([
    ['PaymentTournamentPage', { TournamentMemberObj: entry, SelectedMemberKey: 'mia' }],
  ]);
  // The whole tournament is as it was, so no group has got an entry.
  expect(family.read(juniorOpenPath)).toEqual(juniorOpen);
});

it.each(['Later', 'Now'])('checks the tournament again before "Pay %s"', async (time) => {
  await open();
  // Someone else takes the only place while the question is open. Kofi is in 'first' and Mia would
  // go into 'last', so the capacity of 1 has to count across groups.
  vi.mocked(TestBed.inject(Overlays).confirm).mockImplementation(async () => {
    records().merge(juniorOpenPath, { Capacity: 1 });
    records().write(entryCopies('first', 'kofi')[0], plays);
    return true;
  });
  await tap(`Enrol & Pay ${time}`, 'Mia');
  await vi.waitFor(() => expect(toasts()).toEqual(['Tournament is full']));
  expect(family.read(entryCopies('last', 'mia')[0])).toBeNull();
  expect(family.opened).toEqual([]);
});

it.each(['Later', 'Now'])('refuses "Pay %s" if the fee has changed', async (time) => {
  await open();
  const overlays = TestBed.inject(Overlays);
  // Bound before the spy replaces the method, so that the mock can call the real one instead of
  // itself.
  const withLoader = overlays.withLoader.bind(overlays);
  // Raises the fee from 12.00 to 20.00 after the member has confirmed, but just before the check
  // runs. The member agreed to the old fee, so the entry must be refused.
  vi.spyOn(overlays, 'withLoader').mockImplementationOnce((text, check) => {
    records().merge(juniorOpenPath, { FullAmountForMember: '20.00' });
    return withLoader(text, check);
  });
  await tap(`Enrol & Pay ${time}`, 'Mia');
  const reason = 'The entry fee has changed. Please check it and enrol again.';
  await vi.waitFor(() => expect(toasts()).toEqual([reason]));
  expect([family.read(entryCopies('last', 'mia')[0]), family.opened]).toEqual([null, []]);
});

const sure = (time: string) => `Are you sure you want to enrol and pay ${time}?`;
const paidBefore = 'You paid £12.00 before you withdrew. That may still count. Enter again?';

// Only an earlier payment that may still count leads to the second question: the status is paid or
// pending, and the amount is above zero. After the refund, AmountPaid is still 12.00, but the
// status is Due, so nothing is asked. The amount can be text or a number, and 12 also reads as
// £12.00.
it.each([
  { earlier: 'a card payment', status: 'Paid', paid: '12.00', asks: true },
  { earlier: 'a payment in cash', status: 'Pending Verification', paid: 12, asks: true },
  { earlier: 'a refund', status: 'Due', paid: '12.00', asks: false },
  { earlier: 'a free entry', status: 'Paid', paid: 0, asks: false },
])('asks once before a new entry after $earlier: $asks', async ({ status, paid, asks }) => {
  const withdrawn = { IsActive: false, AmountPayStatus: status, AmountPaid: paid };
  for (const copy of entryCopies('last', 'mia')) records().write(copy, withdrawn);
  await open();
  await tap('Enrol & Pay Now', 'Mia');
  await vi.waitFor(() => expect(family.opened).toMatchObject([['PaymentTournamentPage', {}]]));
  // Emptying the list while comparing it leaves only the questions of the second attempt for the
  // last expectation.
  expect(questions.splice(0)).toEqual([sure('now'), ...(asks ? [paidBefore] : [])]);
  // Mia is still chosen, because paying now hasn't saved an entry for her.
  await tap('Enrol & Pay Later');
  // The payment page from the first attempt is still in the list, so this looks for the reset
  // among the others.
  await vi.waitFor(() => expect(family.opened).toContainEqual(['reset']));
  expect(questions).toEqual([sure('later'), ...(asks ? [paidBefore] : [])]);
});

it('enters a child again at the venue to which the club has moved her', async () => {
  const copies = moveMia(family, { IsActive: false, AmountPayStatus: 'Paid', AmountPaid: '12.00' });
  await open();
  await tap('Enrol & Pay Later', 'Mia');
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(questions).toEqual([sure('later'), paidBefore]);
  const entry = { IsActive: true, AmountPayStatus: 'Due' };
  // The new entry replaces the withdrawn one in both copies at the new venue.
  expect(copies.map((copy) => family.read(copy))).toMatchObject([entry, entry]);
  // Nothing may be written to the old venue, where Mia has no record any more.
  expect(family.read('Member/pc/riverside/mia')).toBeNull();
});

it.each(['Later', 'Now'])(
  'does not enter with "Pay %s" if the earlier payment counts',
  async (time) => {
    const withdrawn = { IsActive: false, AmountPayStatus: 'Paid', AmountPaid: '12.00' };
    for (const copy of entryCopies('last', 'mia')) records().write(copy, withdrawn);
    await open();
    vi.mocked(TestBed.inject(Overlays).confirm).mockImplementation(async (_title, message) => {
      questions.push(message);
      // Agrees to the entry itself, but not to entering again despite the earlier payment.
      return message !== paidBefore;
    });
    await tap(`Enrol & Pay ${time}`, 'Mia');
    await vi.waitFor(() => expect(questions).toContain(paidBefore));
    // A refusal shows no toast and opens no page, so this waits until nothing is busy. Without it,
    // the next check could pass before a wrong entry was saved.
    await vi.waitFor(() => expect(findAll('[aria-busy="true"]')).toEqual([]));
    expect([family.read(entryCopies('last', 'mia')[0]), family.opened]).toEqual([withdrawn, []]);
  },
);

it('asks for a player first', async () => {
  await open();
  await tap('Enrol & Pay Later');
  await vi.waitFor(() => expect(toasts()).toEqual(['Please select a member']));
  // The missing choice is reported before any question is asked.
  expect(questions).toEqual([]);
});

it('disables everyone who has already entered, in any group', async () => {
  // Sam's entry is only in his own record and Mia's only in the tournament, so one of the two
  // copies must be enough to disable a person.
  const own = { TournamentKey: 'open', IsActive: true };
  records().write('Member/pc/riverside/sam/Tournament/open', own);
  records().write(entryCopies('first', 'mia')[0], plays);
  await open();
  const areDisabled = () => findAll<HTMLInputElement>('input').map(({ disabled }) => disabled);
  expect(areDisabled()).toEqual([true, false, true]);
  // Written while the page is open, so the list has to update without being opened again.
  records().write(entryCopies('last', 'leo')[0], plays);
  await waitUntilStable(page);
  expect(areDisabled()).toEqual([true, true, true]);
  expect(foot()).toBe('Fee £12.00 All members are already enrolled');
});

// Nobody is chosen in these cases, so the footer shows the fee for members. A reason for closed
// entries takes the place of the buttons, but the fee stays.
it.each<{ when: string; change: Record<string, Json>; text: string }>([
  { when: 'on its last day', change: {}, text: 'Fee £12.00 Enrol & Pay Later Enrol & Pay Now' },
  {
    when: "if members can't pay later",
    change: { PayLater: false },
    text: 'Fee £12.00 Enrol & Pay Now',
  },
  { when: "if it's free", change: { FullAmountForMember: '0.00' }, text: 'Fee £0.00 Enrol' },
  {
    when: 'if there is no group for new entries',
    change: { Group: null },
    text: "Fee £12.00 This tournament isn't open for entries yet. Please contact the club.",
  },
  {
    when: 'if the club has cancelled it',
    change: { IsActive: false },
    text: 'Fee £12.00 This tournament has been cancelled.',
  },
  {
    when: 'after its last day',
    change: { LastEnrolmentDate: addDays(today(), -1) },
    text: 'Fee £12.00 The last date to enrol has passed',
  },
])('shows "$text" $when', async ({ change, text }) => {
  // Merging keeps the other fields of the tournament, and null removes a field.
  records().merge(juniorOpenPath, change);
  await open();
  expect(foot()).toBe(text);
});

it('accepts no entries if the last day has passed while the page was open', async () => {
  await open();
  // The page stays open, so the footer has to follow the change of day.
  await comeBackAfter(2);
  expect(foot()).toBe('Fee £12.00 The last date to enrol has passed');
});

it("accepts no entries from a school member, who doesn't belong to a venue", async () => {
  records().write('SchoolMember/pc/sam', { FirstName: 'Sam', LastName: 'Hartley' });
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }];
  // Replaces the sign-in from beforeEach. It has to happen before the page opens, because the page
  // asks for the signed-in member only when it's created.
  await signInSam({ IsSchoolMember: true, UserInfo });
  await open();
  expect(texts('club-list-status b')).toEqual(['Nobody to enrol']);
  expect(foot()).toBe('');
});

it('can be opened without a tournament', async () => {
  await open('');
  expect(foot()).toBe('');
  expect((page.nativeElement as HTMLElement).textContent).toContain('No tournament chosen');
});
