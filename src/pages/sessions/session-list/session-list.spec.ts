/*
 * Runs the session list against an in-memory database and mocked requests, and checks what a
 * member sees and which pages open. Before each test the setup builds a new database, the list of
 * opened pages and a signed-in member. A test first changes the records, if it needs to, and then
 * calls open, which stores the page for the helpers at the end. Most expectations compare the
 * names of the rows in their order on screen, or the reads that are still open in the database.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import {
  enter,
  findAll,
  findField,
  showPage,
  tap,
  textOf,
  texts,
} from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { SessionList } from './session-list.ts';

const ben = { CoachKey: 'ben', FirstName: 'Ben', LastName: 'Okoro', IsActive: true };
/**
 * Not active, which makes Ana the former coach: her session Clinic is missing from the list at
 * first.
 */
const ana = { CoachKey: 'ana', FirstName: 'Ana', LastName: 'Ruiz', IsActive: false };
/**
 * Serves as the key of the mocked response and as the filter on the sent requests, so the two
 * cannot differ.
 */
const locations = 'POST /nest/location/getplacedetails';

let database: MemoryDatabase;
let sent: readonly SentRequest[];
let opened: unknown[][];
let page: ComponentFixture<SessionList>;

// Three of the four venues are enabled. Of the five sessions, Over has ended, Clinic belongs to a
// former coach and Smashes is volleyball, which leaves Juniors and Doubles for the list at the
// start.
beforeEach(async () => {
  const venue = { IsEnable: true, MapLatitude: 51.4, MapLongitude: -0.9 };
  database = new MemoryDatabase({
    Club: {
      Type2: {
        pc: {
          riverside: { ...venue, ClubName: 'Riverside' },
          parklane: { ...venue, ClubName: 'Park Lane' },
          hilltop: { ...venue, ClubName: 'Hilltop' },
          closed: { ...venue, ClubName: 'Closed', IsEnable: false },
        },
      },
    },
    Activity: {
      pc: {
        riverside: { tennis: { ActivityName: 'Tennis', Coach: { ben, ana } } },
        parklane: {
          volleyball: { ActivityName: 'Volleyball', Coach: { ben } },
          tennis: { ActivityName: 'Tennis', Coach: { ben } },
        },
      },
    },
    Session: {
      pc: {
        riverside: {
          ben: { Group: { juniors: session('Juniors', 'Mon'), over: session('Over', 'Mon', -1) } },
          ana: { Group: { clinic: { ...session('Clinic', 'Wed'), CoachKey: 'ana' } } },
        },
        parklane: {
          ben: {
            Group: {
              doubles: { ...session('Doubles', 'Tue'), ClubKey: 'parklane', PaymentOption: '102' },
              smashes: {
                ...session('Smashes', 'Sat'),
                ClubKey: 'parklane',
                ActivityKey: 'volleyball',
              },
            },
          },
        },
      },
    },
    Coach: { Type2: { pc: { ben: { FirstName: 'Ben', LastName: 'Okoro', IsActive: true } } } },
    Menu: { Type2: { SessionMenu: { pc: { sessions: entry('Sessions', 0, 1) } } } },
  });
  // The counts for the cards come from this response and not from the database. Its category is
  // called Juniors, like one of the sessions, but its key is 'young'.
  sent = mockRequests({
    'GET /nest/session/sessionmemberappcount?parentclub=pc': {
      data: [
        {
          ActivityKey: 'tennis',
          ActivityName: 'Tennis',
          sessionCount: 3,
          category: [
            { ActivityCategoryKey: 'young', ActivityCategoryName: 'Juniors', sessionCount: 1 },
          ],
        },
      ],
    },
    [locations]: {
      data: [
        { clubKey: 'parklane', MapDetails: { location: { lat: 51.5, lng: 0 } } },
        { clubKey: 'hilltop', MapDetails: {} },
      ],
    },
  });
  opened = [];
  TestBed.configureTestingModule({ providers: provideTestPhone(database, opened) });
  await signInSam();
});

