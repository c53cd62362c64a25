/*
 * Tests the page with all tables of a restaurant against a database in memory and web requests
 * that each test answers by hand. Because the tests choose when a response arrives, they can check
 * late responses, unknown booking minutes and taps that are still in progress. Holds are checked
 * twice: as pressed cells on the screen and as records under CourtBooking/BlockCourt. The usual
 * order is to change the database if needed, call open, and then tap.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { dayKey } from '../../../club/court/day-key.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import {
  mockPendingRequests,
  type PendingRequest,
} from '../../../testing/mock-pending-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { findControl, tap, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ViewTablePage } from './newviewcourt.ts';

const restaurant = clubSettings.restaurantActivityKey;
/**
 * Capcity takes a number or a string because the records below contain both, such as '2' for the
 * bar stool and 4 for the window.
 */
const table = (CourtName: string, Capcity: number | string, Floor: string) => ({
  CourtName,
  Capcity,
  Floor,
  IsActive: true,
});
/**
 * A slot of one hour that can be booked for 5. The fields in `more` come last and win, so slot(13,
 * { IsEnable: false }) is 13:00 to 14:00 but can't be booked.
 */
const slot = (hour: number, more: object = {}) => ({
  StartHour: hour,
  StartMin: '00',
  EndHour: hour + 1,
  EndMin: '00',
  Price: 5,
  IsEnable: true,
  ...more,
});

let database: MemoryDatabase;
/**
 * The mock adds later requests to this same list, so the helpers below filter it again on each
 * call instead of keeping a result.
 */
let allRequests: readonly PendingRequest[];
let opened: unknown[][];
let page: ComponentFixture<ViewTablePage>;

const requests = (path: string) => allRequests.filter((one) => one.path === path);
const slotRequests = () => requests('getmulticourtslot');
/**
 * The response for one day. The window and the bar get the same hours, the barbecue has an empty
 * list, and the stool isn't mentioned. `rules` overrides the defaults, which are 60 minutes and
 * members only.
 */
const theDay = (hours: readonly object[] = [slot(12), slot(13)], rules: object = {}) => ({
  bookingDetails: { CourtDuration: 60, IsAllowNonMember: false, ...rules },
  allCourtSlots: {
    window: { slots: hours },
    bar: { slots: hours },
    barbecue: { slots: [] },
  },
});
const element = () => page.nativeElement as HTMLElement;
/**
 * Counts the pressed free cells, which is what the member sees as held. It can differ from the
 * records that `holds` reads, so many tests compare both.
 */
const held = () => texts('[aria-pressed=true].free').length;
/**
 * The keys of the hold records of one table on one day. A day without records reads as empty,
 * hence the fallback to an empty object.
 */
const holds = (tableKey: string, day = today()) =>
  Object.keys(
    database.records.read(`CourtBooking/BlockCourt/${tableKey}/${dayKey(day, 'midnight')}`) ?? {},
  );

/**
 * The index counts from the first day of the strip: while the strip starts today, 0 is today and 2
 * is the day after tomorrow.
 */
async function tapDay(index: number): Promise<void> {
  element().querySelectorAll<HTMLElement>('club-day-strip button')[index]!.click();
  await waitUntilStable(page);
}

/**
 * Opens the page and responds to its first request for slots. `minutes` is what Sam has booked that
 * day.
 */
async function open(data: unknown = theDay(), minutes: number | null = 0): Promise<void> {
  page = TestBed.createComponent(ViewTablePage);
  document.body.append(element());
  // The request goes out only after the page has read the venue and its tables, so this waits for
  // it before responding.
  await vi.waitFor(() => expect(slotRequests()).toHaveLength(1));
  slotRequests()[0]!.respond(data);
  // With null the request for the booked minutes stays unanswered, which lets a test look at the
  // page while they are unknown.
  if (minutes !== null) {
    requests('filteralltable_V3')[0]!.respond({ totalBookingTimeInMin: minutes });
  }
  await waitUntilStable(page);
}

// Only Date is replaced. Timers stay real, because the waiting in these tests depends on them. The
// date is a Wednesday and the last day of March, so moving to the next day also crosses into a new
// month.
beforeEach(async () => {
  // A fixed date, so that the day doesn't change if the tests run at midnight.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 31, 8) });
  // Sam is an enabled member of Riverside, which has four tables. The page starts with two seats,
  // so the single stool is too small, while the grill for 8 is big enough and can drop out only
  // for its lack of slots.
  database = new MemoryDatabase({
    Club: {
      Type2: {
        pc: {
          riverside: { ClubName: 'Riverside', IsEnable: true },
          zoo: { ClubName: 'Zoo', IsEnable: true },
        },
      },
    },
    Member: { pc: { riverside: { sam: { IsEnable: true, IsActive: true, IsChild: false } } } },
    Activity: { pc: { riverside: { [restaurant]: { ActivityName: 'Restaurant' } } } },
    Court: {
      pc: {
        riverside: {
          [restaurant]: {
            bar: table('Bar stool', '2', 'Bar'),
            barbecue: table('Grill', 8, 'Barbecue'),
            stool: table('Single', 1, 'Bar'),
            window: table('Window', 4, 'Hall'),
          },
        },
      },
    },
  });
  allRequests = mockPendingRequests();
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  await signInSam();
});

