/*
 * Checks the table page against an in-memory database and a fake booking service, with the clock
 * set to 9:00 on Friday 5 March 2027. The setup before each test fills the database, replaces
 * fetch and signs Sam in; a test then adjusts records or `booked`, opens the page, taps slots by
 * their spoken names and reads the screen. Taps that succeed leave holds in the database, and
 * Continue hands these on through the navigation recorded in `opened`. Changes to the records or
 * to `booked` come before `open()`, so that the page meets them when it loads.
 */
import { TestBed } from '@angular/core/testing';
import { dayKey } from '../../../club/court/day-key.ts';
import type { HeldSlotMap } from '../../../club/court/slots/day-slots.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { showPage, tap, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { ViewTable } from './viewtable.ts';

/**
 * Days, StartTime and EndTime are parallel lists, matched by position: the third entry makes
 * Sunday run from 18:00 to 20:00. With a CourtDuration of 60, each listed day has two slots, 18:00
 * and 19:00. Monday isn't listed, which gives the grid a day without slots.
 */
const table = {
  $key: 'window',
  CourtName: 'Window',
  Capcity: 4,
  Floor: 'Ground',
  ParentClubkey: 'pc',
  ClubKey: 'hilltop',
  ActivityKey: 'food',
  Days: 'Fri,Sat,Sun',
  StartTime: '18:00,18:00,18:00',
  EndTime: '20:00,20:00,20:00',
};
/**
 * AdvanceBookingAllowed matches the four day columns that the grid test expects. The two maximums,
 * 2 and 4, are the numbers behind the table of limits further down.
 */
const setup = {
  ClubKey: 'hilltop',
  CourtDuration: 60,
  AdvanceBookingAllowed: 4,
  MaxBookinginaDay: 2,
  MaximumNumberofHoursInAdvance: 4,
  FreeCourtText: 'Free',
};
const band = { ClubKey: 'hilltop', CostForMemberBetweenDuration: '12.50' };
/**
 * Holds are filed under the midnight form of the day key, while the SlotsTime records in the grid
 * test use the form without it.
 */
const [friday, saturday] = [dayKey('2027-03-05', 'midnight'), dayKey('2027-03-06', 'midnight')];

let database: MemoryDatabase;
let opened: unknown[][];
let queries: URLSearchParams[];
/** What Sam has booked: of this table today, and in total. */
let booked: { today: object; inAll: object };

/**
 * Gives pairs of hold key and hold record, or an empty list if nothing is held on that day.
 */
const holds = (day: number) =>
  Object.entries(database.records.read(`CourtBooking/BlockCourt/window/${day}`) ?? {});

async function open(): Promise<void> {
  await showPage(ViewTable, { courtInfo: table });
}

beforeEach(async () => {
  // Only Date is faked. Timers stay real, so code that waits for them still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 5, 9) });
  // The bands differ in their days and in the type of IsActive: the text 'True' for Friday and
  // Saturday, a boolean for Sunday. The grid test expects a price on the first two and
  // FreeCourtText on Sunday.
  database = new MemoryDatabase({
    Member: { pc: { riverside: { sam: { IsEnable: true, IsActive: true, IsChild: false } } } },
    StandardCode: {
      BookingSetup: { pc: { food: { one: setup } } },
      PriceBand: {
        pc: {
          food: {
            one: { ...band, Days: 'Fri,Sat', IsActive: 'True' },
            two: { ...band, Days: 'Sun', IsActive: true },
          },
        },
      },
    },
  });
  booked = { today: {}, inAll: {} };
  queries = [];
  // `booked` is read at the time of each request, so a test can still replace it after this setup
  // has run. The base address lets relative addresses be parsed too.
  globalThis.fetch = (address) => {
    const { searchParams } = new URL(String(address), document.baseURI);
    queries.push(searchParams);
    const data = searchParams.get('courtKey') === 'ALL' ? booked.inAll : booked.today;
    return Promise.resolve(Response.json({ status: 200, data }));
  };
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  // Signing in comes last because TestBed has to be configured before anything is injected from
  // it.
  await signInSam();
});