it('lists the sessions of the first activity at all venues, and opens them', async () => {
  await open();
  expect(names()).toEqual(['Juniors', 'Doubles']);

  await tap('Juniors', 'Doubles');
  // Doubles has the PaymentOption '102' and opens another page than Juniors, which has none. The
  // coach passed on is the entry from the activity, and not the record under Coach.
  expect(opened).toMatchObject([
    [
      'EnroleInSession',
      {
        SessionDetails: { Key: 'juniors', ClubName: 'Riverside' },
        CoachDetails: ben,
        ClubDetails: { $key: 'riverside' },
      },
    ],
    ['WeeklysesdetailsPage', { SessionDetails: { Key: 'doubles' } }],
  ]);
});

it("shows the coach's name and picture, and reads the whole record after a tap", async () => {
  const record = { FirstName: 'Ben', ProfileImageUrl: '/ben.svg', Title: 'Head coach' };
  database.records.merge('Coach/Type2/pc/ben', record);
  await open();
  expect(findAll<HTMLImageElement>('club-session-row img')[0]!.src).toMatch('/ben.svg');
  await tap('Ben');
  // Title is not shown in the row, so its presence here proves that the whole record was read.
  expect(opened).toMatchObject([
    ['CoachDetails', { coachInformation: { $key: 'ben', ...record } }],
  ]);
});

it('keeps one read open for each venue while the member switches between venues', async () => {
  await open();
  for (const venue of ['Riverside', 'Park Lane', 'Riverside', 'All', 'Park Lane']) {
    await enter('Venue', venue);
  }
  expect(names()).toEqual(['Doubles']);
  // Five changes of venue leave one session read for each enabled venue, and an activity read for
  // the last venue alone. The paths are sorted because the order of opening does not matter.
  expect(database.openReads.toSorted()).toEqual([
    'Activity/pc/parklane',
    'Member/pc/riverside/sam',
    'Session/pc/hilltop',
    'Session/pc/parklane',
    'Session/pc/riverside',
  ]);
  page.destroy();
  // Nothing may stay open once the page has gone.
  expect(database.openReads).toEqual([]);
});

it('shows changes, and lists each session once', async () => {
  await open();
  database.records.write('Session/pc/riverside/ben/Group/juniors/SessionName', 'Young players');
  await waitUntilStable(page);
  expect(names()).toEqual(['Young players', 'Doubles']);

  await enter('Venue', 'Park Lane');
  await enter('Venue', 'All');
  // Going to one venue and back to all must not add its rows a second time.
  expect(names()).toEqual(['Young players', 'Doubles']);
});

it('starts again at each visit, and only then accepts that a venue has no sessions', async () => {
  await open();
  await enter('Venue', 'Park Lane');
  database.records.write('Session/pc/parklane', null);
  await waitUntilStable(page);
  // The sessions have just been deleted, but the row stays until the next visit.
  expect(names()).toEqual(['Doubles']);

  await visitAgain();
  // The visit also resets the venue: Juniors is at Riverside, while Park Lane was chosen before.
  expect(names()).toEqual(['Juniors']);
  // A visit has to replace the reads. If it added to those of the chosen venue, there would be
  // more than four.
  expect(database.openReads).toHaveLength(4);
});

it('sends a school member to the schools, because the list is empty for them', async () => {
  await signInSam({ IsSchoolMember: true });
  await open();
  expect(text()).toContain('No Sessions Available');
  // No read is even started for a school member.
  expect(database.openReads).toEqual([]);
  await tap('Find a session at a school');
  expect(opened).toEqual([['School']]);
});

it('shows that a venue has no sessions', async () => {
  await open();
  await enter('Venue', 'Hilltop');
  expect(text()).toContain('No Sessions Available');
});

