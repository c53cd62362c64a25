/*
 * Tests the court grid through what a member sees and taps, with a database in memory and web
 * requests that wait until a test responds. `open` creates the grid and answers its first request
 * for slots. After that, tests answer later requests in an order of their own to imitate slow or
 * late responses. `requests`, `opened` and `database` are filled anew before each test and show
 * what the grid asked for, passed on and stored.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { dayKey } from '../../club/court/day-key.ts';
import { addDays, today } from '../../services/calendar/calendar-day.ts';
import { PageVisits } from '../../services/navigation/page-visits.ts';
import { comeBackAfter } from '../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { mockPendingRequests, type PendingRequest } from '../../testing/mock-pending-requests.ts';
import { provideTestPhone } from '../../testing/provide-test-phone.ts';
import { enter, findControl, tap, texts, toasts } from '../../testing/screen.ts';
import { signInSam } from '../../testing/sign-in.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { CourtGrid } from './court-grid.ts';

/**
 * With slots of 60 minutes, these rules let a member hold three in a day and four in all. Several
 * tests count on exactly these limits.
 */
const setup = {
  CourtDuration: 60,
  MaxBookinginaDay: 3,
  MaximumNumberofHoursInAdvance: 4,
  AdvanceBookingAllowed: 7,
  IsAllowNonMember: false,
};
const court = (CourtName: string, Surface: string) => ({ CourtName, Surface, IsActive: true });
/**
 * A free hour at a price of 9. `more` comes last, so it can override any field, even with
 * undefined.
 */
const slot = (hour: number, more: object = {}) => ({
  StartHour: hour,
  StartMin: '00',
  EndHour: hour + 1,
  EndMin: '00',
  Price: 9,
  IsEnable: true,
  ...more,
});

let database: MemoryDatabase;
let requests: readonly PendingRequest[];
let opened: unknown[][];
let grid: ComponentFixture<CourtGrid>;

/**
 * Filters anew at each call, so it also finds requests made since the last one. Their positions
 * follow the order in which they were sent.
 */
const slotRequests = () => requests.filter(({ path }) => path === 'getmulticourtslot');
/**
 * Gives both courts the same hours, so a row of the table has one time for both.
 */
const theDay = (hours: readonly object[] = [slot(9), slot(10), slot(11)], rules: object = {}) => ({
  bookingDetails: { ...setup, ...rules },
  allCourtSlots: { one: { slots: hours }, two: { slots: hours } },
});
const element = () => grid.nativeElement as HTMLElement;
/**
 * Counts free slots that are pressed on the screen, whereas `holds` reads the keys stored in the
 * database. A test may need both, since a hold can outlast what the screen shows.
 */
const held = () => texts('[aria-pressed=true].free').length;
const holds = (courtKey: string, day = today()) =>
  Object.keys(database.records.read(`CourtBooking/BlockCourt/${courtKey}/${dayKey(day)}`) ?? {});

/**
 * The index counts days from the first in the strip, so 0 is today.
 */
async function tapDay(index: number): Promise<void> {
  element().querySelectorAll<HTMLElement>('club-day-strip button')[index]!.click();
  await waitUntilStable(grid);
}

/** Opens the grid and responds to its first request for slots. */
async function open(data: unknown = theDay()): Promise<void> {
  grid = TestBed.createComponent(CourtGrid);
  // Elements can take the focus only inside the document, and the tests for arrow keys and focus
  // depend on that.
  document.body.append(element());
  await vi.waitFor(() => expect(slotRequests()).toHaveLength(1));
  slotRequests()[0]!.respond(data);
  await waitUntilStable(grid);
}

