/*
 * Tests the sections of the home screen together, from stored records and service responses to the
 * text on the screen and the page that a tap opens. openHome copies the shared records, applies a
 * test's changes, signs Sam in and waits for the last section. Navigation and the browser are
 * replaced by functions that note their calls in one list, and the mocked requests are kept in
 * another. Each openHome replaces these shared variables, so a test has to call it before it looks
 * at them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import { PhoneStorage } from '../../../phone/storage.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { dashboard } from './dashboard.ts';

/**
 * Counted from today, so that nothing in the records has ended when the tests run.
 */
const nextWeek = addDays(today(), 7);
const place = { IsActive: true, StartDate: nextWeek, EndDate: nextWeek };
/**
 * Spread after the common fields of a place to make it one that still has to be paid.
 */
const due = { AmountPayStatus: 'Due', AmountDue: '12.5' };
/**
 * The date has no leading zeros and the amount is a text with one decimal. The screen has to make
 * '05', 'Mar' and '£9.50' of them.
 */
const bill = { IsActive: true, MemberName: 'Sam', BillDate: '2021-3-5', TotalAmount: '9.5' };
/**
 * An item needs these flags to become the headline. The draft below switches one of them off and
 * must not show, although it has the last key.
 */
const headline = { IsActive: true, IsEnable: true, IsHeadLine: true };

/** Sam, the parent of Mia, at a club that has something for every section. */
const records: Json = {
  Corvantis: { [clubSettings.platformRecordKey]: { CompanyName: 'Corvantis' } },
  ParentClub: { Type2: { pc: { ParentClubName: 'QRN', IsChatEnable: 'true' } } },
  Member: {
    pc: {
      riverside: {
        sam: {
          FirstName: 'Sam',
          LastName: 'Hartley',
          FamilyMember: { mia: { FirstName: 'Mia', LastName: 'Hartley', IsChild: true } },
          Events: {
            quiz: { tickets: { ...place, EventKey: 'quiz', EventName: 'Quiz', AmountPaid: 24 } },
          },
        },
        mia: {
          FirstName: 'Mia',
          LastName: 'Hartley',
          IsActive: true,
          HolidayCamp: {
            easter: {
              ...place,
              AmountPayStatus: 'Paid',
              TransactionNo: '1',
              CampName: 'Easter',
              Session: { day: { IsActive: true } },
            },
          },
          SchoolSession: {
            owed: { ...place, ...due, SchoolName: 'Oakfield' },
            paid: { ...place, AmountPayStatus: 'Paid', SchoolName: 'St Brides' },
          },
          Tournament: {
            open: { ...place, ...due, FirstName: 'Mia', TournamentName: 'Junior Open' },
          },
        },
      },
    },
  },
  Billing: {
    pc: {
      riverside: {
        sam: {
          balls: { ...bill, IsPaid: 'Due', SelectedBillType: 'Balls' },
          shirt: { ...bill, IsPaid: 'Paid', SelectedBillType: 'Shirt' },
          grip: { ...bill, IsPaid: 'Pending Verification', SelectedBillType: 'Grip' },
        },
      },
    },
  },
  Coach: {
    Type2: {
      pc: {
        ben: { FirstName: 'Ben', IsActive: true, Club: { riverside: true, parklane: true } },
        martin: { FirstName: 'Martin', IsActive: false, Club: { riverside: true } },
        tessa: { FirstName: 'Tessa', IsActive: true },
      },
    },
  },
  'News&Events': {
    pc: {
      a: { ...headline, ImageTitle: 'Older', ImageURL: '/older.svg' },
      b: { ...headline, ImageTitle: 'League won', ImageURL: '/league.svg' },
      c: { ...headline, IsEnable: false, ImageTitle: 'Draft', ImageURL: '/draft.svg' },
    },
  },
  Videos: { pc: { a: { ...headline, VideoTitle: 'Warm up', VideoURL: '/warm-up.svg' } } },
  StandardCode: {
    Wallet: {
      LoyaltyPoint: {
        pc: {
          riverside: {
            LoyaltyPointName: 'Stars',
            DisplayPointsonLoyaltyCard: '2',
            ShowMemberDashboard: 1,
            PointConversionFactor: 100,
          },
        },
      },
    },
  },
  Promotion: {
    Type2: {
      pc: {
        riverside: {
          a: {
            EndDate: nextWeek,
            Images: {
              a: { ImagePath: '/courts.svg', ImageRedirectURL: 'https://club.example/courts' },
              b: { ImagePath: '/script.svg', ImageRedirectURL: 'javascript:alert(1)' },
            },
          },
        },
      },
    },
  },
};