it("lists a former coach's sessions once the activity is chosen", async () => {
  await open();
  await enter('Activity', 'Volleyball');
  expect(names()).toEqual(['Smashes']);
  // Tennis was already selected at the start, but without Clinic. Going through Volleyball makes
  // it a choice of the member, and then the former coach's session is listed too.
  await enter('Activity', 'Tennis');
  expect(names()).toEqual(['Juniors', 'Doubles', 'Clinic']);
  await enter('Coach', 'Ana Ruiz');
  expect(names()).toEqual(['Clinic']);
});

it('names the filters that were active when a search finds nothing', async () => {
  await open();
  // Smashes does exist, but it is volleyball, so the Tennis filter hides it and the message has to
  // name that filter.
  await search('smash');
  expect(text()).toContain('Nothing found in Tennis');
  await enter('Venue', 'Park Lane');
  await enter('Coach', 'Ben Okoro');
  // Entered after the filters, because choosing a filter clears the search. Juniors is at
  // Riverside and so cannot be found at Park Lane.
  await search('juniors');
  expect(text()).toContain('Nothing found in Tennis at Park Lane with Ben Okoro');
});

// One damaged record must not break the list. Depending on the damage its row is left out or still
// shown, but Doubles appears in each case. In the last case a plain text takes the place of the
// whole record.
it.each([
  { odd: 'a number for its days', path: 'Days', value: 5, shown: ['Doubles'] },
  { odd: 'a list of days', path: 'Days', value: ['Mon', 'Thu'], shown: ['Juniors', 'Doubles'] },
  { odd: 'a list for its places', path: 'Member', value: [true], shown: ['Juniors', 'Doubles'] },
  { odd: 'no fields', path: '', value: 'cancelled', shown: ['Doubles'] },
])('lists $shown if the record of a session has $odd', async ({ path, value, shown }) => {
  database.records.write(`Session/pc/riverside/ben/Group/juniors/${path}`, value);
  await open();
  expect(names()).toEqual(shown);
});

// The changes are functions, because the table is built before any page is open.
it.each([
  { when: 'another filter is chosen', change: () => enter('Coach', 'Ben Okoro') },
  { when: 'the next visit', change: () => visitAgain() },
])('keeps the search until $when', async ({ change }) => {
  await open();
  await search('doub');
  expect(names()).toEqual(['Doubles']);
  await change();
  expect(names()).toEqual(['Juniors', 'Doubles']);
  expect(findField('Search').value).toBe('');
});

it.each([
  { who: 'a club member who has just signed up', IsEnable: true, price: '60.00' },
  { who: 'a non-member', IsEnable: false, price: '75.00' },
])('shows $who the price of $price', async ({ IsEnable, price }) => {
  const juniors = 'Session/pc/riverside/ben/Group/juniors';
  // Juniors gets two prices, and IsEnable on the member's record decides which one applies.
  // Juniors is the first row, so the first amount on the page is its price.
  database.records.merge(juniors, { SessionFee: 60, SessionFeeForNonMember: 75 });
  database.records.write('Member/pc/riverside/sam', { FirstName: 'Sam', IsEnable });
  await open();
  expect(texts('club-session-row .money')[0]).toContain(price);
});

// Without the snapshot the rows arrive venue by venue. Doubles is at Park Lane and has loaded, but
// it is held back, because Juniors from the slow Riverside still has to go above it. The heading
// gives no number until all venues are in.
it('first shows only rows that cannot move, and adds the others later', async () => {
  const early = { ...session('Early birds', 'Mon'), ClubKey: 'parklane' };
  database.records.write('Session/pc/parklane/ben/Group/early', early);
  database.slowReads = ['Session/pc/riverside'];
  refuseSnapshot();
  await open();
  expect([heading(), ...names()]).toEqual(['Sessions', 'Early birds']);
  await search('doub');
  // A search does not reveal the row that is held back either.
  expect(names()).toEqual([]);

  database.slowReads = [];
  await waitUntilStable(page);
  expect([heading(), ...names()]).toEqual(['1 session', 'Doubles']);
  await search('');
  // Clearing the search brings back all three, with Juniors between the two rows from Park Lane.
  expect([heading(), ...names()]).toEqual(['3 sessions', 'Early birds', 'Juniors', 'Doubles']);
});

