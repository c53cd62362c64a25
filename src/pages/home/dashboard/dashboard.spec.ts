/*
 * Tests the home screen against an in-memory database, mainly the family's sessions: their order,
 * live changes, failed or late reads, and what a tap opens. Each test calls openHome first, which
 * fills the database, signs Sam in and creates the page. The test then changes records, or which
 * reads are slow or fail, and waits until the screen has followed. The database and the page are
 * shared variables that openHome replaces, while the navigation mock lives on and is cleared
 * before each test.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import type { StoredUser } from '../../../club/member/account/login-record.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { DATABASE } from '../../../services/cloud/database.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { tap, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { dashboard } from './dashboard.ts';

/**
 * The path above the family's records. It must match the nesting in openHome, because the tests
 * write below it.
 */
const family = 'Member/pc/riverside';
/**
 * The fields that the test sessions share. The end date is counted from today, so that the
 * sessions don't drop off the home screen as ended, whenever the tests run.
 */
const tennis = {
  IsActive: true,
  EndDate: addDays(today(), 30),
  Days: 'Tue',
  ActivityKey: 'tennis',
  ClubKey: 'riverside',
  AmountPayStatus: 'Due',
  SessionFee: '84.00',
  AmountDue: '84.00',
};

let database: MemoryDatabase;
let page: ComponentFixture<dashboard>;
/**
 * Stands in for both openTab and pushOverTabs, so these tests check what opens but not in which of
 * the two ways.
 */
const push = vi.fn();

/** The home screen of Sam, the parent of Ann and Ben, with an upcoming event. */
async function openHome(
  reads: { slowReads?: string[]; failingReads?: string[] } = {},
  user: Partial<StoredUser> = {},
) {
  // Squad is Sam's own session, Red is Ann's and Green is Ben's. The tests rely on this order: the
  // parent first, then the children by key.
  database = new MemoryDatabase({
    ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } },
    Club: { Type2: { pc: { riverside: { ClubName: 'Riverside', IsEnable: true } } } },
    Member: {
      pc: {
        riverside: {
          sam: {
            FirstName: 'Sam',
            FamilyMember: { ann: { FirstName: 'Ann' }, ben: { FirstName: 'Ben' } },
            Session: { squad: { ...tennis, SessionName: 'Squad' } },
            Events: {
              quiz: { a: { EventName: 'Quiz', StartDate: today(), EndDate: tennis.EndDate } },
            },
          },
          ann: { Session: { red: { ...tennis, SessionName: 'Red' } } },
          ben: { Session: { green: { ...tennis, SessionName: 'Green' } } },
        },
      },
    },
  });
  // Must come before the page is created, so that its first reads already are slow or fail.
  Object.assign(database, reads);
  mockRequests({});
  TestBed.configureTestingModule({
    providers: [
      { provide: DATABASE, useValue: database },
      {
        provide: Navigation,
        useValue: { isFirst: true, isInTab: true, openTab: push, pushOverTabs: push },
      },
    ],
  });
  // The page's records take the member when they are constructed, so signing in has to come first.
  await signInSam(user);
  page = TestBed.createComponent(dashboard);
}

const sessions = () => texts('club-sessions-section .who b + span');
/**
 * Takes a function, so that each attempt reads the screen anew until it equals the value.
 */
const shows = (wanted: () => unknown, value: unknown) =>
  vi.waitFor(() => expect(wanted()).toEqual(value));

beforeEach(() => {
  // Several tests below make reads fail on purpose, which logs this error.
  allowLoggedError('A read failed');
  push.mockClear();
});

it("lists the member's places before the children's, whichever arrive first", async () => {
  // Ann's record is held back, so Green arrives before Red. Once it is released, Red has to go
  // between the other two and not to the end.
  await openHome({ slowReads: [`${family}/ann`] });
  await shows(sessions, ['Squad', 'Green']);
  database.slowReads = [];
  await shows(sessions, ['Squad', 'Red', 'Green']);
});