// Of four tables two remain: the stool has too few seats and the grill has no slots. The cells are
// read row by row, so both tables are free at 12:00 and both are reserved at 13:00.
it('shows the tables that are big enough and have slots', async () => {
  await open(theDay([slot(12, { Price: 0, text: 'Free' }), slot(13, { IsEnable: false })]));
  expect(Object.fromEntries(slotRequests()[0]!.query)).toMatchObject({
    date: today(),
    activityKey: restaurant,
    clubKey: 'riverside',
    courtKey: 'all',
    isMember: 'true sam',
  });
  expect(texts('thead th')).toEqual(['Bar stool for 2', 'Window for 4']);
  expect(texts('tbody td')).toEqual(['Free', 'Free', 'Reserved', 'Reserved']);
  expect(findControl('Window, 13:00 - 14:00, reserved')).toBeDefined();
});

// A tap on another slot removes the first hold from the database before the test counts one for
// the bar. The last tap hits the held slot itself, which releases it and takes the Continue button
// away.
it('holds one slot, moves the hold with the next tap, and passes it on', async () => {
  await open();
  await tap('Window, 12:00');
  expect(holds('window')).toHaveLength(1);
  await tap('Bar stool, 13:00');
  expect([held(), holds('window'), holds('bar').length]).toEqual([1, [], 1]);
  await tap('Continue');
  expect(opened).toEqual([
    [
      'TblbookingdetsPage',
      expect.objectContaining({
        selectedSlots: [
          {
            ...slot(13),
            IsBooked: true,
            BlockedKey: holds('bar')[0],
            courtKey: 'bar',
            courtName: 'Bar stool',
          },
        ],
        noOfSlootBook: 1,
        amount: 5,
        date: dateText(today(), 'D-MMM-YYYY'),
        selectedCourt: expect.objectContaining({ $key: 'bar' }),
        parentClubKey: 'pc',
        bookingDetails: expect.objectContaining({ CourtDuration: 60 }),
      }),
    ],
  ]);
  await tap('Bar stool, 13:00');
  expect([held(), holds('bar'), findControl('Continue')]).toEqual([0, [], undefined]);
});

// The limit is the CourtDuration of 60 minutes. With 30 booked minutes there is room for a hold,
// with 60 there isn't. Null means that the minutes are still unknown, and the page then refuses as
// well.
it.each([
  { booked: 30, holdsOne: true },
  { booked: 60, holdsOne: false },
  { booked: null, holdsOne: false },
])('lets a member who has booked $booked minutes hold another table: $holdsOne', async (row) => {
  await open(theDay(), row.booked);
  await tap('Window, 12:00');
  expect(holds('window')).toHaveLength(row.holdsOne ? 1 : 0);
  expect(toasts()).toEqual(
    row.holdsOne ? [] : ['You already have an active booking on the selected day.'],
  );
});

it('keeps the held slot after a tap on a booked one, but not on one held by others', async () => {
  await open(theDay([slot(12), slot(13), slot(14, { IsEnable: false })]));
  await tap('Window, 12:00');
  await tap('Window, 14:00');
  expect([held(), toasts()]).toEqual([1, ['The slot is not available']]);
  // This hold is written after the slots were loaded, so the response that the page has still
  // offers 13:00 as free.
  database.records.push(`CourtBooking/BlockCourt/window/${dayKey(today(), 'midnight')}`, {
    ...slot(13),
    MemberKey: 'mia',
    BlockedTime: Date.now(),
  });
  // The tap gives up the hold at 12:00 and fails to get the one at 13:00, so the member ends with
  // none and can't continue.
  await tap('Window, 13:00');
  expect([held(), findControl('Continue')]).toEqual([0, undefined]);
  expect(toasts()).toContain('Someone has already blocked this slot');
});

// Disabling the member record is enough to make Sam a non-member: the request then says 'false
// sam'. The default rules of theDay don't allow non-members, so the notice is there before the
// first tap.
it('lets only members book if the club says so, and tells others before they try', async () => {
  database.records.write('Member/pc/riverside/sam/IsEnable', false);
  await open();
  expect(slotRequests()[0]!.query.get('isMember')).toBe('false sam');
  expect(texts('section p')).toEqual([expect.stringContaining('Only club members')]);
  await tap('Window, 12:00');
  expect([held(), toasts()]).toEqual([0, ["Non-members aren't allowed to book"]]);
});

