/*
 * Tests enrolment in a session with an in-memory database and a signed-in parent, Sam, who has two
 * children, Leo and Mia. `openPage` stores the session and opens the page with the same data. The
 * tests then tap as a member would, or write to the stored record as the club would. They check
 * what the page shows, which pages it opens, as collected in `opened`, and what it leaves in the
 * database.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findAll, showPage, tap, textOf, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { EnroleInSession } from './enrole-in-session.ts';

/**
 * The end date is so far ahead that the session is open whenever the tests run. `IsAllowPayLater`
 * is missing, which counts as a yes, so both buttons are offered. Members pay 60 and others 75.
 */
const session = {
  Key: 'session',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  SessionType: 'Group',
  SessionName: 'Junior Tennis',
  CoachName: 'Ben Okoro',
  ClubName: 'Riverside',
  ActivityKey: 'tennis',
  Days: 'Tue,Thu',
  StartTime: '17:05',
  IsActive: true,
  EndDate: '9999-12-31',
  PaymentOption: 104,
  GroupSize: 4,
  SessionFee: '60.00',
  FullInstallmentAmountForMember: 60,
  FullInstallmentAmountForNonMember: 75,
} as ListedSession;
/**
 * Made up of the keys in `session`: parent club, club, coach, type and session. A key changed
 * there has to change here too, or the tests would write to a record that the page doesn't read.
 */
const record = 'Session/pc/riverside/ben/Group/session';
const coach = { CoachKey: 'ben', FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' };
const venue = { ClubName: 'Riverside', ClubShortName: 'RIV' };

let database: MemoryDatabase;
let page: ComponentFixture<EnroleInSession>;
let opened: unknown[][];

/**
 * The changes are laid over the base session, and the result serves both as the stored record and
 * as the input. The two agree at first, so when a test writes to the record later, only a page
 * that follows the database can notice.
 */
async function openPage(changes: Partial<ListedSession> = {}): Promise<void> {
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  const listed = { ...session, ...changes };
  database.records.write(record, listed);
  await signInSam();
  page = await showPage(EnroleInSession, {
    SessionDetails: listed,
    CoachDetails: coach,
    ClubDetails: venue,
  });
  // There is one input for each of the three people. Tests can tap a name only once the family has
  // loaded.
  await vi.waitFor(() => expect(findAll('input')).toHaveLength(3));
}

const buttons = () => findAll<HTMLButtonElement>('.footer button');

beforeEach(() => {
  opened = [];
  mockRequests({ 'POST umbraco/surface/CorvantisSurface/SessionEnrollMentMail/': 'Success' });
  const inClub = { LastName: 'Hartley', ParentClubKey: 'pc', ClubKey: 'riverside' };
  // Mia has no `IsEnable`, unlike Sam and Leo. That is the only difference that matters between
  // the children, and the test for someone without a price relies on it.
  database = new MemoryDatabase({
    EmailSetup: {
      Type2: {
        pc: {
          riverside: {
            ActivityEmailSetup: {
              tennis: { first: { MemberForSessionQuery: 'questions@qrn.example' } },
            },
          },
        },
      },
    },
    ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } },
    Member: {
      pc: {
        riverside: {
          sam: {
            ...inClub,
            FirstName: 'Sam',
            IsEnable: true,
            PhoneNumber: '07700900101',
            FamilyMember: {
              leo: { ...inClub, FirstName: 'Leo', ParentKey: 'sam', IsEnable: true },
              mia: { ...inClub, FirstName: 'Mia', ParentKey: 'sam' },
            },
          },
        },
      },
    },
  });
});

it('lets the member choose everyone who has no place yet', async () => {
  // Only Leo counts as enrolled. Mia's place is active but has an `IsSubScribed` of 2, and Sam's
  // isn't active, so both can still be chosen.
  await openPage({
    Member: {
      leo: { IsActive: true },
      mia: { IsActive: true, IsSubScribed: 2 },
      sam: { IsActive: false },
    },
  });
  const people = findAll('fieldset label').map((person) => ({
    name: person.querySelector('b')?.textContent,
    reason: person.querySelector('small')?.textContent,
    canBeChosen: !person.querySelector('input')?.disabled,
  }));
  expect(people).toEqual([
    { name: 'Sam Hartley', reason: undefined, canBeChosen: true },
    { name: 'Leo Hartley', reason: 'Already enrolled', canBeChosen: false },
    { name: 'Mia Hartley', reason: undefined, canBeChosen: true },
  ]);
});