it('follows changes in the family, and lists nothing twice', async () => {
  await openHome();
  await shows(sessions, ['Squad', 'Red', 'Green']);
  database.records.write(`${family}/ann/Session/red/IsActive`, false);
  database.records.write(`${family}/ben/Session/orange`, { ...tennis, SessionName: 'Orange' });
  await shows(sessions, ['Squad', 'Green', 'Orange']);
  // Ben's own record stays in the database. Taking him out of Sam's family is enough to remove
  // both Green and Orange.
  database.records.write(`${family}/sam/FamilyMember/ben`, null);
  await shows(sessions, ['Squad']);
  page.destroy();
  // Leaving the page must end its live reads, also those of Ben, who left the family earlier.
  expect(database.openReads).toEqual([]);
});

it.each([
  { problem: "can't be read", reads: { failingReads: [`${family}/ann`] } },
  { problem: 'never arrives', reads: { slowReads: [`${family}/ann`] } },
])("shows the rest when a child's record $problem", async ({ reads }) => {
  // Either way Ann's Red is missing, but the others must show. If her record never arrives, Events
  // can only follow when the longest wait in SectionReveal is over.
  await openHome(reads);
  await shows(sessions, ['Squad', 'Green']);
  await shows(() => texts('h2').slice(0, 2), ['My Sessions', 'Events']);
});

it("offers to try again when the family can't be read, and shows the rest", async () => {
  await openHome();
  database.failingReads = [family];
  await shows(() => texts('.tile').length, 3);
  await shows(() => texts('club-list-status b'), ["We can't reach the club"]);

  // The reads must work again before the tap, as the button starts a new attempt. Its success also
  // has to remove the message.
  database.failingReads = [];
  page.nativeElement.querySelector('club-list-status button').click();
  await shows(sessions, ['Squad', 'Red', 'Green']);
  expect(texts('club-list-status b')).toEqual([]);
});

it.each<{ family: string; places: Json; shown: string[] }>([
  { family: 'has no sessions', places: {}, shown: ['My Sessions', 'Events'] },
  {
    family: 'only has school sessions',
    places: { SchoolSession: { oakfield: tennis } },
    shown: ['School Sessions', 'Events'],
  },
])('starts with $shown when the family $family', async ({ places, shown }) => {
  await openHome();
  // The path constant is meant here, not the field of the same name in the table above, which only
  // serves the title. Ann's whole record is replaced, so her Red goes as well.
  database.records.write(`${family}/sam/Session`, null);
  database.records.write(`${family}/ann`, places);
  database.records.write(`${family}/ben`, null);
  await shows(() => texts('h2').slice(0, 2), shown);
  // The message belongs to My Sessions. With a school session the family has a place, so neither
  // that section nor its message shows.
  expect(texts('club-list-status b')).toEqual(
    shown[0] === 'My Sessions' ? ['No current sessions'] : [],
  );
});

it.each([
  { joined: {}, shown: 'My Sessions', find: 'Find a session', opens: 'SessionList' },
  {
    joined: { IsSchoolMember: true },
    shown: 'School Sessions',
    find: 'Find a session',
    opens: 'School',
  },
  {
    joined: { IsHolidayCampMember: true },
    shown: 'Holiday Camp',
    find: 'Find a camp',
    opens: 'HolidayCampList',
  },
])('helps a member without places who joined as $joined to $find', async (member) => {
  // The flags go into the stored login, not into the database. They alone can decide which section
  // shows, since the next step leaves Sam without places or children.
  await openHome({}, member.joined);
  database.records.write(family, { sam: { FirstName: 'Sam' } });
  await vi.waitFor(() => tap(member.find));
  expect(texts('h2')[0]).toBe(member.shown);
  expect(push).toHaveBeenCalledExactlyOnceWith(member.opens);
});

it('never adds a section above one that already shows', async () => {
  // Events has nothing to wait for itself, but it stands below My Sessions, which isn't complete
  // until Ben's record arrives. If it showed early, Green would push it down.
  await openHome({ slowReads: [`${family}/ben`] });
  await shows(sessions, ['Squad', 'Red']);
  expect(texts('h2')).toEqual(['My Sessions']);
  database.slowReads = [];
  await shows(() => texts('h2').slice(0, 2), ['My Sessions', 'Events']);
});

