/*
 * Withdraws a member from a session and checks what is left in the database, which requests were
 * sent, which toast appeared and whether the page was reset. The setup writes three copies of the
 * same place, and `signIn` replaces the network and the confirmation. It has to run before
 * `withdraw`, since nothing happens without a signed-in member. Cases set `confirms`,
 * `failingWrites` or `failingReads` to decide how far a withdrawal gets.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { DATABASE } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockRequests, parseForm, type SentRequest } from '../../testing/mock-requests.ts';
import { toasts } from '../../testing/screen.ts';
import { signInSam } from '../../testing/sign-in.ts';
import type { PlaceContacts } from '../place/place-contacts.ts';
import { Withdrawal } from '../place/withdrawal.ts';
import type { EnrolmentToPay } from './checkout/place-to-pay.ts';
import { SessionWithdrawal } from './session-withdrawal.ts';

/**
 * The name and the session contain characters with a meaning in HTML, to show that the email
 * escapes them.
 */
const place = {
  $key: 'session',
  key: 'mia',
  MemberKey: 'mia',
  FirstName: 'Mia <b>',
  LastName: 'Hartley',
  ParentClubKey: 'pc',
  ClubKey: 'parklane',
  CoachKey: 'ben',
  SessionType: 'Group',
  SessionName: 'Mums & Minis',
  ClubName: 'Park Lane',
  Days: 'Tue,Thu',
  StartTime: '17:05',
} as EnrolmentToPay;
const contacts: PlaceContacts = {
  parentClub: { ParentClubName: 'QRN' },
  member: { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' },
  emails: { MemberForSessionQuery: 'tennis@qrn.example' },
  notificationSetups: [],
};
/**
 * The same place is stored under the session, the member and the coach. A withdrawal has to change
 * the three together, or they would contradict each other.
 */
const copies = [
  'Session/pc/parklane/ben/Group/session/Member/mia',
  'Member/pc/riverside/mia/Session/session',
  'Coach/Type2/pc/ben/Session/session/Member/mia',
];
const nest = clubSettings.nestURL;
const mail = `POST ${nest}/messeging/notificationemail`;
const removal = `PUT ${nest}/session/removememberfrommonthly`;

let database: MemoryDatabase;
let resets: number;
/**
 * Read whenever the question is asked, so a case can change its answer after signing in.
 */
let confirms: boolean;

/**
 * An empty path reads the whole tree, which the cases compare by identity to see that nothing was
 * written.
 */
const read = (path: string) => database.records.read(path);

/**
 * The returned list fills up as requests are sent, so it can be read after the withdrawal.
 * `responses` adds to the mail's default response or replaces it.
 */
async function signIn(responses: Readonly<Record<string, unknown>> = {}) {
  const sent: readonly SentRequest[] = mockRequests({ [mail]: 'Success', ...responses });
  await signInSam();
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockImplementation(async () => confirms);
  return sent;
}

beforeEach(() => {
  database = new MemoryDatabase();
  const dates = { first: { IsActive: true }, second: { IsActive: true } };
  for (const copy of copies) {
    database.records.write(copy, { IsActive: true, AmountDue: '84.00', WeeklySession: dates });
  }
  resets = 0;
  confirms = true;
  TestBed.configureTestingModule({
    providers: [
      SessionWithdrawal,
      Withdrawal,
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { reset: async () => void resets++ } },
    ],
  });
});