// An empty button name falls back to "Enrol Now". A monthly session has a single button, which
// shows the club's own text even though paying later isn't allowed. In the full session, one
// active member from another family takes the only place.
it.each([
  { when: 'it can be paid later', changes: {}, offered: ['Pay Now', 'Enrol Now'] },
  { when: 'it has to be paid at once', changes: { IsAllowPayLater: false }, offered: ['Pay Now'] },
  {
    when: 'the name of the button is empty',
    changes: { BookingButtonText: '' },
    offered: ['Pay Now', 'Enrol Now'],
  },
  {
    when: 'it is paid by the month',
    changes: { PaymentOption: '101', IsAllowPayLater: false, BookingButtonText: 'Join' },
    offered: ['Join'],
  },
  {
    when: 'it is full',
    changes: { GroupSize: 1, Member: { ella: { IsActive: true } } },
    offered: ['Pay Now (disabled)', 'Enrol Now (disabled)'],
  },
])('offers $offered when $when', async ({ changes, offered }) => {
  await openPage(changes);
  // The state is added to the text, so one list covers the names, the order and which buttons are
  // disabled.
  expect(buttons().map((b) => textOf(b) + (b.disabled ? ' (disabled)' : ''))).toEqual(offered);
  const isFull = textOf(page.nativeElement as HTMLElement).includes('The group is full');
  // The message has to appear exactly when the buttons are disabled, so the expected list serves
  // for this check too.
  expect(isFull).toBe(offered[0]?.includes('disabled'));
});

it('offers nothing if everyone is enrolled', async () => {
  const place = { IsActive: true };
  // Three places of four are taken, so the group isn't full. The buttons are disabled because
  // nobody is left to choose.
  await openPage({ Member: { sam: place, leo: place, mia: place } });
  expect(buttons().map(({ disabled }) => disabled)).toEqual([true, true]);
});

it('asks for a person before it asks for confirmation', async () => {
  await openPage();
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm');
  await tap('Enrol Now');
  expect(toasts()).toEqual(['Please select a member']);
  // There is nothing to confirm as long as nobody is chosen.
  expect(confirm).not.toHaveBeenCalled();
});

it.each([
  { confirms: true, isEnrolled: true },
  { confirms: false, isEnrolled: false },
])(
  'enrols once after two taps if the member confirms: $confirms',
  async ({ confirms, isEnrolled }) => {
    await openPage();
    const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(confirms);
    await tap('Leo Hartley');
    // The second tap comes while the first is still being handled. If the page let both through,
    // it would ask twice.
    await Promise.all([tap('Enrol Now'), tap('Enrol Now')]);
    // Waits for the end of the busy state, because a member who says no causes no navigation to
    // wait for.
    await vi.waitFor(() => expect(buttons()[1]?.ariaBusy).toBe('false'));
    expect(confirm).toHaveBeenCalledOnce();
    expect(opened).toEqual(isEnrolled ? [['reset']] : []);
    // After a no, the path must not exist, and reading it gives `null`. After a yes, the place has
    // the session's `PaymentOption` of 104.
    const place = database.records.read('Member/pc/riverside/leo/Session/session/PaymentOption');
    expect(place).toBe(isEnrolled ? 104 : null);
  },
);

// Sam is the parent, so his `ParentMemberKey` is an empty string. Leo's names Sam.
it.each([
  { name: 'Sam Hartley', key: 'sam', parent: '' },
  { name: 'Leo Hartley', key: 'leo', parent: 'sam' },
])(
  'passes the fee for $name to the payment page and writes nothing',
  async ({ name, key, parent }) => {
    await openPage();
    // The empty path reads the whole database. The comparison at the end shows that opening the
    // payment page hasn't reserved a place.
    const before = database.records.read('');
    await tap(name);
    expect(textOf(findAll('.fee')[0]!)).toContain('60.00');
    await tap('Pay Now');
    await vi.waitFor(() => expect(opened).toHaveLength(1));
    // The session keeps its `PaymentOption` of 104, while the entry for the person has 100. One
    // can't be copied from the other.
    expect(opened).toMatchObject([
      [
        'payment',
        {
          SelectedSession: { PaymentOption: 104 },
          sessionDetails: [
            {
              SessionKey: 'session',
              SessionFee: '60.00',
              Fee: '60.00',
              MemberKey: key,
              ParentMemberKey: parent,
              MemberClubKey: 'riverside',
              PaymentOption: 100,
              MemberName: name,
            },
          ],
          SessionDetailsForMailPurpose: [{ $key: 'session', UserName: name, Days: 'Tue,Thu' }],
          IsPayNow: true,
        },
      ],
    ]);
    expect(database.records.read('')).toEqual(before);
  },
);

it('takes the new price if the club changes it while the page is open', async () => {
  await openPage();
  await tap('Leo Hartley');
  database.records.write(`${record}/SessionFee`, '70.00');
  // The tap has to wait until the new fee is shown, so that the page passes on the price the
  // member sees.
  await vi.waitFor(() => expect(texts('.fee')).toEqual(['Fee 70.00']));
  await tap('Pay Now');
  await vi.waitFor(() => expect(opened).toHaveLength(1));
  expect(opened[0]).toMatchObject(['payment', { sessionDetails: [{ Fee: '70.00' }] }]);
});

it('takes no payment for someone without a price', async () => {
  await openPage();
  // Mia can be chosen like the others. Only the tap on "Pay Now" finds that she has no price.
  await tap('Mia Hartley');
  await tap('Pay Now');
  expect(toasts()).toEqual(['Unable to enrol. Please contact support.']);
  expect(opened).toEqual([]);
});

