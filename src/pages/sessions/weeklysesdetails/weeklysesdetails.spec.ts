/*
 * Tests the page of a weekly session from the screen down to the stored records, the requests and
 * the navigation. Each test opens the page through openPage on a fresh family, makes its choices
 * by the visible texts, and then compares the toasts, the totals, the database and the pages
 * opened. The family, the page and the sent requests are shared variables: beforeEach renews the
 * family and the requests, and openPage sets the page, so changes to the family's data before
 * opening are seen at the start and later ones act like changes by someone else.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import {
  addPeople,
  dateRows,
  dateToBook,
  tickedDates,
  totalOfDates,
} from '../../../testing/dates-to-book.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, tap, textOf, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { WeeklysesdetailsPage } from './weeklysesdetails.ts';

const mails = emailEndpoint('SessionEnrollMentMail/');
const bookings = 'POST /nest/session/weekly/v1/paybynoncard';

/** Two dates on the same day, one a week later, and a cancelled one. */
const session = {
  Key: 'cardio',
  ParentClubKey: 'pc',
  ClubKey: 'park',
  CoachKey: 'ana',
  SessionType: 'Group',
  ActivityKey: 'tennis',
  SessionName: 'Cardio',
  CoachName: 'Ana Ruiz',
  ClubName: 'Park Lane',
  Days: 'Sat',
  StartTime: '09:00',
  Duration: 60,
  StartDate: today(),
  EndDate: addDays(today(), 70),
  IsActive: true,
  PaymentOption: 102,
  FeesPerDayForMember: '8.00',
  FeesPerDayForNonMember: '9.00',
  AdvSessionsBooking: 'No Limit',
  AdvanceVisibleSes: 'All',
  ApplyCapacityRestriction: true,
  Capacity: 1,
  IsAllowPaylater: true,
  Sessions: {
    early: dateToBook('Early', 7),
    late: dateToBook('Late', 7, { StartTime: '11:00', EndTime: '12:00' }),
    next: dateToBook('Next', 14),
    off: dateToBook('Off', 21, { IsPresent: false }),
  },
} as object as ListedSession;
const path = 'Session/pc/park/ana/Group/cardio';
/**
 * One place in a session is stored three times: under the session, under its coach and under the
 * member. A booking has to write all three alike, so the tests loop over these paths or pick one
 * by its position.
 */
const copies = (child: string) => [
  `${path}/Member/${child}`,
  `Coach/Type2/pc/ana/Session/cardio/Member/${child}`,
  `Member/pc/riverside/${child}/Session/cardio`,
];
/**
 * The smallest place that counts as taken: both the person's record and the date in it are active.
 * With a capacity of 1, one such record fills the date for everybody else.
 */
const booked = (date: string, fields = {}) => ({
  IsActive: true,
  WeeklySession: { [date]: { IsActive: true } },
  ...fields,
});

let family: PayingFamily;
let page: ComponentFixture<WeeklysesdetailsPage>;
let sent: readonly SentRequest[];

/**
 * Signs the family in, stores the session and shows the page for it. The changes go into both the
 * stored record and the input, so the two agree until a test writes to the database itself. The
 * providers come first, because TestBed refuses new ones once something has been injected.
 */
async function openPage(changes: object = {}): Promise<void> {
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The stored record leaves out Key and ClubName, which only the listed session passed to the
  // page carries. The clone keeps later writes to the database from reaching the shared session
  // object.
  const { Key: _, ClubName: __, ...record } = { ...session, ...changes };
  family.database.records.write(path, structuredClone(record));
  page = await showPage(WeeklysesdetailsPage, { SessionDetails: { ...session, ...changes } });
  page.componentRef.setInput('CoachDetails', {
    CoachKey: 'ana',
    FirstName: 'Ana',
    LastName: 'Ruiz',
    EmailID: 'ana@qrn.example',
  });
  await waitUntilStable(page);
}

const foot = () => texts('.footer').join();

/**
 * Gives an empty list when nothing has been logged, so a test can compare with [] directly.
 */
const log = () => Object.values(family.read('EmailNotification/SessionQuery/pc') ?? {});