// Only `Date` is faked. Timers stay real, so `vi.waitFor` and the waits for stability still
// progress.
beforeEach(async () => {
  // A fixed date, so that the day doesn't change if the tests run at midnight.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 31, 8) });
  // Tennis has courts and chess has none, so the grid must skip chess. Hilltop has no activities
  // at all. The inactive setup has another default date, which would show up in the requested day
  // if it were used.
  database = new MemoryDatabase({
    Member: { pc: { riverside: { sam: { IsEnable: true, IsActive: true, IsChild: false } } } },
    Activity: {
      pc: {
        riverside: { chess: { ActivityName: 'Chess' }, tennis: { ActivityName: 'Tennis' } },
        hilltop: {},
      },
    },
    Court: {
      pc: {
        riverside: { tennis: { one: court('Court 1', 'Clay'), two: court('Court 2', 'Grass') } },
      },
    },
    StandardCode: {
      BookingSetup: {
        pc: {
          tennis: {
            old: { ClubKey: 'riverside', IsActive: false, DefaultCalenderDate: 5 },
            current: { ClubKey: 'riverside', ...setup },
          },
        },
      },
    },
  });
  requests = mockPendingRequests({
    venue: [
      { ClubKey: 'riverside', ClubName: 'Riverside' },
      { ClubKey: 'hilltop', ClubName: 'Hilltop' },
    ],
  });
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  // Comes after the providers are configured, since the testing module can't be configured once
  // something has been injected from it.
  await signInSam();
});

// The end is 1000 less than the key of the next midnight, so the range stays within one day.
it("requests the first activity with a court, at the member's price", async () => {
  await open();
  expect(Object.fromEntries(slotRequests()[0]!.query)).toEqual({
    date: today(),
    activityKey: 'tennis',
    clubKey: 'riverside',
    parentKey: 'pc',
    courtKey: 'all',
    isMember: 'true sam',
    day: expect.stringMatching(/^[A-Z][a-z]{2}$/),
    startDate: `${dayKey(today(), 'midnight')}`,
    endDate: `${dayKey(addDays(today(), 1), 'midnight') - 1000}`,
  });
  expect(texts('thead th')).toEqual(['Court 1 Clay', 'Court 2 Grass']);
  expect(texts('tbody th')).toEqual(['9:00 10:00', '10:00 11:00', '11:00 12:00']);
});

// Court 2 starts half an hour later than Court 1, so one time per row wouldn't fit and each cell
// shows its own. Cells are read row by row, and the last is empty because Court 2 has no second
// slot.
it("marks free, booked and closed slots, and shows their times if the courts' differ", async () => {
  const taken = { IsEnable: false, MemberName: 'Mia H', MemberKey: 'mia' };
  await open({
    ...theDay(),
    allCourtSlots: {
      one: { slots: [slot(9, { Price: '0 €', text: 'Free' }), slot(10, { IsEnable: false })] },
      two: { slots: [{ ...slot(9), StartMin: 30, EndMin: 30, ...taken, MemberKey: 'admin' }] },
    },
  });
  expect(texts('tbody td')).toEqual([
    '9:00 - 10:00 Free',
    '9:30 - 10:30 Mia H',
    '10:00 - 11:00 Booked',
    '',
  ]);
  expect(['free', 'taken', 'closed'].map((state) => texts(`.${state}`).length)).toEqual([1, 1, 1]);
});

// A missing, an empty and a negative price all become 0. An empty text falls back to "Free", while
// a text of the club's own is kept. Three slots of an hour just fit the daily limit of 3.
it('shows slots without a price as free, and passes them on with a price of 0', async () => {
  const slots = [
    slot(9, { Price: undefined }),
    slot(10, { Price: '', text: 'Club night' }),
    slot(11, { Price: -5, text: '' }),
  ];
  await open(theDay(slots));
  expect(texts('td:nth-child(2)')).toEqual(['Free', 'Club night', 'Free']);
  await tap('Court 1, 9:00 - 10:00, Free', 'Court 1, 10:00 - 11:00, Club night');
  await tap('Court 1, 11:00 - 12:00, Free', 'Continue');
  expect(opened[0]![1]).toMatchObject({
    amountInfo: 0,
    bookingInfo: [{ Price: 0 }, { Price: 0 }, { Price: 0 }],
  });
});