// Each path is relative to the session record. An empty path stands for the record itself, and
// writing `null` there deletes it. Nobody else is enrolled, so a group size of 0 is what makes the
// group full.
it.each([
  {
    when: 'the child gets a place',
    path: 'Member/leo/IsActive',
    value: true,
    message: 'Already enrolled',
  },
  {
    when: 'the last place is taken',
    path: 'GroupSize',
    value: 0,
    message: 'The group is full. Please contact your coach/instructor',
  },
  {
    when: 'the club withdraws it',
    path: 'IsActive',
    value: false,
    message: 'This session is no longer available',
  },
  {
    when: 'the club deletes it',
    path: '',
    value: null,
    message: 'This session is no longer available',
  },
])('shows "$message" when $when while the page is open', async ({ path, value, message }) => {
  await openPage();
  await tap('Leo Hartley');
  database.records.write(path ? `${record}/${path}` : record, value);
  await vi.waitFor(() => expect(textOf(page.nativeElement as HTMLElement)).toContain(message));
  // Leo was chosen before the change and may still be selected, so both buttons are tried. Neither
  // may lead anywhere.
  await tap('Pay Now');
  await tap('Enrol Now');
  expect(opened).toEqual([]);
});

it('lets nobody enrol if the session has ended while the page was open', async () => {
  // The last day still counts as open, and the session is over one day later. The record doesn't
  // change, so the page has to compare the dates again by itself.
  await openPage({ EndDate: today() });
  await comeBackAfter(1);
  expect(buttons().map(({ disabled }) => disabled)).toEqual([true, true]);
});

it('does not charge again for a place that was paid for earlier', async () => {
  await openPage();
  // Leo has left the session, but one instalment is marked as paid. "Pay Now" then asks for a
  // plain enrolment and ends in a reset, without opening the payment page.
  const left = { IsActive: false, Installment: { first: { AmountPayStatus: 'Paid' } } };
  database.records.write('Member/pc/riverside/leo/Session/session', left);
  const confirm = vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  await tap('Leo Hartley');
  await tap('Pay Now');
  await vi.waitFor(() => expect(opened).toEqual([['reset']]));
  expect(confirm).toHaveBeenCalledWith('Enrol Member', 'Are you sure you want to enrol?');
});

it('shows the fee of a monthly session once a person is chosen', async () => {
  // `SessionFee` is empty, because a monthly price depends on the number of days. Two days a week
  // cost a member 60.
  await openPage({
    PaymentOption: 101,
    SessionFee: '',
    StartDate: '9999-10-01',
    AmountForTwoDayPerWeekForMember: 60,
    AmountForTwoDayPerWeekForNonMember: 70,
  });
  const fees = () => texts('.fee');
  expect(fees()).toEqual([]);
  await tap('Leo Hartley');
  // "From" shows that the price isn't final. It goes away once the month and both days are chosen.
  expect(fees()).toEqual(['Monthly fee from 60.00']);
  await tap('Oct');
  await tap('Tue');
  await tap('Thu');
  expect(fees()).toEqual(['Monthly fee 60.00']);
  // The new price has to show without the member choosing the month and the days again.
  database.records.write(`${record}/AmountForTwoDayPerWeekForMember`, 65);
  await vi.waitFor(() => expect(fees()).toEqual(['Monthly fee 65.00']));
});

it('focuses the missing choice: the month, then the day', async () => {
  await openPage({ PaymentOption: 101, StartDate: '9999-10-01' });
  await tap('Leo Hartley');
  await tap('Enrol Now');
  // Noted after each refused tap, because the next tap moves the focus. The month is recognised by
  // its text and the day by its label.
  const focused = [textOf(document.activeElement!)];
  await tap('Oct');
  await tap('Enrol Now');
  focused.push(document.activeElement!.ariaLabel!);
  expect(focused).toEqual(['Oct 9999', 'Tue']);
  expect(toasts()).toEqual(['Please select the starting joining month', 'Select a day']);
});

it('prepares a question to the coach', async () => {
  await openPage();
  // The address for `CCEmail` comes from `EmailSetup`. The test waits until that read is no longer
  // open, as the question could otherwise be prepared without it.
  await vi.waitFor(() => expect(database.openReads.join()).not.toContain('EmailSetup'));
  await tap('Ask the coach');
  // Nobody has been chosen, so the question goes out in the name of Sam, who is signed in.
  expect(opened).toMatchObject([
    [
      'SessionQuery',
      {
        SessionDetailsObj: {
          ToEmail: 'ben@qrn.example',
          Subject: 'Session Query: Ben Okoro',
          FromName: 'QRN',
          ClubShortCode: 'RIV',
          MemberName: 'Sam Hartley',
          SessionFee: '60.00',
          CCEmail: 'questions@qrn.example',
        },
      },
    ],
  ]);
});

it('closes its database reads', async () => {
  await openPage();
  // Makes sure that the page has open reads at all. Otherwise the check after `destroy` would
  // prove nothing.
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});