beforeEach(() => {
  family = new PayingFamily();
  addPeople(family);
  family.database.records.merge('ParentClub/Type2/pc', { InboundEmailContent: 'Welcome' });
  sent = mockRequests({ [mails]: 'Success' });
});

// Early is booked by Mia and Late by Ben, so the same dates read differently for each person:
// Early is "already booked" for Mia but "full" for Leo. Off is cancelled whoever is chosen.
it('shows the prices and the availability of the dates for each person', async () => {
  await openPage({ Member: { mia: booked('early'), ben: booked('late') } });
  await enter('select', 'Mia Hartley');
  await tap('Next');
  // The row of Next shows 20.00, but the total is 8.00: Next is the one date of its day, so the
  // day is complete and the member's fee per day applies.
  expect(totalOfDates()).toBe('£8.00');
  expect(dateRows()).toEqual([
    expect.stringContaining('£20.00 Session already booked'),
    expect.stringContaining('£20.00 Session full'),
    `Sat ${dateText(addDays(today(), 14), 'DD-MMM-YYYY')} Next · 09:00 - 10:00 £20.00 1 available`,
    expect.stringContaining('£20.00 *Cancelled'),
  ]);

  // Choosing someone else drops the ticks, since prices and availability belong to the person they
  // were worked out for.
  await enter('select', 'Leo Hartley');
  expect(totalOfDates()).toBe('£0.00');
  expect(dateRows()[0]).toContain('£23.00 Session full');
  expect(tickedDates()).toEqual([]);
});

// Without a person, a free date asks for a member, yet the cancelled one gives its own message,
// because no choice of person could make it available.
it.each([
  { person: '', date: 'Next', message: 'Please select a member' },
  { person: 'Mia Hartley', date: 'Early', message: 'Session already booked.' },
  { person: 'Mia Hartley', date: 'Late', message: 'Session is already full' },
  { person: '', date: 'Off', message: 'Session already cancelled.' },
])(
  'shows "$message" after a tap on $date for "$person", and selects nothing',
  async ({ person, date, message }) => {
    await openPage({ Member: { mia: booked('early'), ben: booked('late') } });
    if (person) await enter('select', person);
    await tap(date);
    expect(toasts()).toEqual([message]);
    expect(tickedDates()).toEqual([]);
    expect(totalOfDates()).toBe('£0.00');
  },
);

// The questions come in a fixed order: person, then date, then the minimum number. All three cases
// run with a minimum of 2, so the second one also shows that an empty choice isn't reported as too
// few dates.
it.each([
  { when: 'no person is chosen', person: '', dates: [], message: 'Please select a member' },
  {
    when: 'no date is chosen',
    person: 'Mia Hartley',
    dates: [],
    message: 'Please select a session',
  },
  {
    when: 'too few dates are chosen',
    person: 'Mia Hartley',
    dates: ['Next'],
    message: 'Please select at least 2 days/sessions.',
  },
])('asks for the missing choice when $when', async ({ person, dates, message }) => {
  await openPage({ MinSesToBook: '2' });
  if (person) await enter('select', person);
  await tap(...dates, 'Pay Now');
  expect([toasts(), family.opened]).toEqual([[message], []]);
});

