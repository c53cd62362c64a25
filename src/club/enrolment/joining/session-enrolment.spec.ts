/*
 * Books places through the enrolment service against an in-memory database and mocked endpoints,
 * then compares the stored copies, the sent requests, the toasts and the number of navigation
 * resets. The session fixtures build on each other: course feeds term, and term feeds the
 * installment and monthly sessions. Before a test runs, the offer is written, Sam is signed in,
 * and the request list and reset counter start afresh. Refused bookings are checked by comparing
 * the root of the database before and after, so a stray write at any path shows up.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError, waitForLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import {
  emailEndpoint,
  mockRequests,
  parseFormsTo,
  type SentRequest,
} from '../../../testing/mock-requests.ts';
import { toasts } from '../../../testing/screen.ts';
import { samsRecord, signInSam } from '../../../testing/sign-in.ts';
import { noContacts } from '../../mail/club-contacts.ts';
import type { Person } from '../../member/person-record.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { emptyMonthlySelection, selectionForPerson, withDayToggled } from './monthly-selection.ts';
import { type EnrolmentContacts, SessionEnrolment } from './session-enrolment.ts';
import { sessionParticipants } from './session-participant.ts';

/**
 * These fields are expected in the copy under Member for all three kinds of payment, through
 * courseInCopy. A field added here is therefore expected there too.
 */
const course = {
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  CoachName: 'Ben Okoro',
  ActivityKey: 'tennis',
  ActivityCategoryKey: 'juniors',
  ActivitySubCategoryKey: 'red',
  FinancialYearKey: 'year',
  SessionName: 'Junior Tennis, Red',
  SessionType: 'Group',
  StartDate: '2025-01-07',
  EndDate: '2025-05-30',
  StartTime: '17:05',
  Duration: '60',
  IsExistActivityCategory: true,
  IsExistActivitySubCategory: true,
};
/**
 * The two fees differ, so a test shows which one was picked: Mia is expected to owe 60, the
 * member's fee. GroupSize is text here but a number in the stored copy.
 */
const term: ListedSession = {
  ...course,
  Key: 'session',
  ClubName: 'Riverside',
  TermKey: 'spring',
  Days: 'Tue,Thu',
  Comments: 'Water bottle\nCourt shoes',
  GroupSize: '12',
  IsActive: true,
  IsTerm: true,
  PaymentOption: 100,
  PayByDate: '2025-01-19',
  SessionFee: 60,
  SessionFeeForNonMember: 75,
};
/**
 * PaymentOption is text here and a number in term. Both forms must be recognised, and the copy
 * under Member keeps the form that the session had.
 */
const installments: ListedSession = {
  ...term,
  PaymentOption: '104',
  NoOfWeeks: 10,
  FullInstallmentAmountForMember: '40',
  FullInstallmentAmountForNonMember: '50',
  Installment: {
    part1: { InstallmentAmountForMember: 20, InstallmentAmountForNonMember: 25, IsActive: true },
  },
};
/**
 * PayByDate is a day of the month here, not a full date: 5 becomes '2025-03-5' for March. IsTerm
 * is still true from term, yet the stored copy is expected to have IsTerm false.
 */
const monthly: ListedSession = {
  ...term,
  PaymentOption: 101,
  PayByDate: 5,
  IsAllMembertoEditAmendsFees: true,
  AmountForOneDayPerWeekForMember: 32,
  Stripe_OneDayMemberPlanId: 'plan',
  Stripe_ProductId: 'product',
};

const sam: Person = samsRecord;
/**
 * Source is taken out so that Mia's record lacks it. The empty Source expected in her copies then
 * has to come from sessionParticipants.
 */
const { Source: _, ...child } = { ...sam, FirstName: 'Mia', ParentKey: 'sam', IsChild: true };
/**
 * Mia's club differs from the session's club, riverside. Her own copy must be stored under
 * parklane, so a mix-up of the two keys would fail the tests.
 */
const mia: Person = { ...child, ClubKey: 'parklane' };
/**
 * Index 0 is Sam and index 1 is Mia, because sessionParticipants puts the signed-in member first.
 * A change with the value undefined removes a field, since it is spread over the record.
 */