// The second tap on Court 1 at 9:00 releases it, which leaves two slots on Court 2 at 9 each, 18
// together. The 10:00 slot stays first because it was tapped first. `allcourts` repeats the court
// for each slot, and `courtInfo` is the first court of the day even though nothing is held there.
it('passes on the held slots in the order of the taps', async () => {
  await open();
  await tap('Court 2, 10:00');
  await tap('Court 1, 9:00');
  await tap('Court 2, 9:00');
  await tap('Court 1, 9:00');
  expect([holds('one').length, holds('two').length]).toEqual([0, 2]);
  await tap('Continue');
  const [[page, parameters]] = opened as [[string, Record<string, unknown>]];
  expect(page).toBe('CourtViewBookingDetails');
  expect(parameters).toMatchObject({
    noOfBooking: 2,
    bookingInfo: [
      { StartHour: 10, IsBooked: true, BlockedKey: holds('two')[0], courtKey: 'two' },
      { StartHour: 9, courtName: 'Court 2' },
    ],
    allcourts: [{ $key: 'two' }, { $key: 'two' }],
    courtInfo: { $key: 'one' },
    amountInfo: 18,
    isMember: true,
    date: today(),
  });
});

// Tab first lands on 10:00, since 9:00 on Court 1 is taken. From there, right leads to Court 2 and
// up to 9:00, and the second press of each key stays at the edge. Taken slots can be reached as
// well, and the Tab stop moves along with the focus.
it('moves the focus between slots with the arrow keys, and has only one Tab stop', async () => {
  const taken = { IsEnable: false, MemberName: 'Mia H', MemberKey: 'mia' };
  await open(theDay([slot(9, taken), slot(10), slot(11)]));
  const slots = [...element().querySelectorAll<HTMLElement>('td button')];
  const stops = () =>
    slots.filter(({ tabIndex }) => tabIndex === 0).map(({ ariaLabel }) => ariaLabel);
  expect(stops()).toEqual(['Court 1, 10:00 - 11:00, 9.00']);
  slots[2]!.focus();
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowUp', 'ArrowUp']) {
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  }
  await waitUntilStable(grid);
  expect(document.activeElement!.ariaLabel).toBe('Court 2, 9:00 - 10:00, booked for Mia H');
  expect(stops()).toEqual(['Court 2, 9:00 - 10:00, booked for Mia H']);
});

// With 150 minutes booked, the first hour makes 210 and fits the limit of 240, but a second would
// make 270. One of the totals arrives as a string and must still be added as a number.
it("counts the member's earlier bookings", async () => {
  await open();
  requests.find(({ path }) => path === 'filteralltable_V3')!.respond({ totalBookingTimeInMin: 60 });
  requests
    .find(({ path }) => path === 'filtercourts_V3')!
    .respond({ totalBookingTimeInMin: '150' });
  await waitUntilStable(grid);
  await tap('Court 1, 9:00');
  await tap('Court 1, 10:00');
  expect([held(), toasts()]).toEqual([1, ['Maximum limit reached']]);
});

it('stops counting bookings that the member has cancelled in the history', async () => {
  // Answers the latest request, so the second call responds to the one sent after the return to
  // the page.
  const answer = async (totalBookingTimeInMin: number) => {
    requests.findLast(({ path }) => path === 'filtercourts_V3')!.respond({ totalBookingTimeInMin });
    await waitUntilStable(grid);
  };
  await open();
  await answer(240);
  await tap('Court 1, 9:00');
  expect([held(), toasts()]).toEqual([0, ['Maximum limit reached']]);
  // Returning makes the grid ask again. Before, 240 + 60 = 300 minutes was over the limit of 240,
  // and now 180 + 60 = 240 reaches it exactly, which is still allowed.
  TestBed.inject(PageVisits).markRevisited(document.body);
  await answer(180);
  await tap('Court 1, 9:00');
  expect(held()).toBe(1);
});

