/*
 * Drives the school booking page against an in-memory database and mocked requests, then checks
 * what it stores, sends, opens and shows. Before each test the clock, the records and the request
 * log are set up afresh. A test then adjusts the records or the page's input, calls openPage and,
 * for a booking, book. Records written before openPage are there when the page loads, while
 * records written between openPage and book stand for the club or another phone acting in the
 * meantime. The variables database, page, sent and opened carry the results to the assertions.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import type { OfferedSchoolSession } from '../../../club/school/school-session-record.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, parseForm, type SentRequest } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findAll, showPage, toasts } from '../../../testing/screen.ts';
import { samsRecord, signInSam } from '../../../testing/sign-in.ts';
import { SchoolSessionList } from './school-session-list.ts';

/**
 * The session as the club stores it. The first test expects these fields again in the member's
 * copy of the booking, so a field added here is expected there too.
 */
const inSession = {
  ActivityCategoryKey: 'juniors',
  ActivityKey: 'tennis',
  ActivitySubCategoryKey: '',
  AutoEnrolment: false,
  BookingButtonText: 'Book a Place',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  CoachName: 'Ben Okoro',
  Comments: 'We meet at the gate.',
  Days: 'Tue',
  Duration: '60',
  EndDate: '2025-03-25',
  FinancialYearKey: 'year',
  GroupSize: '12',
  IsActive: true,
  IsExistActivityCategory: true,
  IsExistActivitySubCategory: false,
  NumberOfWeeks: '11',
  ParentClubKey: 'pc',
  PayByDate: '2025-01-19',
  PaymentType: 'Term',
  ReserveButtonText: 'Reserve',
  SchoolKey: 'oakfield',
  SchoolName: 'Oakfield Primary School',
  SessionFee: 12.5,
  SessionName: 'After-school Tennis',
  SessionType: 'School',
  StartDate: '2025-01-07',
  StartTime: '15:30',
  TermKey: 'spring',
};
/**
 * What the previous page hands over: the stored record plus its key and the number of places left.
 * That number is a snapshot and can be out of date when the member books.
 */
const session = { ...inSession, $key: 'session', placesForBooking: 12 } as OfferedSchoolSession;

const sam = {
  ...samsRecord,
  IsTakenConcentForm: true,
  NotificationEmailAllowed: true,
  PromoEmailAllowed: true,
};
/**
 * Takes two fields away from the child's record, so that the first test can show the booking
 * filling them in: it expects IsTakenConcentForm to be false in the stored place.
 */
const { Source: _, IsTakenConcentForm: __, ...asChild } = sam;
const mia = { ...asChild, FirstName: 'Mia', IsChild: true, ParentKey: 'sam' };
const filledIn = { EmergencyContactName: '', EmergencyNumber: '', MiddleName: '' };
/**
 * The money fields are text with two decimals: the numeric fee 12.5 becomes '12.50'. CreatedBy is
 * the signed-in member, even when the place is for a child.
 */
const newBooking = {
  AmountDue: '12.50',
  AmountPaid: '0.00',
  AmountPayStatus: 'Due',
  CreatedBy: 'sam',
  CreatedDate: expect.any(Number) as number,
  UpdatedBy: 'sam',
  UpdatedDate: expect.any(Number) as number,
};
const cannotBook = 'Unable to book a place. Please contact support.';

/**
 * One booking is stored three times. The copies under the session and the coach hold the person,
 * and the one under the member holds the session. The tests read several of them to see that a
 * booking is saved completely or not at all.
 */
const copies = {
  session: 'SchoolSession/pc/session/Member/mia',
  coach: 'Coach/Type2/pc/ben/SchoolSession/session/Member/mia',
  member: 'Member/pc/riverside/mia/SchoolSession/session',
};
/**
 * The records at the start of a test. Mia exists only as a family member inside Sam's record. Of
 * the two notification setups for the same type, the first is not allowed, so the expected message
 * proves that the booking picks the allowed one and not simply the first.
 */