const family = (changes: { sam?: Partial<Person>; mia?: Partial<Person> } = {}) =>
  sessionParticipants([
    { key: 'sam', record: { ...sam, ...changes.sam } },
    { key: 'mia', record: { ...mia, ...changes.mia } },
  ]) as [
    ReturnType<typeof sessionParticipants>[number],
    ReturnType<typeof sessionParticipants>[number],
  ];

/**
 * IsEnable is left out because the stored places must not contain it. SignedUpType 1 and the empty
 * source are defaults from sessionParticipants, while IsVerified and OtherComments are added by
 * the booking.
 */
const { IsEnable: __, ...miaInCopies } = {
  ...mia,
  Source: '',
  EmergencyContactName: '',
  EmergencyNumber: '',
  IsVerified: false,
  OtherComments: '',
  SignedUpType: 1,
};
/**
 * The booking turns the newline in Comments into an HTML line break and the text '12' into the
 * number 12.
 */
const courseInCopy = { ...course, Comments: 'Water bottle<br>Court shoes', GroupSize: 12 };

/**
 * Each value serves twice: as the key under which a mocked reply is registered, and as the
 * endpoint that sent requests are compared with.
 */
const requests = {
  mail: emailEndpoint('SessionEnrollMentMail/'),
  key: 'POST /graphql',
  term: 'POST /group-sessions/session/updatetermenrolstatus',
  monthly: 'POST /group-sessions/session/update_monthlyses_enrolstatus',
};
/**
 * Both setups have the same type, and the first one isn't allowed. A notification with the text
 * 'Enrolled' proves that the lookup passes over the first and finds the second.
 */