describe('when an hour has passed', () => {
  // One minute past ten, the slot from 9:00 to 10:00 is over.
  const nextHour = async () => {
    vi.setSystemTime(new Date(2027, 2, 31, 10, 1));
    await comeBackAfter(0);
  };

  it('removes past slots, but keeps the focus and the held slot while it loads', async () => {
    await open();
    await tap('Court 1, 10:00');
    const focused = findControl('Court 1, 10:00')!;
    focused.focus();
    await nextHour();
    // The new request is still open here, so the old rows and the held slot must stay in place.
    expect([texts('tbody th').length, held()]).toEqual([3, 1]);
    slotRequests()[1]!.respond(theDay([slot(10), slot(11)]));
    await waitUntilStable(grid);
    expect(texts('tbody th')).toEqual(['10:00 11:00', '11:00 12:00']);
    // Compares the element itself. A button that was built again for the same slot would have lost
    // the focus.
    expect([held(), document.activeElement]).toEqual([1, focused]);
  });

  // The two requests are the first one and the one for tomorrow. An hour passing today removes
  // nothing from tomorrow's slots.
  it("doesn't load another day again", async () => {
    await open();
    await tapDay(1);
    slotRequests()[1]!.respond(theDay());
    await waitUntilStable(grid);
    await nextHour();
    expect(slotRequests()).toHaveLength(2);
  });

  // The server answers with plain text instead of slots. The button stays, since a slot is held,
  // but it can't be used.
  it("doesn't let the member continue if the club has removed its rules", async () => {
    await open();
    await tap('Court 1, 10:00');
    await nextHour();
    slotRequests()[1]!.respond('No Booking Setup');
    await waitUntilStable(grid);
    expect(findControl('Continue')).toHaveProperty('disabled', true);
  });
});

describe('another day', () => {
  // The requests are for today, tomorrow, today again and the day after tomorrow. The last is
  // answered first, and the answers for the days left behind must not replace its slots.
  it('shows its own slots, even if earlier responses arrive later, and none as held', async () => {
    await open();
    await tap('Court 1, 9:00');
    await tapDay(1);
    await tapDay(0);
    await tapDay(2);
    const [, second, third, fourth] = slotRequests();
    expect([second, third, fourth].map((one) => one!.query.get('date'))).toEqual(
      [1, 0, 2].map((days) => addDays(today(), days)),
    );
    fourth!.respond(theDay([slot(15)]));
    await waitUntilStable(grid);
    second!.respond(theDay([slot(8)]));
    third!.respond(theDay([slot(7)]));
    await waitUntilStable(grid);
    expect(texts('tbody th')).toEqual(['15:00 16:00']);
    expect(held()).toBe(0);
    expect(findControl('Continue')).toBeUndefined();
    // The hold stays in the database until it expires.
    expect(holds('one')).toHaveLength(1);
  });

  // Being offline keeps the check of the tap unfinished while the day changes. When it completes,
  // the slot must be held neither on the screen nor in the database, for either day.
  it('ignores a tap from the previous day that is still being checked', async () => {
    await open();
    database.online = false;
    await tap('Court 1, 9:00');
    expect(texts('[aria-busy=true]')).toHaveLength(1);
    await tapDay(1);
    slotRequests()[1]!.respond(theDay());
    database.online = true;
    await waitUntilStable(grid);
    expect([held(), holds('one'), holds('one', addDays(today(), 1))]).toEqual([0, [], []]);
  });

  // Going to the past day sends no request, and coming back finds the slot still held without
  // loading again.
  it('in the past shows only an error', async () => {
    await open();
    await tap('Court 1, 9:00');
    await tap('Wednesday, March 31st, 2027');
    await tap('30 Mar 2027');
    expect(texts('main')).toEqual(['Past date bookings are not allowed']);
    await tapDay(0);
    expect([held(), slotRequests().length]).toEqual([1, 1]);
  });

  // The 31st is over on the return, so the grid moves to April 1st and drops the slot held for the
  // day before.
  it('replaces one that has passed when the member returns', async () => {
    await open();
    await tap('Court 1, 9:00');
    vi.setSystemTime(new Date(2027, 3, 1, 8));
    document.dispatchEvent(new Event('visibilitychange'));
    await waitUntilStable(grid);
    expect(slotRequests().at(-1)!.query.get('date')).toBe('2027-04-01');
    expect(findControl('Continue')).toBeUndefined();
  });

  // April 2nd is still ahead when March 31st ends, so neither the chosen day nor its held slot may
  // change.
  it('stays, with the held slot, when the present day ends', async () => {
    await open();
    await tapDay(2);
    slotRequests()[1]!.respond(theDay());
    await waitUntilStable(grid);
    await tap('Court 1, 9:00');
    await comeBackAfter(1);
    expect(slotRequests().at(-1)!.query.get('date')).toBe('2027-04-02');
    expect(held()).toBe(1);
  });

  // The five taps end on the day they started from, so the open reads must match the first list
  // exactly. Any that a change of day left behind would be extra entries.
  it('leaves no database read open', async () => {
    await open();
    const reads = [...database.openReads];
    for (let turn = 0; turn < 5; turn++) await tapDay(turn % 2);
    expect(database.openReads).toEqual(reads);
    grid.destroy();
    expect(database.openReads).toEqual([]);
  });

  // Advance booking of 0 days rules out even today. Without rules, the response is the plain text
  // that the server sends in place of a setup.
  it.each([
    {
      rules: { AdvanceBookingAllowed: 0 },
      message: 'Selected date is not allowed for advance booking',
    },
    { rules: undefined, message: 'No Booking Setup' },
  ])('can show "$message" in place of slots', async ({ rules, message }) => {
    await open(rules ? theDay(undefined, rules) : 'No Booking Setup');
    expect(texts('main')).toEqual([message]);
  });
});