it.each<{ odd: string; change: Record<string, Json>; shown?: string[] }>([
  { odd: 'a number as its time', change: { 'ann/Session/red/StartTime': 17 } },
  { odd: 'a list as its days', change: { 'ann/Session/red/Days': ['Tue', 'Thu'] } },
  { odd: 'a map as its end date', change: { 'sam/Session/squad/EndDate': { day: 5 } } },
  {
    odd: 'installments with gaps',
    change: {
      'ann/Session/red/PaymentOption': 104,
      'ann/Session/red/Installment': { 1: { IsActive: true }, 3: 'paid' },
    },
  },
  {
    odd: 'a text in place of its fields',
    change: { 'ann/Session/red': 'left' },
    shown: ['Squad', 'Green'],
  },
  { odd: 'invalid events', change: { 'sam/Events': { quiz: 'sold out', fair: { a: 3 } } } },
])('still shows the family’s sessions when a record has $odd', async ({ change, shown }) => {
  await openHome();
  for (const [path, value] of Object.entries(change)) {
    // The paths in the table start below the family, so 'ann/Session/red/Days' changes a single
    // field of Red.
    database.records.write(`${family}/${path}`, value);
  }
  // The tiles belong to a lower section. Waiting for them shows that the odd record didn't stop
  // the rest of the screen, and the sessions must be right by then.
  await shows(() => texts('.tile').length, 3);
  expect(sessions()).toEqual(shown ?? ['Squad', 'Red', 'Green']);
});

it('opens a place together with everything that can be paid with it', async () => {
  await openHome();
  await shows(sessions, ['Squad', 'Red', 'Green']);
  page.nativeElement.querySelector('club-sessions-section button').click();
  // All three sessions are due, so each can be paid together with the tapped one. The tapped Squad
  // comes first, and AllSession holds the two others.
  const dues = ['sam', 'ann', 'ben'].map((MemberKey) => expect.objectContaining({ MemberKey }));
  expect(push).toHaveBeenCalledExactlyOnceWith('SessionDetialsDashboard', {
    SelectedSession: expect.objectContaining({ $key: 'squad', ClubName: 'Riverside' }),
    sessionDetails: dues,
    AllSession: dues.slice(1),
    SessionDetailsForMailPurpose: dues,
  });
});

it("opens a child's place at another venue than the parent's, to be paid there", async () => {
  await openHome();
  const place = { ...tennis, SessionName: 'Orange' };
  database.records.write('Member/pc/parklane/ben/Session/orange', place);
  // The child's own venue is searched in addition to the parent's: Orange is found at parklane,
  // while Green at riverside stays in the list.
  database.records.write(`${family}/sam/FamilyMember/ben/ClubKey`, 'parklane');
  await shows(sessions, ['Squad', 'Red', 'Green', 'Orange']);
  page.nativeElement.querySelector('li:last-child club-place-card button').click();
  // Each payable place has to carry the venue where it is stored, as one list now mixes two of
  // them.
  expect(push).toHaveBeenCalledWith(
    'SessionDetialsDashboard',
    expect.objectContaining({
      SelectedSession: expect.objectContaining({ $key: 'orange', MemberClubKey: 'parklane' }),
      sessionDetails: expect.arrayContaining([
        expect.objectContaining({ SessionKey: 'orange', MemberClubKey: 'parklane' }),
        expect.objectContaining({ SessionKey: 'green', MemberClubKey: 'riverside' }),
      ]),
    }),
  );
});

it('has shortcuts at the bottom if the club has no tabs', async () => {
  await openHome();
  const shortcuts = () => texts('club-shortcut-bar button').length;
  expect(shortcuts()).toBe(0);
  TestBed.inject(SharedServices).setScrollableTabView(false);
  // The first page was created with tabs and shows no shortcuts. A second one is created after the
  // setting has changed, so that it starts with the new value.
  page = TestBed.createComponent(dashboard);
  await shows(shortcuts, 4);
});