const contacts: EnrolmentContacts = {
  coach: { CoachKey: 'ben', FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' },
  venue: { ClubName: 'Riverside', ClubShortName: 'RIV' },
  parentClub: { ParentClubName: 'QRN', ParentClubAdminEmailID: 'office@qrn.example' },
  emails: { MemberSessionEnrollment: 'enrol@qrn.example' },
  notificationSetups: [
    { Type: 'SessionEnrollment', IsAllowNotification: false, NotificationText: 'Off' },
    { Type: 'SessionEnrollment', IsAllowNotification: true, NotificationText: 'Enrolled' },
  ],
};

let database: MemoryDatabase;
/**
 * Filled by the mock while a test runs. A test that calls mockRequests again also assigns this
 * again, so that it reads the list belonging to the new mock.
 */
let sent: readonly SentRequest[];
let resets: number;

/**
 * The path consists of the keys in course: parent club, club, coach and session type, and then the
 * session's own key. If one of them changes, this must change too.
 */
const offer = 'Session/pc/riverside/ben/Group/session';
/**
 * What the availability check reads, as opposed to the session passed to enrol. The service
 * compares it with today(), so the far EndDate keeps the offer open on whatever day the tests run.
 */
const offered = {
  IsActive: true,
  StartDate: '2025-01-07',
  EndDate: '9999-12-31',
  GroupSize: 12,
};
/**
 * The order matters. The first two copies hold the person's fields and are read by places(), while
 * the third holds the session's fields and is read by its index.
 */
const copies = [
  `${offer}/Member/mia`,
  'Coach/Type2/pc/ben/Session/session/Member/mia',
  'Member/pc/parklane/mia/Session/session',
];
const read = (path: string) => database.records.read(path);
/**
 * Returns the values without their keys, for records whose keys are generated when they are
 * stored. A path with nothing stored gives an empty list.
 */
const childrenOf = (path: string) =>
  Object.values(database.records.read<Record<string, object>>(path) ?? {});
const places = () => copies.slice(0, 2).map(read);
const endpoints = (endpoint: string) => sent.filter((request) => request.endpoint === endpoint);

/**
 * Enrols Mia with the full contacts unless told otherwise, and undefined as the person also means
 * Mia. The monthly selection is passed for the other payment kinds too, where the expected records
 * show no trace of it.
 */
const enrol = (session: ListedSession, person = family()[1], recipients = contacts) => {
  // The fixed day makes March the first month that can be chosen, independent of the clock. With
  // the session ending on 2025-05-30, the monthly place covers March, April and May.
  const inMarch = selectionForPerson(session, person, emptyMonthlySelection(session), '2025-03-14');
  const selection = withDayToggled(session, person, inMarch, 'Thu');
  return TestBed.inject(SessionEnrolment).enrol(
    { session, person, monthly: selection },
    recipients,
  );
};

beforeEach(async () => {
  database = new MemoryDatabase();
  database.records.write(offer, offered);
  await database.signIn();
  sent = mockRequests({
    [requests.mail]: 'Success',
    [requests.key]: {
      data: {
        authenticateUser: {
          AuthObj: [{ AuthKey: 'keys/group-session', AuthValue: 'secret', __typename: 'Auth' }],
        },
      },
    },
    [requests.term]: {},
    [requests.monthly]: {},
  });
  resets = 0;
  // Has to come before the first inject, because Angular doesn't allow the testing module to be
  // configured once it has been instantiated.
  TestBed.configureTestingModule({
    providers: [
      SessionEnrolment,
      { provide: DATABASE, useValue: database },
      { provide: Navigation, useValue: { reset: async () => void resets++ } },
    ],
  });
  const settings = TestBed.inject(SharedServices);
  settings.setEmailUrl('/email/');
  settings.setGroupSessionsURL('/group-sessions');
  // The describe block for the group-sessions service empties this key again, which makes the app
  // request one.
  settings.setApikey('group-session', 'held');
  await signInSam({ Name: 'Sam  Hartley' });
});

it('books a place in a term', async () => {
  await enrol(term);
  // The amount due is the number 60, but the amount paid is the text '0'. Monthly places and
  // installments use text with two decimals instead, so the three formats mustn't be unified
  // without changing the stored data.
  const paymentFields = {
    AmountDue: 60,
    AmountPaid: '0',
    AmountPayStatus: 'Due',
    TotalFeesAmount: 60,
  };
  // A term place has no Key, unlike the installment and monthly places. As toEqual rejects extra
  // fields, adding one would fail here.
  const place = {
    ...miaInCopies,
    ...paymentFields,
    PayByDate: '2025-01-19',
    PaidBy: '',
    Password: '',
  };
  expect(places()).toEqual([place, place]);
  // OtherComments is empty for a term, whereas the other two payment kinds repeat the session's
  // comments in it.
  expect(read('Member/pc/parklane/mia/Session/session')).toEqual({
    ...courseInCopy,
    ...paymentFields,
    TermKey: 'spring',
    Days: 'Tue,Thu',
    OtherComments: '',
    IsActive: true,
    IsTerm: true,
    PaymentOption: 100,
    PayByDate: '2025-01-19',
    SessionFee: 60,
    IsVerified: false,
    PaidBy: '',
    IsAllMembertoEditAmendsFees: false,
    AllowChildCare: false,
  });
  // The toast is the text of the allowed notification setup. The service has no success message of
  // its own for a term or a monthly place.
  expect([toasts(), resets]).toEqual([['Enrolled'], 1]);
});

// Only SignedUpType varies. Undefined falls back to 1 and gets the member's amount, 20 stored as
// '20.00', while types 2 and 3 get the other amount, 25 stored as '25.00'.
it.each([
  { who: 'a member', SignedUpType: undefined, part: '20.00', whole: '40' },
  { who: 'a school member', SignedUpType: 2, part: '25.00', whole: '50' },
  { who: 'a camp member', SignedUpType: 3, part: '25.00', whole: '50' },
])('books a place for $who with installments of $part', async ({ SignedUpType, part, whole }) => {
  await enrol(installments, family({ mia: { SignedUpType } })[1]);
  // The full amount is copied as the session has it, '40' or '50', while a part is formatted with
  // two decimals. The key part1 is kept from the session.
  const amounts = {
    FullInstallmentAmount: whole,
    Installment: {
      part1: {
        AmountDue: part,
        TotalFeesAmount: part,
        AmountPaid: '0.00',
        AmountPayStatus: 'Due',
        IsAvailable: true,
        IsActive: true,
        TransactionNo: '',
        TransactionDate: '',
        PaidBy: '',
        IsVerified: false,
      },
    },
  };
  const place = { ...miaInCopies, SignedUpType: SignedUpType ?? 1, Key: 'mia', ...amounts };
  expect(places()).toEqual([place, place]);
  expect(read('Member/pc/parklane/mia/Session/session')).toEqual({
    ...courseInCopy,
    ...amounts,
    TermKey: 'spring',
    Days: 'Tue,Thu',
    OtherComments: courseInCopy.Comments,
    IsActive: true,
    IsTerm: true,
    PaymentOption: '104',
    NoOfWeeks: 10,
  });
  // Sessions with installments get a toast from the service itself, in addition to the text of the
  // notification.
  expect(toasts()).toEqual(['Added to the session successfully', 'Enrolled']);
  expect(resets).toBe(1);
});

it('books a monthly place from the chosen month', async () => {
  await enrol(monthly);
  // One day per week costs 32, so a month with only Thursday costs '32.00'. The day in PayByDate
  // isn't padded, and IsPaid is text rather than a boolean.
  const month = (Month: string, PayByDate: string) => ({
    IsActive: true,
    Month,
    Days: 'Thu',
    AmountDue: '32.00',
    TotalFeesAmount: '32.00',
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    IsPaid: 'false',
    TransactionNo: '',
    TransactionDate: '',
    PayByDate,
  });
  // January and February are missing although the session began in January, because the selection
  // was made on 14 March. UpdatedDate comes from the clock, so only its type is checked.
  const inAllCopies = {
    Days: 'Thu',
    AmountDue: '32.00',
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
    IsActive: true,
    IsSubScribed: 0,
    IsCancelled: false,
    UpdatedDate: expect.any(Number) as number,
    MonthlySession: {
      'Mar-2025': month('Mar', '2025-03-5'),
      'Apr-2025': month('Apr', '2025-04-5'),
      'May-2025': month('May', '2025-05-5'),
    },
  };
  const place = { ...miaInCopies, Key: 'mia', ...inAllCopies };
  expect(places()).toEqual([place, place]);
  // The plan is the one for a member with one day per week, stored under the shorter name
  // Stripe_PlanId. The right to edit fees also changes its name on the way, to
  // IsAllMembertoEditFees.
  expect(read('Member/pc/parklane/mia/Session/session')).toEqual({
    ...courseInCopy,
    ...inAllCopies,
    OtherComments: courseInCopy.Comments,
    IsTerm: false,
    PaymentOption: 101,
    PayByDate: 5,
    IsAllMembertoEditFees: true,
    Stripe_ProductId: 'product',
    Stripe_PlanId: 'plan',
  });
  expect([toasts(), resets]).toEqual([['Enrolled'], 1]);

  // The service doesn't wait for this request before enrol resolves, so the test has to.
  await vi.waitFor(() => expect(endpoints(requests.monthly)).toHaveLength(1));
  // The start and end are cut to the first day of their month: 2025-01-07 becomes 2025-01-01, and
  // 2025-05-30 becomes 2025-05-01. updated_by is Sam, who is signed in, although Mia is the one
  // enrolled.
  expect(sent.at(-1)?.body).toEqual({
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    CoachKey: 'ben',
    session_id: 'session',
    enrol_users: [
      {
        member_id: 'mia',
        // The session's months, not the member's.
        enrol_start_month: '2025-01-01',
        enrol_end_month: '2025-05-01',
        enrolled_days: 'Thu',
        month_amount: '32.00',
        subscription_status: 0,
        enrolled_date: expect.stringMatching(/T.*\.\d{3}Z$/) as string,
        planid: 'plan',
        is_active: true,
      },
    ],
    ActionType: 1,
    AppType: 0,
    DeviceType: 2,
    type: ['2'],
    invoke_call: 3,
    updated_by: 'sam',
  });
});

it('notifies the member on the phone and in the inbox, and the club by email', async () => {
  await enrol(term);
  // Mia gets the place, but the notification is stored for Sam, because it goes to the signed-in
  // member.
  expect(childrenOf('Notification/Member/pc/riverside/sam/Session/Notification')).toMatchObject([
    { Message: 'Enrolled', Purpose: 'SessionEnrollment', SendTo: 'sam', Status: 'Unread' },
  ]);
  expect(parseFormsTo(sent, requests.mail)[0]).toMatchObject({
    ToEmail: 'enrol@qrn.example',
    CCEmail: 'ben@qrn.example',
    CCEmail2: 'office@qrn.example',
    Subject: 'Session Enrolment: Ben Okoro',
    Message: '',
    MemberName: 'Mia Hartley',
    ClubShortName: 'RIV',
  });
  const [logged] = childrenOf('EmailNotification/SessionQuery/pc');
  expect(logged).toMatchObject({
    Subject: 'Session Enrolment',
    Type: 'Session Enrolment',
    CCCoachEmail: 'ben@qrn.example',
    CCEmail: 'office@qrn.example',
    SessionKey: 'session',
  });
  // Needs its own check, because toMatchObject ignores extra fields.
  expect(logged).not.toHaveProperty('Message');
});

it('only sends the email if the club has switched the notification off', async () => {
  // Spread last, so that noContacts replaces the notification setups of contacts. Without an
  // allowed setup nothing is stored under Notification, but the email doesn't depend on it.
  await enrol(term, undefined, { ...contacts, ...noContacts });
  expect(read('Notification')).toBeNull();
  expect(childrenOf('EmailNotification/SessionQuery/pc')).toHaveLength(1);
  expect(resets).toBe(1);
});

describe('the group-sessions service', () => {
  // Runs after the outer beforeEach, which has set a key.
  beforeEach(() => TestBed.inject(SharedServices).setApikey('group-session', ''));

  it('gets a place in a term, after the app has requested an API key', async () => {
    await enrol(term);
    await vi.waitFor(() => expect(sent.at(-1)?.endpoint).toBe(requests.term));
    expect(sent.at(-1)?.body).toEqual({
      parentclub_key: 'pc',
      session_club_key: 'riverside',
      coach_key: 'ben',
      session_id: 'session',
      enrol_users: [{ member_id: 'mia', amount_due: 60, total_amount: 60, is_active: true }],
      action_type: 1,
      type: ['1'],
      invoke_call: 3,
    });
    expect(TestBed.inject(SharedServices).getApiKey('group-session')).toBe('secret');

    // Sam is enrolled this time, since Mia now has an active place and would be refused. The key
    // from the first enrolment is reused, so the number of key requests stays at one.
    await enrol(term, family()[0]);
    await vi.waitFor(() => expect(endpoints(requests.term)).toHaveLength(2));
    expect(endpoints(requests.key)).toHaveLength(1);
  });

  it('does not get a session without a payment option, although it is a term', async () => {
    const { PaymentOption: _, ...withoutOption } = term;
    await enrol(withoutOption);
    // The session is stored as a term with option 100. The service decides by the session it was
    // given, where the option is missing, so neither a key nor an update is requested.
    expect(read('Member/pc/parklane/mia/Session/session/PaymentOption')).toBe(100);
    expect(toasts()).toEqual(['Added to the session successfully', 'Enrolled']);
    expect(sent.map(({ endpoint }) => endpoint)).toEqual([requests.mail]);
  });

  it('does not block the enrolment if it returns no key', async () => {
    sent = mockRequests({ [requests.mail]: 'Success', [requests.key]: new Error('No answer') });
    await enrol(term);
    expect(resets).toBe(1);
    // The request fails in the background after enrol has resolved. Waiting for the logged error
    // ensures that the next check doesn't pass merely because it runs too early.
    await waitForLoggedError("Couldn't update the group-sessions service");
    expect(endpoints(requests.term)).toEqual([]);
  });
});

const [member] = family();
/**
 * Without this fee, a person whose IsEnable is false has no price at all. Falling back to the
 * member's fee would be wrong.
 */
const { SessionFeeForNonMember: ___, ...onlyForMembers } = term;

// Each row leaves placeRecords without a value it needs, and it returns no records. Source is
// removed from Sam rather than Mia, because a child's missing Source is replaced by an empty one
// and wouldn't be refused.
it.each([
  {
    when: 'the session has no price for the person',
    session: onlyForMembers,
    person: family({ mia: { IsEnable: false } })[1],
  },
  {
    when: "the member's own record lacks a field",
    session: term,
    person: family({ sam: { Source: undefined } })[0],
  },
  {
    when: 'the person belongs to no club',
    session: monthly,
    person: family({ mia: { ClubKey: undefined } })[1],
  },
  {
    when: 'an installment has no amount',
    session: { ...installments, Installment: { part1: { IsActive: true } } },
    person: member,
  },
  {
    when: 'the month has no price',
    session: { ...monthly, AmountForOneDayPerWeekForMember: 'free' },
    person: member,
  },
  {
    when: 'the payment option is unknown',
    session: { ...term, PaymentOption: 103 },
    person: member,
  },
])('writes nothing when $when', async ({ session, person }) => {
  const before = read('');
  await enrol(session, person);
  // Compares by identity: the root must be the same object as before, not just an equal one.
  expect(read('')).toBe(before);
  expect(toasts()).toEqual(['Unable to enrol. Please contact support.']);
  expect([sent, resets]).toEqual([[], 0]);
  expect(document.querySelector('.loader')).toBeNull();
});

// The copies must be saved together or not at all. Each row refuses the writes under one root, and
// the copies under the other two must then be missing as well.
it.each([{ refused: 'Session' }, { refused: 'Coach' }, { refused: 'Member' }])(
  'writes nothing and shows no success when the copy under $refused is refused',
  async ({ refused }) => {
    allowLoggedError('A write failed');
    const before = read('');
    database.failingWrites = [refused];
    await enrol(monthly);
    expect(toasts()).toEqual(["We couldn't save this. Please try again."]);
    // No email, update or reset may follow a failed save, as these would tell people about a place
    // that doesn't exist.
    expect([sent, resets]).toEqual([[], 0]);
    expect(read('')).toBe(before);
  },
);

it.each([
  { when: 'its activity has no categories', lacks: { sessionActivityCategoryName: undefined } },
  {
    when: 'its category has no level',
    lacks: { SessionActivitySubcategoryName: undefined, ActivitySubCategoryKey: '' },
  },
  {
    when: 'its record has no category fields',
    lacks: {
      ActivityCategoryKey: undefined,
      ActivitySubCategoryKey: undefined,
      IsExistActivityCategory: false,
      IsExistActivitySubCategory: false,
    },
  },
])('books a place in a term when $when', async ({ lacks }) => {
  await enrol({ ...term, ...lacks } as ListedSession);
  expect(places()).toMatchObject([{ IsActive: true }, { IsActive: true }]);
});

describe('a place that the child had before', () => {
  const payment = { AmountDue: '0', AmountPaid: '60.00', TransactionNo: 'request', PaidBy: 'Cash' };
  const paid = { ...payment, AmountPayStatus: 'Paid' };
  const pending = { ...payment, AmountPayStatus: 'Pending Verification' };
  // The club key 'former' and the amount '55' are stale on purpose: rebooking must replace the
  // key, and the amount as well unless an earlier payment still counts.
  const left = {
    IsActive: false,
    ParentClubKey: 'former',
    AmountPayStatus: 'Due',
    AmountDue: '55',
  };
  const stillCounts = 'Your earlier payment for this place still counts';

  // A paid or pending payment survives rebooking, unless the old place ended with an earlier term,
  // as with EndDate 2024-12-20. Payments are kept by month or installment: a paid March keeps its
  // 'Tue', while the new April is due with 'Thu'.
  it.each([
    {
      when: 'it was cancelled before it was paid',
      session: term,
      before: left,
      after: { ParentClubKey: 'pc', AmountPayStatus: 'Due', AmountDue: 60 },
      messages: [],
    },
    {
      when: 'it was cancelled after it was paid',
      session: term,
      before: { ...left, ...paid },
      after: { ParentClubKey: 'pc', ...paid },
      messages: [stillCounts],
    },
    {
      when: 'it was paid for an earlier term',
      session: term,
      before: { ...left, ...paid, EndDate: '2024-12-20' },
      after: { AmountPayStatus: 'Due', AmountDue: 60, AmountPaid: '0' },
      messages: [],
    },
    {
      when: 'it was cancelled to start in a later month',
      session: monthly,
      before: {
        ...left,
        UpdatedDate: Date.now(),
        MonthlySession: { 'Jan-2025': { IsActive: true, AmountPayStatus: 'Due' } },
      },
      after: {
        MonthlySession: { 'Jan-2025': { IsActive: false }, 'Mar-2025': { IsActive: true } },
      },
      messages: [],
    },
    {
      when: 'it was cancelled with a pending payment',
      session: term,
      before: { ...left, ...pending },
      after: pending,
      messages: [stillCounts],
    },
    {
      when: 'it was cancelled with one month paid',
      session: monthly,
      before: { ...left, MonthlySession: { 'Mar-2025': { ...paid, Days: 'Tue' } } },
      after: {
        AmountPayStatus: 'Due',
        MonthlySession: {
          'Mar-2025': { ...paid, Days: 'Tue', IsActive: true },
          'Apr-2025': { AmountPayStatus: 'Due', Days: 'Thu' },
        },
      },
      messages: [stillCounts],
    },
    {
      when: 'its subscription was cancelled',
      session: monthly,
      before: { ...left, ...paid, IsActive: true, IsSubScribed: 2 },
      after: { AmountPayStatus: 'Due', AmountDue: '32.00', IsSubScribed: 0 },
      messages: [stillCounts],
    },
    {
      when: 'it was cancelled with installments paid',
      session: installments,
      before: { IsActive: false, Installment: { part1: paid, former: pending } },
      after: { Installment: { part1: { ...paid, IsActive: true }, former: pending } },
      messages: ['Added to the session successfully', stillCounts],
    },
  ])('can be booked again when $when', async ({ session, before, after, messages }) => {
    for (const copy of copies) database.records.write(copy, before);
    // Without contacts there is no notification text, so the toasts are just the messages of the
    // service itself.
    await enrol(session, undefined, noContacts);
    for (const copy of copies) expect(read(copy)).toMatchObject({ IsActive: true, ...after });
    expect([toasts(), resets]).toEqual([messages, 1]);
  });

  // The old payment is recorded both on the place and on its installment. Both must go: the part
  // is due again, and the status on the place is removed rather than reset.
  it('has no payment if its installments were paid at once for an earlier term', async () => {
    const before = { ...left, ...paid, EndDate: '2024-12-20', Installment: { part1: paid } };
    for (const copy of copies) database.records.write(copy, before);
    await enrol(installments);
    for (const copy of copies) {
      expect(read(copy)).toMatchObject({ Installment: { part1: { AmountPayStatus: 'Due' } } });
      expect(read(copy)).not.toHaveProperty('AmountPayStatus');
    }
  });

  it('has no amount due at the group-sessions service if it was paid before', async () => {
    // The payment is only in the copy under Member here, and that is enough for the amount due to
    // be sent as '0' instead of 60.
    database.records.write(copies[2]!, { ...left, ...paid });
    await enrol(term);
    await vi.waitFor(() => expect(endpoints(requests.term)).toHaveLength(1));
    expect(sent.at(-1)?.body).toMatchObject({ enrol_users: [{ amount_due: '0' }] });
  });

  it.each<{ when: string; change: Record<string, Json>; message: string }>([
    {
      when: 'the child has enrolled',
      change: { Member: { mia: { ...paid, IsActive: true } } },
      message: 'Already enrolled',
    },
    {
      when: 'the group has filled up',
      change: { GroupSize: 1, Member: { ella: { IsActive: true } } },
      message: 'The group is full. Please contact your coach/instructor',
    },
    {
      when: 'the club has withdrawn the session',
      change: { IsActive: false },
      message: 'This session is no longer available',
    },
  ])('cannot be booked if $when since the page was opened', async ({ change, message }) => {
    // Changes the stored offer but not the session passed to enrol, as if the page still showed
    // the old state. The root is read after this merge, so the change itself doesn't count as a
    // write by the service.
    database.records.merge(offer, change);
    const before = read('');
    await enrol(term);
    expect(read('')).toBe(before);
    expect([toasts(), sent, resets]).toEqual([[message], [], 0]);
  });
});