describe('"Pay Later"', () => {
  // Early and Late share a day, so the member's 8.00 covers both. Someone new owes 8.00, and so
  // does someone who had left: their old 3.00 is dropped. An open debt of 10.00 grows to 18.00 and
  // keeps the 2.00 already paid. A settled place starts a new debt of 8.00, with the paid amount
  // back at 0.00.
  it.each([
    { when: 'is new', before: undefined, after: { AmountDue: '8.00', AmountPaid: '0.00' } },
    {
      when: 'has left the session before',
      before: { IsActive: false, AmountPayStatus: 'Due', AmountDue: '3.00' },
      after: { AmountDue: '8.00', AmountPaid: '0.00', IsActive: true },
    },
    {
      when: 'already owes 10.00',
      before: { IsActive: true, AmountPayStatus: 'Due', AmountDue: '10.00', AmountPaid: '2.00' },
      after: { AmountDue: '18.00', AmountPaid: '2.00' },
    },
    {
      when: 'has paid for other dates',
      before: { IsActive: true, AmountPayStatus: 'Paid', AmountDue: '0', AmountPaid: '5.00' },
      after: { AmountDue: '8.00', AmountPaid: '0.00' },
    },
  ])('books both dates of a day for someone who $when', async ({ before, after }) => {
    await openPage();
    // The place has changed since the page was opened.
    for (const copy of copies('mia')) family.database.records.write(copy, before ?? null);
    await enter('select', 'Mia Hartley');
    await tap('Late', 'Early', 'Pay Later');

    // The fee of the day is split evenly over its dates, 8.00 / 2 = 4.00 each, while the totals of
    // the place carry the whole new debt.
    const amounts = { AmountToShow: after.AmountDue, TotalFeesAmount: after.AmountDue };
    const date = { AmountDue: '4.00', AmountPayStatus: 'Due', IsPaid: 'false', IsActive: true };
    const SessionDate = dateText(addDays(today(), 7), 'DD-MMM-YYYY');
    for (const copy of copies('mia')) {
      expect(family.read(copy)).toMatchObject({
        ...after,
        ...amounts,
        AmountPayStatus: 'Due',
        WeeklySession: {
          early: { ...date, SessionName: 'Early', SessionDate },
          late: { ...date, SessionName: 'Late', SessionDate },
        },
      });
    }
    // Sorted, so the test doesn't depend on which of the two messages comes first.
    expect(toasts().toSorted()).toEqual(['Enrolled successfully.', 'Mail sent successfully.']);
    expect(family.opened).toEqual([['reset']]);
    expect(parseFormsTo(sent, mails)).toMatchObject([
      {
        Subject: 'Weekly Session Enrolment: Ana Ruiz',
        Message: 'Welcome',
        MemberName: 'Mia Hartley',
      },
    ]);
    expect(log()).toMatchObject([
      { Subject: 'Session Enrolment', CCCoachEmail: 'ana@qrn.example' },
    ]);
  });

  // The failure is set for the coach's copy alone, but the session's copy must stay empty too: a
  // booking is stored in full or not at all. No email, log entry or navigation may follow, and the
  // total of 8.00 shows that the tick is still there for another try.
  it('shows no success after a refused write, and keeps the choice', async () => {
    allowLoggedError('A write failed');
    family.database.failingWrites = ['Coach'];
    await openPage();
    await enter('select', 'Mia Hartley');
    await tap('Next', 'Pay Later');
    expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
    expect([family.opened, sent, log(), totalOfDates()]).toEqual([[], [], [], '£8.00']);
    expect(family.read(copies('mia')[0]!)).toBeNull();
  });

  // The booking is stored before the email and doesn't depend on it. A failed email costs its own
  // success message and the log entry, but the page still closes as after any booking.
  it('books the date even if the email cannot be sent', async () => {
    allowLoggedError("Couldn't send the enrolment email");
    sent = mockRequests({ [mails]: new Response('', { status: 500 }) });
    await openPage();
    await enter('select', 'Mia Hartley');
    await tap('Next', 'Pay Later');
    expect([toasts(), family.opened, log()]).toEqual([['Enrolled successfully.'], [['reset']], []]);
  });
});

