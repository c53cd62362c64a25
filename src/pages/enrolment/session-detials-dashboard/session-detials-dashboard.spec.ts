/*
 * Opens the session dashboard with a sample place and checks the texts, prices and buttons it
 * shows, and what the buttons pass on. Each test goes through openPage, which sets up the mocked
 * requests and the providers before it signs in and creates the page. The fake navigation collects
 * its calls in opened, and database can be filled before the page opens or changed afterwards to
 * test live updates. Both are renewed before each test.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { PaymentRow } from '../../../club/enrolment/checkout/payment-rows.ts';
import type { EnrolmentToPay } from '../../../club/enrolment/checkout/place-to-pay.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { tap, textOf, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { SessionDetialsDashboard } from './session-detials-dashboard.ts';

/**
 * A term that is due, which the tests vary through the changes they pass. Its dates span 64 days
 * with both ends counted, just over nine weeks, and the page is expected to call that 10 weeks.
 */
const place = {
  $key: 'session',
  key: 'mia',
  MemberKey: 'mia',
  FirstName: 'Mia',
  LastName: 'Hartley',
  UserName: 'Mia Hartley',
  ParentClubKey: 'pc',
  ClubKey: 'riverside',
  CoachKey: 'ben',
  CoachName: 'Ben Okoro',
  ActivityKey: 'tennis',
  SessionType: 'Group',
  SessionName: 'Junior Tennis',
  ClubName: 'Riverside',
  StartDate: '2025-03-04',
  EndDate: '2025-05-06',
  PayByDate: '2025-03-19',
  Days: 'Tue,Thu',
  StartTime: '17:05',
  Duration: '60',
  Comments: 'Water bottle<br>Shoes & <b>socks</b>',
  PaymentOption: 100,
  SessionFee: '84.00',
  AmountPayStatus: 'Due',
} as EnrolmentToPay;
/**
 * Where the member's own copy of the record is kept: parent club, club, member, then the key of
 * the session.
 */
const copy = 'Member/pc/riverside/mia/Session/session';
const row = {
  SessionKey: 'session',
  ActivityKey: 'tennis',
  ClubKey: 'riverside',
  MemberKey: 'mia',
  PaymentOption: 100,
  Fee: '84.00',
} as PaymentRow;

/**
 * The payment option is text here but a number in the sample place, and the day in PayByDate has
 * no leading zero.
 */
const monthly = {
  PaymentOption: '101',
  MonthlySession: [
    { Key: 'Mar-2025', IsActive: true, AmountPayStatus: 'Due', PayByDate: '2025-03-5' },
  ],
} as Partial<EnrolmentToPay>;
const subscriptionRequest = `GET ${clubSettings.nestURL}/session/getmembermonthlyses?parentClubKey=pc&sessionKey=session&memberKey=mia`;

/**
 * The number of dates and the fee are part of the address, so a mocked answer belongs to one exact
 * combination of them.
 */
const discountRequest = (dates: number, fee: string) =>
  `GET /nest/session/weekly/discounts?ParentClubKey=pc&ClubKey=riverside&CoachKey=ben&SessionKey=session&NoOfSessions=${dates}&MemberKey=mia&Fee=${fee}`;

let database: MemoryDatabase;
let page: ComponentFixture<SessionDetialsDashboard>;
let opened: unknown[][];

/**
 * Without changes no place is set at all, which is how the empty page is tested. Pass an empty
 * object to open the sample place as it is.
 */
async function openPage(
  changes?: Partial<EnrolmentToPay>,
  responses = {},
  rows = [row],
): Promise<void> {
  // The responses of a test come last, so they can replace the default answer, a discount of 0.00
  // for one session at 84.00.
  mockRequests({ [discountRequest(1, '84.00')]: [{ FinalDisc: '0.00' }], ...responses });
  // Records the call and returns true, because push gives the new length of the list, which is at
  // least 1.
  const open = async (...page: unknown[]) => opened.push(page) > 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      {
        provide: Navigation,
        useValue: { push: open, openModal: open, reset: () => open('reset') },
      },
    ],
  });
  // Has to follow the configuration above, since TestBed can't be configured any more once
  // something has been injected.
  await signInSam();
  page = TestBed.createComponent(SessionDetialsDashboard);
  if (changes) page.componentRef.setInput('SelectedSession', { ...place, ...changes });
  page.componentRef.setInput('sessionDetails', rows);
  await page.whenStable();
}