it.each([
  { who: 'a parent from a school', kind: { IsSchoolMember: true } },
  { who: 'a parent from a camp', kind: { IsHolidayCampMember: true } },
])('lets $who book if the club lets non-members book', async ({ kind }) => {
  await signInSam({ ...kind, UserInfo: [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }] });
  // Passing undefined keeps the default hours of theDay, so only the rule about non-members
  // changes.
  await open(theDay(undefined, { IsAllowNonMember: true }));
  await tap('Window, 12:00');
  expect([held(), texts('section p'), toasts()]).toEqual([1, [], []]);
  expect(findControl('Continue')).toBeDefined();
});

describe('another day', () => {
  // The responses arrive in the wrong order: the day after tomorrow gets its slots at 18:00 first,
  // then tomorrow's slots at 17:00 come in late. Only 18:00 may remain on the screen.
  it('releases the held slot, and ignores late responses for other days', async () => {
    await open();
    await tap('Window, 12:00');
    await tapDay(1);
    expect([held(), holds('window')]).toEqual([0, []]);
    await tapDay(2);
    // The first request was already answered in open. The other two belong to tomorrow and the day
    // after.
    const [, second, third] = slotRequests();
    third!.respond(theDay([slot(18)]));
    await waitUntilStable(page);
    second!.respond(theDay([slot(17)]));
    // The minutes that Sam has booked tomorrow don't count for the day after.
    requests('filteralltable_V3')[1]!.respond({ totalBookingTimeInMin: 0 });
    await waitUntilStable(page);
    expect(texts('tbody th')).toEqual(['18:00 19:00']);
    await tap('Window, 18:00');
    // The table already shows 18:00, but the minutes for this day are still unknown, so the tap
    // must not hold anything yet.
    expect(held()).toBe(0);
    requests('filteralltable_V3')[2]!.respond({ totalBookingTimeInMin: 0 });
    await waitUntilStable(page);
    await tap('Window, 18:00');
    expect(holds('window', addDays(today(), 2))).toHaveLength(1);
  });

  // While the database is offline the tap can't finish. When it comes back, the page shows the
  // next day, and the old tap must not leave a hold on either day.
  it('ignores a tap from the previous day that is still being checked', async () => {
    await open();
    database.online = false;
    await tap('Window, 12:00');
    await tapDay(1);
    slotRequests()[1]!.respond(theDay());
    database.online = true;
    await waitUntilStable(page);
    expect([held(), holds('window'), holds('window', addDays(today(), 1))]).toEqual([0, [], []]);
  });

  // The day before today can be chosen only in the calendar, which opens with a tap on the current
  // date. The count of requests stays at the one from open, and the hold at 12:00 is gone.
  it('in the past has no slots, and none are requested', async () => {
    await open();
    await tap('Window, 12:00');
    await tap('Wednesday, March 31st, 2027');
    await tap('30 Mar 2027');
    expect(toasts()).toEqual(["You can't book days in the past."]);
    expect([texts('tbody td'), slotRequests().length, holds('window')]).toEqual([[], 1, []]);
    expect(texts('club-day-strip [aria-pressed=true]')).toEqual(['Tue 30']);
  });
});

// The first tap goes from two seats to one and loads today again, although the fourth day was
// chosen. The second is refused at the minimum of one, so there is no fourth request.
it('returns to today when the member changes the number of seats', async () => {
  await open();
  await tapDay(3);
  await tap('Remove a seat');
  expect(slotRequests().map(({ query }) => query.get('date'))).toEqual([
    today(),
    addDays(today(), 3),
    today(),
  ]);
  await tap('Remove a seat');
  expect([texts('output'), toasts()]).toEqual([['1'], ['Capacity should be at least 1']]);
  expect(slotRequests()).toHaveLength(3);
});

// Switching between two days four times must end with exactly the reads of the start. One that
// isn't closed on a switch would make the list longer.
it('leaves no database read open', async () => {
  await open();
  const reads = [...database.openReads];
  for (let turn = 0; turn < 4; turn++) await tapDay(turn % 2);
  expect(database.openReads).toEqual(reads);
  page.destroy();
  expect(database.openReads).toEqual([]);
});

// April 3rd is still ahead when April 1st begins, so the choice and its hold survive. Only the
// strip moves on and now starts with Thu 1.
it('keeps a later day and the held slot when another day begins', async () => {
  await open();
  await tapDay(3);
  slotRequests()[1]!.respond(theDay());
  requests('filteralltable_V3')[1]!.respond({ totalBookingTimeInMin: 0 });
  await waitUntilStable(page);
  await tap('Window, 12:00');
  await comeBackAfter(1);
  expect([held(), texts('club-day-strip button').slice(0, 1)]).toEqual([1, ['Thu 1']]);
  expect(texts('club-day-strip [aria-pressed=true]')).toEqual(['Sat 3']);
});

// Here the chosen day is the one that has passed, so the page requests the slots of April 1st and
// drops the hold.
it('returns to today if the member comes back on another day', async () => {
  await open();
  await tap('Window, 12:00');
  await comeBackAfter(1);
  expect(slotRequests().at(-1)!.query.get('date')).toBe('2027-04-01');
  expect([held(), holds('window')]).toEqual([0, []]);
});
