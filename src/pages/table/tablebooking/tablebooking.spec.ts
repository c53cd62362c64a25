/*
 * Tests the list of restaurant tables, its pictures and the floor plan against a database in
 * memory. The setup creates the page but doesn't wait for it, so a test can first take the
 * database offline or slow down a read. The tests then wait, look at the screen, and compare the
 * pages that were opened or the reads that are still open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { enter, texts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { tablebooking } from './tablebooking.ts';

const restaurant = clubSettings.restaurantActivityKey;
/**
 * Seats occur as numbers and as strings in the records, and both must appear the same on the
 * screen.
 */
const table = (CourtName: string, Capcity: number | string) => ({
  CourtName,
  Capcity,
  IsActive: true,
});

let database: MemoryDatabase;
let opened: unknown[][];
let page: ComponentFixture<tablebooking>;

const element = () => page.nativeElement as HTMLElement;
/**
 * The addresses of the pictures in the slides, in order. The room and the floor plan use the same
 * widget, so the address tells which of them is visible.
 */
const pictures = () =>
  [...element().querySelectorAll('club-picture-slides img')].map((one) => one.getAttribute('src'));

beforeEach(async () => {
  // Hilltop has three active tables and a switched-off one, while Riverside has no restaurant. Of
  // the two booking setups, the old one is switched off and its picture must not appear. The
  // current one has no IsActive field and still counts.
  database = new MemoryDatabase({
    Club: {
      Type2: {
        pc: {
          closed: { ClubName: 'Closed', IsEnable: false },
          hilltop: { ClubName: 'Hilltop', IsEnable: true },
          riverside: { ClubName: 'Riverside', IsEnable: true },
        },
      },
    },
    Activity: { pc: { hilltop: { [restaurant]: { ActivityName: 'Café' } }, riverside: {} } },
    Court: {
      pc: {
        hilltop: {
          [restaurant]: {
            a: table('Window', 2),
            b: table('Corner', 5),
            c: table('Hall', '8'),
            d: { ...table('Broken', 4), IsActive: false },
          },
        },
      },
    },
    StandardCode: {
      BookingSetup: {
        pc: {
          [restaurant]: {
            old: {
              ClubKey: 'hilltop',
              IsActive: false,
              Image: { a: { Type: 1, URL: '/old.svg' } },
            },
            current: {
              ClubKey: 'hilltop',
              Image: {
                a: { Type: 1, URL: '/room.svg' },
                b: { Type: 1, URL: '' },
                c: { Type: '2', URL: '/plan.svg' },
              },
            },
          },
        },
      },
    },
  });
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(database, opened),
  });
  await signInSam();
  // No wait here: the first reads must not finish before a test has changed the state of the
  // database.
  page = TestBed.createComponent(tablebooking);
});

it('shows the tables with their seats, and opens the one that is tapped', async () => {
  // Offline from the start, so the page has nothing yet and shows its waiting text.
  database.online = false;
  await waitUntilStable(page);
  expect(texts('main [role=status]')).toEqual(['We are making tables ready for you']);
  database.online = true;
  await waitUntilStable(page);
  expect(texts('li')).toEqual(['Window for 2', 'Corner for 5', 'Hall for 8']);
  // Only some sizes have a drawing: tables for 2 and 8 show one, the table for 5 doesn't.
  expect(
    [...element().querySelectorAll('li')].map((one) => one.querySelector('img') !== null),
  ).toEqual([true, false, true]);
  element().querySelectorAll<HTMLElement>('li button')[2]!.click();
  // The index 2 refers to allCourts, which leaves out the inactive table. Both must come from the
  // same list, or the next page would start at the wrong table.
  expect(opened).toEqual([
    [
      'ViewTable',
      {
        courtInfo: expect.objectContaining({ $key: 'c', CourtName: 'Hall' }),
        allCourts: ['a', 'b', 'c'].map(($key) => expect.objectContaining({ $key })),
        index: 2,
      },
    ],
  ]);
});

// The tables arrive first here and the pictures late. If the list appeared at once, the pictures
// would push it down afterwards.
it('shows no tables until the pictures above them are known', async () => {
  database.slowReads = ['StandardCode'];
  await waitUntilStable(page);
  expect(texts('li')).toEqual([]);
  database.slowReads = [];
  await waitUntilStable(page);
  expect([texts('li').length, pictures()]).toEqual([3, ['/room.svg']]);
});

// No reload takes place between the write and the check, so the page must follow the database
// live. The table that is switched on joins the end of the list.
it('updates when the club changes a table', async () => {
  await waitUntilStable(page);
  database.records.write(`Court/pc/hilltop/${restaurant}/d/IsActive`, true);
  await waitUntilStable(page);
  expect(texts('li').at(-1)).toBe('Broken for 4');
});

// The chip opens the plan, and a tap on the plan itself closes it again. Both pictures come from
// the same setup and differ in their Type.
it('shows the floor plan instead of the pictures, until a tap on it', async () => {
  await waitUntilStable(page);
  expect(pictures()).toEqual(['/room.svg']);
  element().querySelector<HTMLElement>('button.chip')!.click();
  await waitUntilStable(page);
  expect(pictures()).toEqual(['/plan.svg']);
  element().querySelector<HTMLElement>('club-picture-slides img')!.click();
  await waitUntilStable(page);
  expect(pictures()).toEqual(['/room.svg']);
});

// Going to the other venue and back must leave the same reads open as before. They are sorted
// first, because the order in which they are opened again doesn't matter.
it('shows no tables or pictures for a venue without a restaurant', async () => {
  await waitUntilStable(page);
  const reads = [...database.openReads];
  await enter('Venue', 'riverside');
  expect(texts('main [role=status]')).toEqual(['We are making tables ready for you']);
  expect([texts('li'), pictures(), texts('button.chip')]).toEqual([[], [], []]);
  await enter('Venue', 'hilltop');
  expect(texts('li')).toHaveLength(3);
  expect(database.openReads.toSorted()).toEqual(reads.toSorted());
});