const element = () => page.nativeElement as HTMLElement;

beforeEach(() => {
  opened = [];
  // The coach, venue, parent club and signed-in member, whose details the question to the coach
  // draws on.
  database = new MemoryDatabase({
    Coach: {
      Type2: { pc: { ben: { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' } } },
    },
    Club: { Type2: { pc: { riverside: { ClubName: 'Riverside', ClubShortName: 'RIV' } } } },
    ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } },
    Member: { pc: { riverside: { sam: { FirstName: 'Sam', LastName: 'Hartley' } } } },
  });
});

// The paid term has an empty SessionFee, so its price of 80.00 has to come from AmountPaid. The
// installments case has no status of its own and relies on its two flags and the status of each
// installment.
it.each([
  {
    kind: 'a term that is due',
    changes: {},
    length: '(10 weeks)',
    money: 'Price: 84.00 Early Payment Date: 19-Mar-2025',
    offers: ['Attendance', 'Remove', 'Amend', 'Pay 84.00'],
  },
  {
    kind: 'a term that is paid',
    changes: { AmountPayStatus: 'Paid', SessionFee: '', AmountPaid: '80.00' },
    length: '(10 weeks)',
    money: 'Price: 80.00 Early Payment Date: 19-Mar-2025',
    offers: ['Attendance', 'Payment Details'],
  },
  {
    kind: 'a date that is due',
    changes: { PaymentOption: '102', NoOfSessions: 11, AmountToShow: '84.00' },
    length: '(11 Sessions)',
    money: 'Price: 84.00',
    offers: ['Remove', 'Amend (disabled)', 'Pay 84.00'],
  },
  {
    kind: 'installments, one paid and one due',
    changes: {
      PaymentOption: 104,
      AmountPayStatus: undefined,
      PayByDate: undefined,
      ShowPaymentButton: true,
      ShowPaymentDetailsButton: true,
      Installment: [
        { Key: 'a', InstallmentName: 'First', TotalFeesAmount: '60', AmountPayStatus: 'Paid' },
        { Key: 'b', InstallmentName: 'Second', TotalFeesAmount: '60', AmountPayStatus: 'Due' },
      ],
    },
    length: '',
    money: 'First 60.00 Paid Second 60.00 Due',
    offers: ['Attendance', 'Payment Details', 'Amend', 'Pay'],
  },
])('offers $offers for $kind', async ({ changes, length, money, offers }) => {
  await openPage(changes as Partial<EnrolmentToPay>);
  // Installments show no length, and trimming removes the space that would be left at the end.
  expect(texts('.line')[0]).toBe(`4-Mar-2025 Until 6-May-2025 ${length}`.trim());
  expect(texts('.sum > *, club-installments li > *').join(' ')).toBe(money);
  const buttons = [...element().querySelectorAll<HTMLButtonElement>('.button')];
  // The text and the disabled state are read again on each try, because they may still change
  // after the page has first settled.
  await vi.waitFor(() =>
    expect(buttons.map((b) => textOf(b) + (b.disabled ? ' (disabled)' : ''))).toEqual(offers),
  );
});

it('opens the receipts of all installments, the latest first', async () => {
  const paid = (TransactionNo: string, TransactionDate: string) => ({
    Key: TransactionNo,
    AmountPayStatus: 'Paid',
    TransactionNo,
    TransactionDate,
  });
  // Oldest first, the opposite of the order expected in the modal.
  const Installment = [paid('first', '2025-3-4'), paid('second', '2025-4-1')];
  const status = { AmountPayStatus: undefined, ShowPaymentDetailsButton: true };
  await openPage({ PaymentOption: 104, ...status, Installment } as object);
  await tap('Payment Details');
  // Makes a reversed copy and leaves the list given to the page alone. The payment of April
  // becomes SessionDetails, and the one of March is left in earlierPayments.
  const [SessionDetails, ...earlierPayments] = Installment.toReversed();
  expect(opened).toEqual([['PaymentDetailsModal', { SessionDetails, earlierPayments }]]);
});

// The line break element turns into a real line break, while the bold element stays visible as
// typed, so the comments are not rendered as HTML.
it('shows the comments as text with line breaks', async () => {
  await openPage({});
  expect(element().querySelector('.comments')?.textContent).toBe(
    'Water bottle\nShoes & <b>socks</b>',
  );
});

const perDate = { IsAdvBookAvailable: true, DiscountAmt: '0.50' };
// The term costs 84.00 less 10 percent, 8.40, which leaves 75.60. Its pay-by date is so far ahead
// that the result doesn't depend on the day of the run. The two dates cost 2 times 8.50, 17.00,
// less the final discount of 1.00, which leaves 16.00.
it.each([
  {
    what: 'a term, less the discount of its activity',
    changes: {},
    rows: [{ ...row, PayByDate: '2099-01-01' } as PaymentRow],
    responses: {},
    button: 'Pay 75.60',
  },
  {
    what: 'two dates, less the discount for booking both',
    changes: { PaymentOption: '102', AmountToShow: '17.00' },
    rows: [1, 2].map(() => ({ ...row, PaymentOption: 102, Fee: '8.50' }) as PaymentRow),
    responses: { [discountRequest(2, '8.50')]: [perDate, { FinalDisc: '1.00' }] },
    button: 'Pay 16.00',
  },
])('offers to pay for $what', async ({ changes, rows, responses, button }) => {
  const early = { DiscountCode: '1000', DiscountName: 'Early', PercentageValue: '10' };
  // Stored for both cases, yet the expected 16.00 for the two dates shows that the 10 percent
  // applies to the term alone.
  database.records.write('Activity/pc/riverside/tennis/Discount', {
    early: { ...early, IsActive: true },
  });
  await openPage(changes, responses, rows);
  await vi.waitFor(() => expect(texts('.footer .button').at(-1)).toBe(button));
});

// A missing subscription and a failing platform must look the same: the month comes from the place
// and can be paid. With an active subscription the month is scheduled and the place can't be
// removed.
it.each([
  {
    when: 'the member has no subscription',
    response: { data: null },
    month: 'Mar-2025 Pay',
    canLeave: true,
  },
  {
    when: 'the platform fails',
    response: new Response('', { status: 500 }),
    month: 'Mar-2025 Pay',
    canLeave: true,
  },
  {
    when: 'the subscription is active',
    response: {
      data: {
        IsSubScribed: 1,
        MonthlySession: {
          a: {
            MonthKey: 'Mar-2025',
            IsActive: true,
            AmountPayStatus: 'Due',
            PayByDate: '2025-03-05',
          },
        },
      },
    },
    month: 'Mar-2025 Scheduled',
    canLeave: false,
  },
])('shows the months as "$month" when $when', async ({ response, month, canLeave }) => {
  // Needed for the case with status 500, where the failed read is logged.
  allowLoggedError("Couldn't read the subscription");
  // The place as a whole is marked as paid, but its month is still due, so "Pay" shows that the
  // status of the month decides.
  await openPage({ ...monthly, AmountPayStatus: 'Paid' }, { [subscriptionRequest]: response });
  // While the loader is visible the months aren't final, so the checks have to wait for it to go.
  await vi.waitFor(() => expect(document.querySelector('.loader')).toBeNull());
  await page.whenStable();
  expect(texts('club-monthly-card li')).toEqual([month]);
  expect(texts('.button').includes('Remove')).toBe(canLeave);
});

it('passes the payment rows and the tapped month to the payment page', async () => {
  await openPage(monthly, { [subscriptionRequest]: { data: null } });
  await vi.waitFor(() => expect(document.querySelector('.loader')).toBeNull());
  await tap('Mar-2025');
  // Compares just the fields listed here, so the place and the month may carry more.
  expect(opened).toMatchObject([
    [
      'payment',
      {
        SelectedSession: { $key: 'session' },
        sessionDetails: [row],
        chooseSession: { Key: 'Mar-2025' },
        sessionType: 'monthly',
      },
    ],
  ]);
});

it('lets the member ask the coach once all contacts have loaded', async () => {
  await openPage({});
  await vi.waitFor(() => expect(element().textContent).toContain('Ask the coach'));
  await tap('Ask the coach');
  // The name is that of the signed-in parent, Sam, while the key is that of the child who has the
  // place, Mia.
  const question = { ToEmail: 'ben@qrn.example', MemberName: 'Sam Hartley', MemberKey: 'mia' };
  expect(opened).toMatchObject([['SessionQuery', { SessionDetailsObj: question }]]);
});

it('names the date that "Remove" gives up', async () => {
  const date = { SessionDate: '2025-03-08', Day: 'Sat', StartTime: '09:00' };
  // WeeklyKey points at the second entry. The first has no date, so picking it by mistake would
  // fail the test.
  const WeeklySession = [{ Key: 'early' }, { Key: 'late', ...date }];
  await openPage({ PaymentOption: 102, WeeklyKey: 'late', WeeklySession } as object);
  expect(texts('.button-row > *')).toEqual(['Sat 8-Mar-2025 09:00', 'Remove']);
});

// If MemberClubKey is set, it takes the place of ClubKey in the path to the child's record.
it.each([
  { where: "beside the parent's", changes: {}, copy },
  {
    where: 'at another venue',
    changes: { MemberClubKey: 'parklane' },
    copy: 'Member/pc/parklane/mia/Session/session',
  },
])("leaves the session if the child's record is $where", async ({ changes, copy }) => {
  // Stored before the page opens, so there is an active record for the removal to change.
  database.records.write(copy, { PaymentOption: 100, AmountPayStatus: 'Due', IsActive: true });
  const mail = `POST ${clubSettings.nestURL}/messeging/notificationemail`;
  await openPage(changes, { [mail]: 'Success' });
  // Comes after openPage, because the providers have to be configured before Overlays is injected.
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
  await tap('Remove');
  // The page resets the navigation at the end of the removal, so the record is read after this.
  await vi.waitFor(() => expect(opened).toEqual([['reset']]));
  expect(database.records.read(copy)).toMatchObject({ IsActive: false });
});

it.each([
  {
    path: 'AmountPayStatus',
    value: 'Paid',
    shown: 'Paid',
    offers: ['Attendance', 'Payment Details'],
  },
  {
    path: 'SessionFee',
    value: '60.00',
    shown: '60.00',
    offers: ['Attendance', 'Remove', 'Amend', 'Pay 60.00'],
  },
  { path: 'IsActive', value: false, shown: 'Cancelled', offers: ['Attendance'] },
])('shows "$shown" once $path is $value', async ({ path, value, shown, offers }) => {
  const { SessionFee, AmountPayStatus } = place as { SessionFee: string; AmountPayStatus: string };
  // Starts with the same values as the place, so what the page shows later is due to the single
  // change below.
  database.records.write(copy, { SessionFee, AmountPayStatus, IsActive: true });
  await openPage({});
  // Changes one field while the page is open, as if it had been done elsewhere. The page must
  // follow without being reopened.
  database.records.write(`${copy}/${path}`, value);
  await vi.waitFor(() => expect(textOf(element())).toContain(shown));
  expect(texts('.button')).toEqual(offers);
});

it('opens without a place, and closes its database reads', async () => {
  await openPage();
  expect(textOf(element())).toContain('No session chosen');
  page.componentRef.setInput('SelectedSession', place);
  await page.whenStable();
  // Proves that there are reads to close; otherwise the last check would pass even if the page had
  // never opened one.
  expect(database.openReads).not.toEqual([]);
  page.destroy();
  expect(database.openReads).toEqual([]);
});