it('loads the sessions of a chosen venue before the others', async () => {
  database.slowReads = ['Session/pc/hilltop', 'Session/pc/parklane'];
  refuseSnapshot();
  await open();
  expect(names()).toEqual([]);
  await enter('Venue', 'Riverside');
  // With Riverside chosen its own sessions are enough for the rows and the count, although the
  // other two venues are still slow.
  expect([heading(), ...names()]).toEqual(['1 session', 'Juniors']);
});

it('shows all sessions at once, but loads live updates only on a visible page', async () => {
  database.slowReads = ['Session/pc/hilltop'];
  await open();
  // Stands for a page that lies hidden under another one.
  page.nativeElement.classList.add('ion-page-hidden');
  database.slowReads = [];
  await waitUntilStable(page);
  // Both rows and the count are there without a live read of Riverside, so they come from the
  // single request for all venues.
  expect([heading(), ...names()]).toEqual(['2 sessions', 'Juniors', 'Doubles']);
  expect(database.openReads).not.toContain('Session/pc/riverside');

  // The page has to be visible again before the visit, or the live reads would still wait.
  page.nativeElement.classList.remove('ion-page-hidden');
  await visitAgain();
  database.records.write('Session/pc/riverside/ben/Group/juniors/SessionName', 'Seniors');
  await waitUntilStable(page);
  expect(names()).toEqual(['Seniors', 'Doubles']);
});

it('waits for a late response', async () => {
  database.online = false;
  await open();
  // Polls for the text, because the message may appear some time after the page has opened.
  await vi.waitFor(() => expect(text()).toContain('Fetching Sessions'));
  database.online = true;
  await waitUntilStable(page);
  expect(names()).toEqual(['Juniors', 'Doubles']);
});

// A refused path covers everything below it: 'Session' stops all venues, the longer path stops
// Riverside alone and leaves the row from Park Lane.
it.each([
  { refused: 'Club', shown: [] },
  { refused: 'Activity', shown: [] },
  { refused: 'Session', shown: [] },
  { refused: 'Session/pc/riverside', shown: ['Doubles'] },
])(
  'shows $shown when the read of $refused is refused, and all sessions after a retry',
  async ({ refused, shown }) => {
    allowLoggedError('A read failed');
    database.failingReads = [refused];
    await open();
    expect(names()).toEqual(shown);
    // The retry is tested just for the cases that begin with an empty list.
    if (shown.length) return;
    database.failingReads = [];
    await tap('Try again');
    expect(names()).toEqual(['Juniors', 'Doubles']);
  },
);

// Buttons follow Sequence and not the order in the record, so Groups with 1 comes before Sessions
// with 2, and its view opens first. Its code is the text '2' and has to work like the number. An
// entry that is switched off gets no button.
it.each([
  { when: 'the club has no menu', menu: [], buttons: [], shown: 'sessions available' },
  {
    when: 'the first entry opens the categories',
    menu: [entry('Sessions', 0, 2), entry('Groups', '2', 1)],
    buttons: ['Groups', 'Sessions'],
    shown: 'Juniors',
  },
  {
    when: 'an entry is switched off',
    menu: [entry('Venues', 1, 2), { ...entry('Sessions', 0, 1), IsEnable: false }],
    buttons: ['Venues'],
    shown: 'Park Lane',
  },
  {
    when: 'the code of its entry is unknown',
    menu: [entry('Maps', 5, 1)],
    buttons: ['Maps'],
    shown: '',
  },
])('starts with "$shown" when $when', async ({ menu, buttons, shown }) => {
  // The spread turns the array into an object with the keys 0 and 1, so the menu is stored as a
  // record with keys.
  database.records.write('Menu/Type2/SessionMenu/pc', { ...menu });
  await open();
  expect(texts('nav button')).toEqual(buttons);
  expect(texts('main')[0]).toContain(shown);
});