// These three kinds take the same path: the place itself becomes inactive. Its amount stays 84.00,
// because amounts are worked out again just for weekly places.
it.each([
  { kind: 'a term', PaymentOption: 100 },
  { kind: 'a session without a payment option', PaymentOption: undefined },
  { kind: 'an installment session', PaymentOption: '104' },
])('removes a child from $kind and notifies the club', async ({ PaymentOption }) => {
  const sent = await signIn();
  await TestBed.inject(SessionWithdrawal).withdraw({ ...place, PaymentOption }, contacts);
  for (const copy of copies) {
    expect(read(copy)).toMatchObject({ IsActive: false, AmountDue: '84.00' });
  }
  expect([toasts(), resets]).toEqual([['Session removed successfully'], 1]);
  const form = parseForm(sent[0]);
  expect(form).toMatchObject({
    'Members[0][MemberKey]': 'mia',
    'Members[0][MemberEmail]': 'tennis@qrn.example',
    ToEmail: 'tennis@qrn.example',
    CCName: 'Sam Hartley',
    ReplyTo: 'sam@club.example',
    Subject: 'Member unenrolled from Session',
    Message:
      "Hello, \n\n<p style='color:red'>Mia &lt;b&gt; Hartley has unenrolled from the session below</p> \n Mums &amp; Minis,Park Lane(Tue,Thu) - 17:05",
  });
});

it('removes one date of a weekly session, which then costs what is due now', async () => {
  await signIn();
  const date = (AmountDue: string, AmountPayStatus = 'Due') => ({
    IsActive: true,
    SessionDate: '2099-03-05',
    AmountPayStatus,
    AmountDue,
  });
  // Without `second`, the dates `first` and `added` are due: 8.00 + 9.00 = 17.00. The paid 8.00
  // doesn't count.
  const dates = { first: date('8.00'), second: date('11.50'), paid: date('8.00', 'Paid') };
  // Another phone has added a date since the page opened.
  const WeeklySession = { ...dates, added: date('9.00') };
  for (const copy of copies) database.records.merge(copy, { PaymentOption: 102, WeeklySession });
  // The page's version lacks `added` and lists its dates in an array with a `Key`, while the
  // database keeps them under their keys. An amount worked out from the page would come to 8.00.
  const weekly = {
    ...place,
    PaymentOption: 102,
    WeeklyKey: 'second',
    WeeklySession: Object.entries(dates).map(([Key, shown]) => ({ ...shown, Key })),
  } as object as EnrolmentToPay;
  await TestBed.inject(SessionWithdrawal).withdraw(weekly, contacts);
  for (const copy of copies) {
    expect(read(copy)).toMatchObject({
      IsActive: true,
      AmountDue: '17.00',
      AmountToShow: '17.00',
      TotalFeesAmount: '17.00',
      WeeklySession: { first: { IsActive: true }, second: { IsActive: false } },
    });
  }
});

it('asks for confirmation, and leaves only once after two taps', async () => {
  await signIn();
  const withdrawal = TestBed.inject(SessionWithdrawal);
  confirms = false;
  await withdrawal.withdraw(place, contacts);
  expect([read(`${copies[0]}/IsActive`), resets]).toEqual([true, 0]);
  confirms = true;
  // The second call starts before the first has finished, as with two quick taps, and mustn't lead
  // to a second reset.
  const taps = [1, 2].map(() => withdrawal.withdraw(place, contacts));
  await Promise.all(taps);
  expect(resets).toBe(1);
});

// Refusing one copy must keep the other two unchanged as well, so the copies have to be saved
// together or not at all.
it.each(copies)(
  'changes nothing and shows no success when the write to %s is refused',
  async (copy) => {
    allowLoggedError('A write failed');
    const sent = await signIn();
    database.failingWrites = [copy];
    await TestBed.inject(SessionWithdrawal).withdraw(place, contacts);
    expect(copies.map((one) => read(`${one}/IsActive`))).toEqual([true, true, true]);
    expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
    expect([sent, resets]).toEqual([[], 0]);
  },
);

it('changes nothing if the club cannot be reached', async () => {
  allowLoggedError("The records couldn't be read");
  const sent = await signIn();
  database.failingReads = ['Member'];
  const before = read('');
  await TestBed.inject(SessionWithdrawal).withdraw(place, contacts);
  expect(toasts()).toEqual(["We can't reach the club. Please try again."]);
  expect([read('') === before, sent, resets]).toEqual([true, [], 0]);
});