const club: Json = {
  SchoolSession: { pc: { session: inSession } },
  Member: { pc: { riverside: { sam: { ...sam, FamilyMember: { mia } } } } },
  ParentClub: {
    Type2: {
      pc: {
        ParentClubName: 'QRN',
        ParentClubAppIconURL: '/icon.svg',
        ParentClubAdminEmailID: 'office@qrn.example',
        InboundEmailContent: 'Thank you.',
      },
    },
  },
  Club: {
    Type2: {
      pc: {
        riverside: {
          ClubName: 'Riverside',
          ClubShortName: 'RIV',
          Coach: { ben: { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' } },
        },
      },
    },
  },
  EmailSetup: {
    Type2: {
      pc: {
        riverside: {
          ActivityEmailSetup: {
            tennis: {
              first: {
                MemberSessionEnrollment: 'enrol@qrn.example',
                SchoolSessionQuery: 'schools@qrn.example',
              },
            },
          },
        },
      },
    },
  },
  NotificationCenterSetup: {
    ParentClub: {
      pc: {
        off: { Type: 'SchoolSessionEnrollment', IsAllowNotification: false, NotificationText: '' },
        on: {
          Type: 'SchoolSessionEnrollment',
          IsAllowNotification: true,
          NotificationText: 'You have booked.',
        },
      },
    },
  },
};

let database: MemoryDatabase;
let page: ComponentFixture<SchoolSessionList>;
let sent: readonly SentRequest[];
/**
 * Each entry is a page that was opened, as its name followed by its parameters.
 */
let opened: unknown[][];

beforeEach(() => {
  // One day after the session's start date and before its pay-by date, so the session is running
  // and can still be booked.
  vi.setSystemTime('2025-01-08T12:00');
  opened = [];
  // The clone keeps the writes of one test out of the constant that the next test starts from.
  database = new MemoryDatabase(structuredClone(club));
  sent = mockRequests({
    'POST umbraco/surface/CorvantisSurface/SessionEnrollMentMail/': 'Success',
  });
});

/**
 * Opens the page as Sam. The changes go into the page's input and not into the database, so a test
 * can make the two disagree; the user argument adjusts the sign-in.
 */
async function openPage(changes: Partial<OfferedSchoolSession> = {}, user = {}): Promise<void> {
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  await signInSam(user);
  page = await showPage(SchoolSessionList, { SchoolDetails: { ...session, ...changes } });
}

const read = (path: string) => database.records.read(path);
/**
 * Gives the records below a path without their keys, so that a test need not know them. A path
 * with no records gives an empty list.
 */
const childrenOf = (path: string) =>
  Object.values(database.records.read<Record<string, object>>(path) ?? {});
/**
 * Looks the button up on every call, so that a repeated check sees the button as it is now.
 */
const bookButton = () => findAll<HTMLButtonElement>('.footer button')[0]!;

/**
 * Chooses a person by part of the label, presses the button and waits for the booking to end. If
 * no label has the name, nobody is chosen, but the button is pressed all the same.
 */
async function book(name: string, isSure = true): Promise<void> {
  // The answer must be in place before the click, because the booking asks for confirmation.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(isSure);
  findAll('label')
    .find(({ textContent }) => textContent.includes(name))
    ?.click();
  bookButton().click();
  await page.whenStable();
  // The button is busy while a booking runs. Waiting for this makes the assertions run after the
  // booking has ended, whether it was saved, refused or failed.
  await vi.waitFor(() => expect(bookButton().ariaBusy).toBe('false'));
}

it('books a place for a child and opens its payment', async () => {
  await openPage();
  await book('Mia Hartley');
  const place = {
    ...mia,
    ...filledIn,
    ...newBooking,
    Key: 'mia',
    Source: '',
    IsTakenConcentForm: false,
    IsSchoolMember: false,
  };
  // Neither the record nor the input says whether childcare vouchers are accepted, and the booking
  // stores true in that case.
  const member = { ...inSession, ...newBooking, Key: 'session', AllowChildCare: true };
  expect(read(copies.session)).toEqual(place);
  expect(read(copies.coach)).toEqual(place);
  expect(read(copies.member)).toEqual(member);
  expect(opened).toEqual([
    ['SchoolSessionPaymentDetail', { MemberObject: place, SchoolSession: member }],
  ]);
});

it('notifies the parent, emails the club and logs the email', async () => {
  await openPage();
  await book('Mia Hartley');
  // Mia has the place, but the notification goes to Sam, her parent.
  expect(childrenOf('Notification/Member/pc/riverside/sam/Session/Notification')).toMatchObject([
    { Message: 'You have booked.', Purpose: 'SchoolSessionEnrollment', SendTo: 'sam' },
  ]);
  // In the email, ClubName carries the name of the school and the subject ends with the coach's
  // name. The log entry checked below has the real club name and the subject without the coach.
  expect(parseForm(sent[0])).toMatchObject({
    ToEmail: 'enrol@qrn.example',
    CCEmail: 'ben@qrn.example',
    Subject: 'School Session Enrolment: Ben Okoro',
    MemberName: 'Mia Hartley',
    ClubName: 'Oakfield Primary School',
  });
  expect(childrenOf('EmailNotification/SessionQuery/pc')).toMatchObject([
    {
      CCCoachEmail: 'ben@qrn.example',
      Subject: 'School Session Enrolment',
      Type: 'School Session Enrolment',
      ClubName: 'Riverside',
      SessionKey: 'session',
    },
  ]);
});

// Both gaps leave the booking intact, and the payment page still opens. Without the address for
// enrolments one email is still sent but not logged; without the coach none is sent.
it.each([
  { missing: 'the address for enrolments', path: 'EmailSetup', mails: 1 },
  { missing: 'the coach', path: 'Club/Type2/pc/riverside/Coach', mails: 0 },
])('logs no email if $missing is missing', async ({ path, mails }) => {
  // Writing null removes the record and everything below it.
  database.records.write(path, null);
  await openPage();
  await book('Mia Hartley');
  expect(opened).toHaveLength(1);
  expect(sent).toHaveLength(mails);
  expect(read('EmailNotification')).toBeNull();
});

it("stores a school member's place in their own record", async () => {
  // The school member's record has no ClubKey, and the booking must still succeed. For an ordinary
  // member a missing club stops the booking, as a later test shows.
  const { ClubKey: _, ...grace } = { ...sam, FirstName: 'Grace' };
  database.records.write('SchoolMember/pc/sam', grace);
  await openPage({ AllowChildCare: false }, { IsSchoolMember: true });
  await book('Grace Hartley');
  // For a school member this path takes the place of the copy under Member.
  expect(read('SchoolMember/pc/sam/SchoolSession/session')).toMatchObject({
    AmountPayStatus: 'Due',
    AllowChildCare: false,
  });
  expect(read('SchoolSession/pc/session/Member/sam')).toMatchObject({
    ClubKey: '',
    ParentKey: '',
    IsSchoolMember: true,
  });
});

// An existing place blocks a new booking only while it is active and either paid or waiting for
// verification. An unpaid or a cancelled place may be booked again.
it.each([
  { when: 'it is paid', before: { IsActive: true, AmountPayStatus: 'Paid' }, isBooked: false },
  {
    when: 'its payment is pending',
    before: { IsActive: true, AmountPayStatus: 'Pending Verification' },
    isBooked: false,
  },
  { when: 'it is unpaid', before: { IsActive: true, AmountPayStatus: 'Due' }, isBooked: true },
  {
    when: 'it was paid and then cancelled',
    before: { IsActive: false, AmountPayStatus: 'Paid' },
    isBooked: true,
  },
])(
  'books a place again that another phone has booked when $when: $isBooked',
  async ({ before: state, isBooked }) => {
    const before = { ...state, TransactionNo: 'old' };
    await openPage();
    // Written after the page has opened, so its input knows nothing of this place. The booking can
    // find it only by reading the database again.
    database.records.write(copies.session, before);
    database.records.write(copies.member, before);
    await book('Mia Hartley');
    if (isBooked) {
      // For the cancelled place, IsActive goes from false to true and the status from Paid to Due,
      // while the old TransactionNo stays: the new booking is merged into the record and does not
      // replace it.
      const again = { ...before, IsActive: true, AmountPayStatus: 'Due', AmountPaid: '0.00' };
      expect(read(copies.member)).toMatchObject(again);
    } else {
      expect([read(copies.session), read(copies.member)]).toEqual([before, before]);
      expect(toasts()).toEqual([cannotBook]);
    }
    expect(opened).toHaveLength(isBooked ? 1 : 0);
  },
);

// The page still shows 12 places in these cases. In the last one, a group of 1 with one active
// member leaves 1 - 1 = 0 places, so the limit must be worked out from the current record.
it.each<{ what: string; now: Record<string, Json> | null; toast: string }>([
  { what: 'removed the session', now: null, toast: 'This session is no longer available' },
  {
    what: 'closed the session',
    now: { IsActive: false },
    toast: 'This session is no longer available',
  },
  {
    what: 'given away the last place',
    now: { GroupSize: 1, Member: { leo: { IsActive: true } } },
    toast: 'The session is full. Please contact your coach/instructor',
  },
])('books nothing when the club has since $what', async ({ now, toast }) => {
  await openPage();
  // A null passes through the && unchanged and removes the session; otherwise the changes are laid
  // over the stored record.
  database.records.write('SchoolSession/pc/session', now && { ...inSession, ...now });
  const before = read('');
  await book('Mia Hartley');
  expect([toasts(), opened]).toEqual([[toast], []]);
  expect(read('')).toEqual(before);
});

// Just the coach's copy fails, yet the other two must be absent as well, so the three are written
// together or not at all. The payment page, the email and the notification have to wait until the
// save has succeeded.
it('shows only an error if the place cannot be saved', async () => {
  allowLoggedError('A write failed');
  database.failingWrites = ['Coach'];
  await openPage();
  await book('Mia Hartley');
  expect([read(copies.session), read(copies.member)]).toEqual([null, null]);
  expect([toasts(), opened, sent]).toEqual([[cannotBook], [], []]);
  expect(read('Notification')).toBeNull();
});

// The changes spoil the page's input, and the person's null removes a field from the stored
// member. Either way the booking must stop before its first write.
it.each<{ missing: string; changes?: object; person?: Record<string, null> }>([
  { missing: 'the fee', changes: { SessionFee: 'free' } },
  { missing: 'the coach', changes: { CoachKey: '' } },
  { missing: 'the button text', changes: { BookingButtonText: undefined } },
  { missing: "the member's club", person: { ClubKey: null } },
  { missing: "the member's email address", person: { EmailID: null } },
])('saves nothing if $missing is missing', async ({ changes, person = {} }) => {
  database.records.merge('Member/pc/riverside/sam', person);
  // Read after the setup above, so that the comparison at the end covers just what the booking
  // does.
  const before = read('');
  await openPage(changes);
  await book('Sam Hartley');
  expect([toasts(), opened]).toEqual([[cannotBook], []]);
  expect(read('')).toEqual(before);
});

// Declining is not an error, so no toast appears.
it('saves nothing if the member does not confirm it', async () => {
  await openPage();
  await book('Mia Hartley', false);
  expect([read(copies.member), toasts(), opened]).toEqual([null, [], []]);
});

it('disables people who already have a place', async () => {
  // Sam's place is inactive and does not count, so he can be chosen. Mia's has no IsActive at all,
  // which counts as active. The button stays enabled because one person is left to book.
  await openPage({ Member: [{ Key: 'sam', IsActive: false }, { Key: 'mia' }] });
  expect(findAll<HTMLInputElement>('input').map(({ disabled }) => disabled)).toEqual([false, true]);
  expect(bookButton().disabled).toBe(false);
});

it.each([
  { when: 'everyone has a place', changes: { Member: [{ Key: 'sam' }, { Key: 'mia' }] } },
  { when: 'the member only takes part in camps', user: { IsHolidayCampMember: true } },
])('disables the button if $when', async ({ changes, user }) => {
  await openPage(changes, user);
  expect(bookButton().disabled).toBe(true);
});

// The input alone decides here: the stored session still has room, but with 0 places for booking
// the button is disabled before anything is tried.
it('shows the dates, and a message if the session is full', async () => {
  await openPage({ placesForBooking: 0 });
  const text = (page.nativeElement as HTMLElement).textContent;
  expect(text).toContain('7-Jan-2025 to 25-Mar-2025');
  expect(text).toContain('The session is full. Please contact your coach/instructor');
  expect(bookButton().disabled).toBe(true);
});

it('opens a question to the coach', async () => {
  await openPage();
  findAll('club-ask-coach button')[0]?.click();
  // The question goes to the coach, with a copy to the address for school queries and not the one
  // for enrolments. It is asked in the name of the signed-in member.
  expect(opened).toMatchObject([
    [
      'SessionQuery',
      {
        SessionDetailsObj: {
          ToEmail: 'ben@qrn.example',
          Subject: 'Session Enquiry: Ben Okoro',
          SchoolKey: 'oakfield',
          IsSessionQuery: false,
          MemberName: 'Sam Hartley',
          CCEmail: 'schools@qrn.example',
        },
      },
    ],
  ]);
});