// The price depends on membership, so losing it while the grid is open must cause a new request.
// These rules don't allow non-members, so the tap is refused as well.
it('requests other prices for a non-member, who may not book either', async () => {
  await open();
  database.records.write('Member/pc/riverside/sam/IsEnable', false);
  await vi.waitFor(() => expect(slotRequests()).toHaveLength(2));
  expect(slotRequests()[1]!.query.get('isMember')).toBe('false sam');
  slotRequests()[1]!.respond(theDay());
  await waitUntilStable(grid);
  await tap('Court 1, 9:00');
  expect([held(), toasts()]).toEqual([0, ["Non-members aren't allowed to book"]]);
});

// The rules allow non-members here, to show that this doesn't open the grid to school members. The
// reason shows before any tap, and a tap repeats it without storing a hold.
it('tells someone who only signed up for a school that they cannot book', async () => {
  await signInSam({ IsSchoolMember: true });
  await open(theDay(undefined, { IsAllowNonMember: true }));
  const reason = 'Only adult club members can book here. Please contact the club.';
  expect(texts('section [role=status]')).toEqual([reason]);
  await tap('Court 1, 9:00');
  expect([held(), holds('one'), toasts()]).toEqual([0, [], [reason]]);
});

// Both slots were held at 9 each. After the return, one is gone and the other costs 12, and the
// next page must get what was loaded last, not what was tapped.
it('drops a held slot that has since been booked, and charges the new price for others', async () => {
  await open();
  await tap('Court 1, 9:00');
  await tap('Court 1, 10:00');
  TestBed.inject(PageVisits).markRevisited(document.body);
  await vi.waitFor(() => expect(slotRequests()).toHaveLength(2));
  slotRequests()[1]!.respond(theDay([slot(9, { Price: 12 }), slot(10, { IsEnable: false })]));
  await waitUntilStable(grid);
  await tap('Continue');
  expect(opened[0]![1]).toMatchObject({ noOfBooking: 1, bookingInfo: [{ Price: 12 }] });
});

// Changing the venue changes the search, which drops the slot held at the other one.
it('shows a notice if a venue has no courts, and no held slots of another one', async () => {
  await open();
  await tap('Court 1, 9:00');
  await enter('Venue', 'hilltop');
  expect(texts('main')).toEqual(['No Court Available']);
  expect(findControl('Continue')).toBeUndefined();
});

// Written before the grid opens. The other tests leave this field out, so a missing value doesn't
// block anybody, but 0 does.
it('shows no slots to a blocked member', async () => {
  database.records.write('Member/pc/riverside/sam/AllowCourtBooking', 0);
  await open();
  expect(texts('main')).toEqual(['You have been blocked. Please contact your club.']);
});