// Removing a paid date makes it inactive but keeps its payment. Booking it again has to use that
// payment instead of charging a second time.
describe('a date that was paid for and then removed', () => {
  const payment = {
    AmountPayStatus: 'Paid',
    AmountPaid: '8.00',
    AmountDue: '0',
    IsPaid: 'true',
    TransactionNo: 'card',
  };
  const givenUp = (before: object) => ({
    ...before,
    WeeklySession: { next: { IsActive: false, ...payment } },
  });

  // In the first case the inactive place comes back as paid, and its old 3.00 is dropped as for
  // anyone who had left. In the second the place is active, so the 5.00 owed for another date must
  // survive and the status stays "Due", although the date itself is paid.
  it.each([
    {
      who: 'has no other dates',
      button: 'Pay Later',
      before: { IsActive: false, AmountPayStatus: 'Due', AmountDue: '3.00', AmountPaid: '8.00' },
      after: { IsActive: true, AmountPayStatus: 'Paid', AmountDue: '0.00', AmountPaid: '8.00' },
    },
    {
      who: 'owes for another date',
      button: 'Pay Now',
      before: { IsActive: true, AmountPayStatus: 'Due', AmountDue: '5.00' },
      after: { IsActive: true, AmountPayStatus: 'Due', AmountDue: '5.00' },
    },
  ])('stays paid for someone who $who, with "$button"', async ({ button, before, after }) => {
    await openPage({ Member: { mia: givenUp(before) } });
    // Writes the copies of the coach and the member as well; the session's copy was already stored
    // by openPage.
    for (const copy of copies('mia')) family.database.records.write(copy, givenUp(before));
    await enter('select', 'Mia Hartley');
    await tap('Next');
    expect([totalOfDates(), dateRows()[2]]).toEqual([
      '£0.00',
      expect.stringContaining('Already paid'),
    ]);
    // With a total of 0.00 there is nothing to pay, so "Pay Now" books at once, just like "Pay
    // Later", and doesn't open the payment page.
    await tap(button);
    const date = { ...payment, IsActive: true, SessionName: 'Next' };
    for (const copy of copies('mia')) {
      expect(family.read(copy)).toMatchObject({ ...after, WeeklySession: { next: date } });
    }
    expect(toasts()).toContain("Booked. You've already paid.");
    expect(family.opened).toEqual([['reset']]);
  });

  // A mixed choice is split: Next is booked straight away on its old payment, and Early alone goes
  // on to the payment page. The exact comparison of the dates proves that Early hasn't been stored
  // yet.
  it('leaves only the other dates to pay', async () => {
    await openPage({ Member: { mia: givenUp({ IsActive: true }) } });
    await enter('select', 'Mia Hartley');
    await tap('Next', 'Early', 'Pay Now');
    expect(toasts()).toEqual(["Booked, as you've already paid: Next"]);
    // The other date is booked when it is paid.
    expect(family.read(`${copies('mia')[0]!}/WeeklySession`)).toEqual({
      next: expect.objectContaining({ ...payment, IsActive: true }),
    });
    expect(family.opened).toMatchObject([['payment', { sessionDetails: [{ Key: 'early' }] }]]);
  });
});

// The page may still show old data when a button is tapped, so the booking has to check the
// current session again. A key with slashes in the changes is a path below the session's record.
it.each([
  {
    when: 'has taken the last place',
    changes: { 'Member/ben': booked('next') },
    message: 'Session is already full',
  },
  {
    when: 'has booked it for the same child',
    changes: { 'Member/mia': booked('next') },
    message: 'Session already booked.',
  },
  {
    when: 'has cancelled it',
    changes: { 'Sessions/next/IsPresent': false },
    message: 'Session already cancelled.',
  },
  {
    when: 'has withdrawn the session',
    changes: { IsActive: false },
    message: 'This session is no longer available',
  },
])('books nothing if someone $when since the page was opened', async ({ changes, message }) => {
  await openPage();
  await enter('select', 'Mia Hartley');
  await tap('Next');
  family.database.records.merge(path, changes);
  // Taken after the other person's change, so the comparison at the end covers what the two taps
  // do and nothing else.
  const before = family.read('');
  await tap('Pay Later', 'Pay Now');
  // Looks at the first message, because the second tap can add one of its own.
  expect(toasts()[0]).toBe(message);
  expect([family.opened, sent]).toEqual([[], []]);
  expect(family.read('')).toEqual(before);
});

// Nobody is charged an amount they haven't seen. The first tap finds 9.50 instead of 8.00, so it
// updates the total and stores nothing; the next tap then goes ahead with 9.50.
it('shows the new total before it books a date whose price has changed', async () => {
  await openPage();
  await enter('select', 'Mia Hartley');
  await tap('Next');
  family.database.records.merge(path, { FeesPerDayForMember: '9.50' });
  await tap('Pay Later');
  expect(toasts()).toEqual(['The price has changed. Please check the new total.']);
  expect([totalOfDates(), family.read(copies('mia')[0]!)]).toEqual(['£9.50', null]);
  await tap('Pay Now');
  expect(family.opened).toMatchObject([['payment', { sessionDetails: [{ Fee: '9.50' }] }]]);
});