// A refusal is recognized by its status, even as the text '400'. A response without a status, or
// without a body, counts as success; a request that fails doesn't.
it.each([
  { when: 'the platform ends it', response: { status: 200 }, hasLeft: true },
  { when: 'the response has no status', response: { data: {} }, hasLeft: true },
  { when: 'the response is empty', response: new Response(''), hasLeft: true },
  { when: 'the platform refuses', response: { status: '400', message: 'No' }, hasLeft: false },
  {
    when: "the platform can't be reached",
    response: new TypeError('Failed to fetch'),
    hasLeft: false,
  },
])('leaves a monthly place: $hasLeft when $when', async ({ response, hasLeft }) => {
  allowLoggedError("Couldn't end the monthly place");
  const sent = await signIn({ [removal]: response });
  await TestBed.inject(SessionWithdrawal).withdraw({ ...place, PaymentOption: 101 }, contacts);
  // The place has no `MemberClubKey`, so 'riverside' comes from the signed-in member.
  expect(sent[0]?.body).toEqual({
    SessionKey: 'session',
    ParentClubKey: 'pc',
    ClubKey: 'parklane',
    CoachKey: 'ben',
    MemberKey: 'mia',
    MemberClubKey: 'riverside',
  });
  expect(sent.slice(1).map(({ endpoint }) => endpoint)).toEqual(hasLeft ? [mail] : []);
  expect(toasts()).toEqual([
    hasLeft ? 'Session removed successfully' : 'Please try again / contact support team',
  ]);
  expect(resets).toBe(hasLeft ? 1 : 0);
  // The app leaves the records of a monthly place as they are. Ending it is up to the platform.
  expect(read(copies[0]!)).toMatchObject({ IsActive: true });
});

const dated = { PaymentOption: 102, WeeklyKey: 'second' };
const monthly = (AmountPayStatus: string) => ({
  PaymentOption: 101,
  MonthlySession: [{ Key: 'Mar-2025', AmountPayStatus }],
});

// The page may be out of date: the value at `path` changes in the database without the page
// knowing. A new payment or a cancellation of the place, the tapped date or the month stops the
// withdrawal. A payment for another date doesn't, and neither does one that the page already
// showed.
it.each([
  { path: 'AmountPayStatus', value: 'Paid', shown: {}, toast: 'paid' },
  { path: 'AmountPayStatus', value: 'Pending Verification', shown: {}, toast: 'paid' },
  { path: 'IsActive', value: false, shown: {}, toast: 'cancelled' },
  { path: 'WeeklySession/second/AmountPayStatus', value: 'Paid', shown: dated, toast: 'paid' },
  { path: 'WeeklySession/first/AmountPayStatus', value: 'Paid', shown: dated, toast: 'removed' },
  {
    path: 'MonthlySession/Mar-2025/AmountPayStatus',
    value: 'Paid',
    shown: monthly('Due'),
    toast: 'paid',
  },
  {
    path: 'MonthlySession/Mar-2025/AmountPayStatus',
    value: 'Paid',
    shown: monthly('Paid'),
    toast: 'removed',
  },
])(
  'shows "$toast" when $path has become $value and the page shows $shown',
  async ({ path, value, shown, toast }) => {
    const sent = await signIn({ [removal]: { status: 200 } });
    for (const copy of copies) database.records.write(`${copy}/${path}`, value);
    const before = read('');
    await TestBed.inject(SessionWithdrawal).withdraw(
      { ...place, ...shown } as EnrolmentToPay,
      contacts,
    );
    expect(toasts()).toEqual([expect.stringContaining(toast)]);
    const hasLeft = toast === 'removed';
    // After a refusal nothing was sent, reset or written. After a withdrawal the tree has changed
    // for the weekly date, but not for the monthly place, which ends through a request.
    expect([sent.length > 0, resets, read('') === before]).toEqual(
      hasLeft ? [true, 1, shown !== dated] : [false, 0, true],
    );
  },
);