it('opens the sessions of an activity, a category and a venue', async () => {
  const menu = { a: entry('Activities', 3, 1), b: entry('Groups', 2, 2), c: entry('Venues', 1, 3) };
  database.records.write('Menu/Type2/SessionMenu/pc', menu);
  // Moves Juniors from 'others' into the category of the card, so that the Groups case finds
  // exactly one session.
  database.records.write('Session/pc/riverside/ben/Group/juniors/ActivityCategoryKey', 'young');
  await open();
  const cases = [
    { entry: 'Activities', card: 'Tennis', sessions: ['Juniors', 'Doubles', 'Clinic'] },
    { entry: 'Groups', card: 'Juniors', sessions: ['Juniors'] },
    { entry: 'Venues', card: 'Park Lane', sessions: ['Doubles'] },
  ];
  // All cases use the same page, so a later entry must not keep the filter of an earlier one.
  // Clinic appears under Activities because tapping the card chooses Tennis.
  for (const { entry, card, sessions } of cases) {
    await tap(entry, card);
    expect(names()).toEqual(sessions);
  }
});

it('requests the missing locations of venues, and saves only those that were found', async () => {
  for (const venue of ['parklane', 'hilltop']) {
    database.records.merge(`Club/Type2/pc/${venue}`, { MapLatitude: null });
  }
  await open();
  const requested = sent.filter(({ endpoint }) => endpoint === locations);
  // An array has to match in length, so this proves a single request with two venues. Riverside
  // still has its location and is not asked for.
  expect(requested).toMatchObject([
    {
      body: {
        addressList: [{ clubKey: 'hilltop' }, { clubKey: 'parklane', clubName: 'Park Lane' }],
      },
    },
  ]);
  const venues = database.records.read('Club/Type2/pc');
  // A longitude of 0 is a real place and has to be saved, not taken for a missing value.
  expect(venues).toMatchObject({ parklane: { MapLatitude: 51.5, MapLongitude: 0 } });
  expect(venues).not.toHaveProperty('hilltop.MapLatitude');
});

async function open(): Promise<void> {
  page = await showPage(SessionList);
}

/** Makes the single request for the sessions of all venues fail. */
function refuseSnapshot(): void {
  // Leaves the page with the separate reads of the venues, whose timing and order a test can then
  // control.
  vi.spyOn(database, 'fetchCompressed').mockRejectedValue(new Error('Permission denied'));
}

function search(text: string): Promise<void> {
  return enter('Search', text);
}

async function visitAgain(): Promise<void> {
  // Marks the existing page as visited again and does not create a new one, as when a member
  // returns to it.
  TestBed.inject(PageVisits).markRevisited(page.nativeElement);
  await waitUntilStable(page);
}

function names(): string[] {
  return texts('club-session-row .open');
}

function heading(): string {
  return texts('h2')[0]!;
}

function text(): string {
  return textOf(page.nativeElement as HTMLElement);
}

/**
 * The end date counts from today, so the tests do not go out of date: 30 days ahead by default,
 * and -1 for a session that ended yesterday. The keys default to Riverside, Ben and Tennis, so a
 * session stored elsewhere has to override them to match its path.
 */
function session(SessionName: string, Days: string, daysLeft = 30) {
  return {
    SessionName,
    Days,
    ClubKey: 'riverside',
    CoachKey: 'ben',
    ActivityKey: 'tennis',
    ActivityCategoryKey: 'others',
    IsActive: true,
    EndDate: addDays(today(), daysLeft),
  };
}

/**
 * In these tests code 0 opens the sessions, 1 the venues, 2 the categories and 3 the activities.
 * Sequence sets the position of the button.
 */
function entry(DisplayName: string, Code: number | string, Sequence: number) {
  return { DisplayName, Code, Sequence, IsEnable: true, Icon: 'calendar' };
}