/**
 * Keyed by method and address. The group sessions are spread over two clubs, 2 and 1, and must add
 * up to 3. The camps' response has no list at all, which counts as 0.
 */
const responses: Record<string, unknown> = {
  'POST /node/session/history': {
    clubDetails: [{ sessionDetails: { sessions: [1, 2] } }, { sessionDetails: { sessions: [3] } }],
  },
  'POST /node/schoolsession/history': { schoolSessions: [1] },
  'POST /node/holidaycamp/history': {},
  [`GET ${clubSettings.nestURL}/loyalty/sam`]: { data: { updatedBalance: 250 } },
  [`POST ${clubSettings.graphqlURL}`]: {
    data: { getPendingApprovalChallenges: { PendingApprovalsCount: 2 } },
  },
};

let database: MemoryDatabase;
let page: ComponentFixture<dashboard>;
let sent: readonly SentRequest[];
/** The pages, tabs and addresses that taps have opened. */
let opened: unknown[][];

/**
 * What a test changes in the shared records and responses before the page opens.
 */
interface Change {
  /**
   * Values by their path in the database. They are written over the shared records, and null
   * removes what is there.
   */
  readonly records?: Readonly<Record<string, Json>>;
  /**
   * Paths whose reads fail.
   */
  readonly refused?: readonly string[];
  /**
   * Replaces the shared responses that have the same key and leaves the others.
   */
  readonly responses?: object;
}

async function openHome(change: Change = {}): Promise<void> {
  // Copied, because the writes below would otherwise change the records for the tests that follow.
  database = new MemoryDatabase(structuredClone(records));
  for (const [path, record] of Object.entries(change.records ?? {})) {
    database.records.write(path, record);
  }
  database.failingReads = change.refused ?? [];
  sent = mockRequests({ ...responses, ...change.responses });
  opened = [];
  // Makes a function that notes where something opened and with what: open('tab') called with
  // 'CoachList' adds ['tab', 'CoachList']. The navigation methods below share two names, 'tab' and
  // 'page', so the tests don't depend on which method a section uses.
  const open =
    (where: string) =>
    (...asked: unknown[]) =>
      opened.push([where, ...asked]);
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      {
        provide: Navigation,
        useValue: {
          isFirst: true,
          isInTab: true,
          selectTab: open('tab'),
          openTab: open('tab'),
          pushOverTabs: open('page'),
          main: { push: open('page') },
        },
      },
      { provide: InAppBrowser, useValue: { open: open('browser') } },
    ],
  });
  // Gives the requests the start of their address, so that they match the keys of the responses,
  // such as 'POST /node/session/history'.
  TestBed.inject(SharedServices).setnodeURL('/node');
  // The currency and the banner's offers come from the phone's storage and not from the database.
  // They are stored before the page is created, so that its first look finds them. The currency is
  // stored as JSON text, the promotions as an object.
  const phone = TestBed.inject(PhoneStorage);
  await phone.set('Currency', JSON.stringify({ CurrencySymbol: '£', CurrencyCode: 'GBP' }));
  await phone.set('promotions', {
    dashboard: { enable: true, size: 1, placement: 1 },
    promotions: [{ Title: 'Bring a friend', ImageUrl: '/friend.svg', RedirectedUrl: '/friend' }],
  });
  await signInSam();
  page = TestBed.createComponent(dashboard);
  // The last section. It shows when those above it have loaded, or after the longest wait.
  await vi.waitFor(() => expect(texts('club-banner-section button')).toEqual(['Bring a friend']));
}

const element = () => page.nativeElement as HTMLElement;
const headings = () => [...element().querySelectorAll('h2')].map(({ textContent }) => textContent);

/**
 * Finds the first button whose label contains the name, or whose text does if it has no label. It
 * throws before any click if there is none, so it can be retried until the button appears without
 * tapping twice.
 */