// Leo pays the 9.00 per day for non-members. Early and Late complete one day and cost 4.50 each,
// Next has a day to itself and costs 9.00, which makes 18.00. Opening the payment page stores no
// place, so an abandoned payment leaves nothing behind.
it('passes the dates with their prices to the payment page without booking them', async () => {
  await openPage();
  await enter('select', 'Leo Hartley');
  await tap('Early', 'Late', 'Next', 'Pay Now');
  const row = {
    SessionKey: 'cardio',
    MemberKey: 'leo',
    UserName: 'Leo Hartley',
    PaymentOption: 102,
  };
  expect(family.opened).toMatchObject([
    [
      'payment',
      {
        sessionType: 'weekly',
        SelectedSession: {
          sessionkey: 'cardio',
          key: 'leo',
          AmountToShow: '18.00',
          SessionFee: '9.00',
          MemberData: { Key: 'leo' },
        },
        sessionDetails: [
          { ...row, Key: 'early', Fee: '4.50' },
          { ...row, Key: 'late', Fee: '4.50' },
          { ...row, Key: 'next', Fee: '9.00' },
        ],
        SessionDetailsForMailPurpose: [
          { WeeklyKey: 'early' },
          { WeeklyKey: 'late' },
          { WeeklyKey: 'next' },
        ],
      },
    ],
  ]);
  expect(family.read(copies('leo')[0]!)).toBeNull();

  // The ticks are still there, so this tap on Late removes it. Early no longer completes its day
  // and costs its own 23.00, not half of the fee per day; with 9.00 for Next the debt is 32.00.
  await tap('Late', 'Pay Later');
  const [inSession, , own] = copies('leo').map((copy) => family.read<object>(copy));
  expect(inSession).toMatchObject({ AmountDue: '32.00', Session: { early: {}, next: {} } });
  // The member's own copy mustn't repeat the member's data, which the payment page does receive.
  expect(Object.keys(own!)).not.toContain('MemberData');
  expect(own).toHaveProperty('WeeklySession.early.AmountDue', '23.00');
  expect(own).not.toHaveProperty('WeeklySession.late');
});

// With nothing to charge, "Pay Now" sends the booking as a request instead of opening the payment
// page. An error in the answer counts as a failure even though its status is 200: the message is
// shown and the page stays open.
it('books free dates through the platform, and allows another choice after an error', async () => {
  const message = 'Please ask at the desk';
  sent = mockRequests({ [bookings]: { status: 200, type: 'ERROR', message } });
  const free = { FeesPerDayForMember: '0', FeesPerDayForNonMember: '0', IsPaid: true };
  await openPage(free);
  expect(foot()).not.toContain('Pay Later');
  await enter('select', 'Mia Hartley');
  await tap('Next', 'Pay Now');
  expect([toasts(), family.opened]).toEqual([[message], []]);

  sent = mockRequests({ [bookings]: { status: 200, type: 'SUCCESS' } });
  // Next is still ticked after the error, so tapping it again takes it out. That leaves Early and
  // Late, and the index [1] in the form is Late.
  await tap('Next', 'Early', 'Late', 'Pay Now');
  const [form] = parseFormsTo(sent, bookings);
  expect(form).toMatchObject({
    amount: '0',
    description: 'WeeklySession:Mia Hartley-Early,Late',
    setupKey: 'setupkey',
    memberKey: 'mia',
    'WeeklySessions[sessionkey]': 'cardio',
    'WeeklySessions[Sessions][1][Key]': 'late',
    'EmailObj[TOTAL_AMOUNT]': '0.00',
    'EmailObj[PAYMENT_METHOD]': 'Online',
  });
  // The receipt needs a line for each date, not one for the session. The two lines differ in their
  // time, 09:00 and 11:00.
  const receiptLines = Object.entries(form!).filter(([name]) =>
    /^EmailObj.*SessionName/.test(name),
  );
  expect(receiptLines.map(([, line]) => line)).toEqual([
    'Mia Hartley: Cardio - Sat - 09:00 - Ana Ruiz - Park Lane',
    'Mia Hartley: Cardio - Sat - 11:00 - Ana Ruiz - Park Lane',
  ]);
  expect(toasts()).toEqual(['Payment is successful']);
  expect(family.opened).toEqual([['reset']]);
});