it('shows the days of the table with the price of their weekday', async () => {
  const slot = { StartHour: 19, StartMin: '00', EndHour: 20, EndMin: 0, IsEnable: false };
  // Saturday's record turns 19:00 into Reserved. The other has the same day and month a year
  // earlier, and must leave today's 19:00 bookable.
  database.records.write(`CourtBooking/ParentClub/pc/window/SlotsTime`, {
    [dayKey('2027-03-06')]: { Slots: { one: { SlotInfo: { one: slot } } } },
    [dayKey('2026-03-05')]: { Slots: { one: { SlotInfo: { one: slot } } } },
  });
  await open();
  expect(texts('h2')).toEqual(['Book Window, Capacity 4, Ground Floor']);
  expect(texts('thead th')).toEqual(['Today Fri', 'Tomorrow Sat', '7 Mar Sun', '8 Mar Mon']);
  // Cells are read row by row: first 18:00 for the four days, then 19:00. Monday explains itself
  // in the first row and stays blank in the second.
  expect(texts('tbody td')).toEqual(
    [
      ...['£12.50', '£12.50', 'Free', 'No Slots Available'],
      ...['£12.50', 'Reserved', 'Free', ''],
    ].map((text) => text.replace('£', '')),
  );
});

it('passes on the held slots in the order of the taps, each with its day', async () => {
  await open();
  // Saturday is tapped before Friday so that the order of taps differs from the order of dates.
  // The map passed on must keep the former.
  await tap('Tomorrow, 18:00', 'Today, 19:00');
  expect([holds(saturday), holds(friday)]).toEqual([
    [[expect.any(String), expect.objectContaining({ StartHour: 18, ClubKey: 'riverside' })]],
    [[expect.any(String), expect.objectContaining({ StartHour: 19, Date: friday })]],
  ]);
  await tap('Continue');
  const [[name, parameters]] = opened as [[string, { bookingInfo: HeldSlotMap }]];
  expect([name, parameters]).toMatchObject([
    'BookcourtPage',
    { isTable: true, noOfBooking: 2, courtInfo: table, isMember: true, memberType: '' },
  ]);
  // Each entry pairs a slot with its day. BlockedKey has to equal the key of the hold in the
  // database, since that ties the slot to its hold.
  expect([...parameters.bookingInfo]).toMatchObject([
    [{ StartHour: 18, BlockedKey: holds(saturday)[0]![0] }, { CreatedDate: saturday }],
    [{ StartHour: 19, BlockedKey: holds(friday)[0]![0] }, { CreatedDate: friday }],
  ]);
});

it('starts with today again, with nothing held, if the member returns on another day', async () => {
  await open();
  await tap('Today, 19:00');
  // One day later Saturday is today, so the columns move on by one and the slot that was pressed
  // is no longer pressed.
  await comeBackAfter(1);
  expect(texts('thead th').slice(0, 2)).toEqual(['Today Sat', 'Tomorrow Sun']);
  expect(texts('[aria-pressed=true]')).toEqual([]);
});

/**
 * The service counts in minutes: `hours(2.5)` gives 150.
 */
const hours = (count: number) => ({ slots: [], totalBookingTimeInMin: count * 60 });

// The expected counts fit the lower of 2 less today's hours and 4 less the hours in all, rounded
// down to whole slots. With 2.5 hours in all, 1.5 are left, which is room for one slot of an hour.
// In the last row `slots` is missing, and its 240 minutes don't count.
it.each([
  { when: 'nothing is booked', today: {}, inAll: {}, held: 2 },
  { when: 'an hour is booked today', today: hours(1), inAll: hours(1), held: 1 },
  { when: 'two and a half hours are booked in all', today: {}, inAll: hours(2.5), held: 1 },
  { when: 'four hours are booked in all', today: {}, inAll: hours(4), held: 0 },
  {
    when: 'the service lists no bookings',
    today: {},
    inAll: { totalBookingTimeInMin: 240 },
    held: 2,
  },
])('lets a member hold $held hours, on any days, if $when', async ({ held, ...minutes }) => {
  booked = minutes;
  await open();
  expect(queries.map((query) => query.get('query'))).toEqual([
    '{"type":"ALL"}',
    `{"type":"DATE","value":${Date.UTC(2027, 2, 5)}}`,
  ]);
  // Three taps on three days go beyond every limit in the table, so at least one is refused. The
  // toasts are compared as a set because the number of refusals varies by row.
  await tap('Today, 18:00', 'Tomorrow, 18:00', '7 Mar, 18:00');
  expect(texts('[aria-pressed=true]')).toHaveLength(held);
  expect(new Set(toasts())).toEqual(new Set(['Maximum limit reached']));
});

it('treats someone without a record as a non-member', async () => {
  // Writing null removes the record, so Sam is signed in but unknown to the club as a member.
  database.records.write('Member/pc/riverside/sam', null);
  await open();
  await tap('Today, 18:00');
  expect(toasts()).toEqual(["Non-members aren't allowed to book"]);
});

it('says that no table is chosen if a menu or a link has opened it', async () => {
  await showPage(ViewTable);
  expect(texts('main')).toEqual(['No table chosen Choose one on the Restaurant page.']);
});