function tap(name: string): void {
  const buttons = [...element().querySelectorAll('button')];
  const named = buttons.find((one) => (one.ariaLabel ?? one.textContent)?.includes(name));
  if (!named) throw new Error(`There is no ${name}`);
  named.click();
}

it("shows the family's bookings, then the club's news and offers", async () => {
  await openHome();
  expect(headings()).toEqual([
    'Holiday Camp',
    'School Sessions',
    'Tournament',
    'Events',
    'Our Team',
    'My Profile',
    'Billing',
    'League won',
    'Warm up',
  ]);
  // Martin is left out because he isn't active, and Tessa because her record names no venue.
  expect(texts('club-our-team-section li')).toEqual(['Ben']);
  // The paid shirt is left out. The grip, whose payment is still being verified, stays in the list
  // but already counts as paid.
  expect(texts('club-bills-section .card')).toEqual([
    '05MarSamBalls£9.50Pending',
    '05MarSamGripPaid',
  ]);
  // The browser gives an iframe's address in full, so the relative one from the record is resolved
  // in the same way before they are compared.
  const video = new URL('/warm-up.svg', document.baseURI).href;
  await vi.waitFor(() => expect(element().querySelector('iframe')?.src).toBe(video));
  expect(TestBed.inject(SharedServices).getCompanyName()).toBe('Corvantis');
  // The points and counts come from requests, which may be answered after the sections have
  // appeared. With 100 points to the pound, 250 are worth £2.50.
  await vi.waitFor(() => {
    expect(texts('club-loyalty-card-section button')).toEqual(['250 Stars Sam Hartley£2.50']);
    expect(texts('.tile')).toEqual(['3 Group Sessions', '1 School Sessions', '0 Holiday Camp']);
  });
});

// Each row lists everything that the tap opens, in order. 'MH' are Mia Hartley's initials; her tap
// selects a tab and then opens a page. Grip opens nothing, as its payment is being verified.
it.each<{ tapped: string; opens: unknown[][] }>([
  { tapped: 'Stars', opens: [['page', 'LoyaltyProfile']] },
  {
    tapped: 'Easter',
    opens: [
      [
        'page',
        'BookedCampDetails',
        { CampDetails: expect.objectContaining({ $key: 'easter', key: 'mia' }), Page: 'Dashboard' },
      ],
    ],
  },
  {
    tapped: 'Oakfield',
    opens: [
      [
        'page',
        'SchoolSessionDetialsDashboard',
        {
          SchoolSession: expect.objectContaining({ $key: 'owed', MemberKey: 'mia' }),
          MemberObject: { FirstName: 'Mia Hartley', LastName: '' },
        },
      ],
    ],
  },
  { tapped: 'St Brides', opens: [['page', 'BookedSchoolSessionDetails', expect.anything()]] },
  {
    tapped: 'Junior Open',
    opens: [['page', 'TournamentDetailsPage', { TournamentKey: 'open', MemberKey: 'mia' }]],
  },
  {
    tapped: 'Quiz',
    opens: [
      ['page', 'EventmemberdetsPage', { eventdets: expect.objectContaining({ Key: 'tickets' }) }],
    ],
  },
  { tapped: 'Group Sessions', opens: [['tab', 'SessionList']] },
  { tapped: 'Ben', opens: [['tab', 'CoachList']] },
  {
    tapped: 'MH',
    opens: [
      ['tab', 'FamilyMember'],
      ['page', 'FamilyMember'],
    ],
  },
  {
    tapped: 'Balls',
    opens: [
      [
        'page',
        'BillingPage',
        { Bill: expect.objectContaining({ Key: 'balls', ClubKey: 'riverside' }) },
      ],
    ],
  },
  { tapped: 'Grip', opens: [] },
  {
    tapped: 'League won',
    opens: [['page', 'NewsEvents', { fromPage: 'dashboard', rootNavCtrl: expect.anything() }]],
  },
  {
    tapped: 'Bring a friend',
    opens: [['browser', '/friend', 'Bring a friend']],
  },
  { tapped: 'Challenge(s) for Approval', opens: [['page', 'Performance']] },
  { tapped: 'Chat', opens: [['page', 'MembergroupchatPage']] },
])('a tap on $tapped opens $opens', async ({ tapped, opens }) => {
  await openHome();
  // Some buttons, such as the one for challenges, appear only after a service has answered, so the
  // tap is retried until it finds its button.
  await vi.waitFor(() => tap(tapped));
  // Compares the whole list, so a tap that opens anything more fails too.
  expect(opened).toEqual(opens);
});