// Leo's booked date is what marks him as approved; Mia has none and gets the club's text with
// "Send Mail". Until a person is chosen, the need for approval doesn't hide "Pay Now". In the last
// case the total is directly followed by "Pay Now", which proves that "Pay Later" isn't between
// them.
it.each([
  {
    when: 'no person is chosen',
    person: '',
    changes: { isApproveFirstBook: true },
    shows: 'Pay Now',
  },
  {
    when: 'the club has to approve the person first',
    person: 'Mia Hartley',
    changes: { isApproveFirstBook: true },
    shows: 'Call us Send Mail',
  },
  {
    when: 'the club has approved the person',
    person: 'Leo Hartley',
    changes: { isApproveFirstBook: true },
    shows: 'Pay Now',
  },
  {
    when: 'booking opens later',
    person: '',
    changes: { AdvSessionsBooking: '0', StartDate: addDays(today(), 9) },
    shows: 'Bookings are not open yet Send Mail',
  },
  {
    when: 'the session has to be paid at once',
    person: '',
    changes: { IsAllowPaylater: false },
    shows: '£0.00 Pay Now',
  },
])('offers "$shows" when $when', async ({ person, changes, shows }) => {
  await openPage({ Member: { leo: booked('early') }, approvetext: 'Call us', ...changes });
  if (person) await enter('select', person);
  expect(foot()).toContain(shows);
});

// Here the email is the whole request, so unlike after a booking a failure keeps the page open and
// asks for another try. The log entry is written only once the email has gone out.
it('asks the club for a place, and stays open until the email is sent', async () => {
  allowLoggedError("Couldn't send the enrolment email");
  sent = mockRequests({ [mails]: new Response('', { status: 500 }) });
  await openPage({ isApproveFirstBook: true });
  await enter('select', 'Mia Hartley');
  await tap('Send Mail');
  expect(toasts()).toEqual(["We couldn't send the email. Please try again."]);
  expect([family.opened, log()]).toEqual([[], []]);

  sent = mockRequests({ [mails]: 'Success' });
  await tap('Send Mail');
  expect(parseFormsTo(sent, mails)).toMatchObject([
    {
      Subject: 'Member wants to enrol in a new session',
      Message: 'Member wants to enrol in the Cardio session',
    },
  ]);
  expect(log()).toMatchObject([{ Subject: 'Session Enrolment', Message: 'Welcome' }]);
  expect([toasts(), family.opened]).toEqual([['Mail sent successfully.'], [['reset']]]);
});

// The failing reads are set before the page opens, so the family never arrives. Both buttons must
// then be disabled, as places and prices can't be worked out for anyone.
it('shows an error and offers no booking when the family cannot be read', async () => {
  allowLoggedError('A read failed');
  family.database.failingReads = ['Member'];
  await openPage();
  expect(textOf(page.nativeElement as HTMLElement)).toContain("We can't reach the club");
  const buttons = findAll<HTMLButtonElement>('.footer button');
  expect(buttons.map(({ disabled }) => disabled)).toEqual([true, true]);
});

it('closes its database reads, and opens without a session', async () => {
  await openPage();
  // Makes sure that reads were open at all; otherwise the empty list after the page is destroyed
  // would prove nothing.
  expect(family.database.openReads).not.toEqual([]);
  page.componentRef.setInput('SessionDetails', undefined);
  await waitUntilStable(page);
  expect(textOf(page.nativeElement as HTMLElement)).toContain('No session chosen');
  page.destroy();
  expect(family.database.openReads).toEqual([]);
});

// Early and Late are 7 days away, so after 8 days both are gone from the list, while Next (14) and
// Off (21) remain. Early was ticked, but it may no longer count: the total falls to 0.00 and "Pay
// Now" asks for a session.
it('books no date that has passed while the page was open', async () => {
  await openPage();
  await enter('select', 'Mia Hartley');
  await tap('Early');
  await comeBackAfter(8);
  expect([totalOfDates(), dateRows()]).toEqual([
    '£0.00',
    [expect.stringContaining('Next'), expect.stringContaining('Off')],
  ]);
  await tap('Pay Now');
  expect([toasts(), family.opened]).toEqual([['Please select a session'], []]);
});