it.each<{ view?: Json; without: string[] }>([
  { view: undefined, without: [] },
  { view: { Coach: true }, without: ['Group Sessions', 'My Profile'] },
  { view: { SessionCount: true, Family: true }, without: ['Our Team'] },
])("hides $without if the club's settings are $view", async ({ view, without }) => {
  // Null leaves the club without a choice of sections, and HomeRecords then switches all of them
  // on.
  await openHome({ records: { 'ParentClub/Type2/pc/DashboardView': view ?? null } });
  const shown = element().textContent!;
  const switched = ['Group Sessions', 'Our Team', 'My Profile'];
  // Collects the sections that are missing, so the comparison also proves that the others show.
  // With only Coach switched on, Our Team is there and the other two are left.
  expect(switched.filter((section) => !shown.includes(section))).toEqual(without);
});

it('shows no points until they have loaded', async () => {
  // Assigned inside the promise below, whose callback runs at once, so it is set before anything
  // can call it.
  let respond!: (response: object) => void;
  const response = new Promise((resolve) => (respond = resolve));
  await openHome({ responses: { [`GET ${clubSettings.nestURL}/loyalty/sam`]: response } });
  const card = () => texts('club-loyalty-card-section button');
  // The card is already there with its name while the request is open, but has neither points nor
  // an amount. A dash would mean that the request has failed.
  expect(card()).toEqual(['Stars Sam Hartley']);
  respond({ data: { updatedBalance: 250 } });
  await vi.waitFor(() => expect(card()).toEqual(['250 Stars Sam Hartley£2.50']));
});

it("leaves out what can't be read", async () => {
  allowLoggedError('A read failed');
  // Covers three ways in which a service can fail: an error status, no connection, and a response
  // that carries errors instead of data. The refused paths are those of the news, the team, the
  // bills and the events.
  await openHome({
    refused: ['News&Events', 'Coach', 'Billing/pc', 'Member/pc/riverside/sam/Events'],
    responses: {
      'POST /node/session/history': new Response('', { status: 500 }),
      [`GET ${clubSettings.nestURL}/loyalty/sam`]: new Error('No connection'),
      [`POST ${clubSettings.graphqlURL}`]: { errors: [{ message: 'Out of order' }] },
    },
  });
  // Only the sections with refused records are gone. The video stays, because it is read from a
  // path of its own and not with the news.
  expect(headings()).toEqual([
    'Holiday Camp',
    'School Sessions',
    'Tournament',
    'My Profile',
    'Warm up',
  ]);
  // A count that couldn't be loaded shows as a dash and not as 0, which the camps show for a real
  // answer.
  await vi.waitFor(() =>
    expect(texts('.tile')).toEqual(['– Group Sessions', '1 School Sessions', '0 Holiday Camp']),
  );
  expect(texts('club-loyalty-card-section button')).toEqual(['– Stars Sam Hartley–']);
  // The button for challenges is gone, since their number is unknown. The one that is left has no
  // text.
  expect(texts('club-floating-buttons button')).toEqual(['']);
});

it('asks the services again at each visit, but reads and shows nothing twice', async () => {
  await openHome();
  // Waits for the points, the three counts and the challenges, so that the first visit's requests
  // are all answered before they are counted. The s flag lets the pattern run across line breaks.
  await vi.waitFor(() => expect(element().textContent).toMatch(/250.*3.*1.*0.*2 Challenge/s));
  // The list of reads is copied, as the database could go on changing its own array and the
  // comparison below would then prove nothing.
  const before = { reads: [...database.openReads], shown: element().textContent };
  const requests = sent.length;
  TestBed.inject(PageVisits).markRevisited(document.body);
  // Exactly twice as many: each request is sent once more, and none is repeated beyond that.
  await vi.waitFor(() => expect(sent).toHaveLength(2 * requests));
  // The live reads are still the same ones, neither closed nor opened again, and the new answers
  // leave the text as it was.
  expect({ reads: database.openReads, shown: element().textContent }).toEqual(before);
  page.destroy();
  expect(database.openReads).toEqual([]);
});
