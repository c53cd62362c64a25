/*
 * Checks the page with a court's days: loading prices, holding and releasing slots, and the club's
 * limits. The clock stands at 9:00 on Friday, 5 March 2027, and `fetch` is replaced. Requests for
 * prices stay open until a test answers them with `price`, so a test controls which court loads
 * first. Other requests are answered with `booked`. Taps on slots lead to holds in the test
 * database, which `holdsOf` reads back to compare them with the screen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { dayKey } from '../../../club/court/day-key.ts';
import type { HeldSlotMap } from '../../../club/court/slots/day-slots.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts, toasts } from '../../../testing/screen.ts';
import { samsRecord } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ViewcourtPage } from './viewcourt.ts';

const week = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];
/**
 * Open from 18:00 to 20:00 on all seven days. The times are lists joined by commas, with one entry
 * for each day in `Days`.
 */
const court = (CourtName: string) => ({
  $key: CourtName.toLowerCase(),
  CourtName,
  ParentClubkey: 'pc',
  ClubKey: 'parkLane',
  ActivityKey: 'tennis',
  ActivityName: 'Tennis',
  Days: week.join(),
  StartTime: week.map(() => '18:00').join(),
  EndTime: week.map(() => '20:00').join(),
});
const [clay, grass] = [court('Clay'), court('Grass')];
/**
 * Slots of 60 minutes between 18:00 and 20:00 make two a day. With two days on show, the grid has
 * four slots.
 */
const setup = {
  ClubKey: 'parkLane',
  CourtDuration: 60,
  AdvanceBookingAllowed: 2,
  MaxBookinginaDay: 2,
  MaximumNumberofHoursInAdvance: 4,
  FreeCourtText: 'Free',
};
const setupPath = 'StandardCode/BookingSetup/pc/tennis/one';
const member = 'Member/pc/riverside/sam';
/**
 * Tomorrow's holds on a court as pairs of key and hold, or an empty list if there are none.
 * Today's holds aren't included, which is enough because `tap` uses tomorrow's slots.
 */
const holdsOf = (key: string) =>
  Object.entries(
    family.read<Record<string, object>>(`CourtBooking/BlockCourt/${key}/${dayKey('2027-03-06')}`) ??
      {},
  );

interface PriceRequest {
  readonly court: string;
  readonly isMember: string;
  readonly respond: (price: number | undefined) => void;
}

let family: PayingFamily;
let page: ComponentFixture<ViewcourtPage>;
let priceRequests: PriceRequest[];
/**
 * The bookings that the member already has. Read when a request arrives, so a test must replace it
 * before it opens the page.
 */
let booked: object;

const element = () => page.nativeElement as HTMLElement;
const slots = () => texts('tbody button');
const heldSlots = () => texts('tbody [aria-pressed=true]');

async function price(of: string, amount: number | undefined): Promise<void> {
  // Takes the latest request, since a court's prices can be requested again after switching away
  // and back. An earlier request is already settled, and answering it again would have no effect.
  priceRequests.findLast((one) => one.court === of)!.respond(amount);
  await waitUntilStable(page);
}

/** "six" and "seven" are tomorrow's first and second slot. */
async function tap(name: 'six' | 'seven' | 'Continue' | 'Grass'): Promise<void> {
  const lines = { six: 1, seven: 2 } as const;
  const isSlot = name === 'six' || name === 'seven';
  // A slot is found by its position, with the row for the time and the last column for tomorrow,
  // because its text is just a price. Other buttons are found by their text.
  const wanted = isSlot
    ? element().querySelector<HTMLElement>(
        `tbody tr:nth-child(${lines[name]}) td:last-child button`,
      )
    : [...element().querySelectorAll('button')].find((one) => one.textContent.includes(name));
  wanted!.click();
  await waitUntilStable(page);
}

async function open(): Promise<void> {
  // `index` is 1 because Clay is second in `allCourts`. The page uses it to leave Clay out of the
  // other courts.
  page = await showPage(ViewcourtPage, { courtInfo: clay, allCourts: [grass, clay], index: 1 });
}

beforeEach(async () => {
  // Fakes nothing but the date, so promises and timers still run. Months count from 0, so 2 is
  // March.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 5, 9) });
  priceRequests = [];
  booked = { slots: [], totalBookingTimeInMin: 0 };
  globalThis.fetch = (address) => {
    const { pathname, searchParams: query } = new URL(String(address), 'http://club.example');
    if (!pathname.endsWith('pricebandlist')) {
      return Promise.resolve(Response.json({ status: 200, data: booked }));
    }
    // Keeps the request pending and stores its `resolve`, so that the test can answer at a time of
    // its choice.
    return new Promise((resolve) => {
      // One price for the whole week and all opening hours, so that the slots of a court cost the
      // same.
      const bandOf = (amount: number) => ({
        Days: week,
        price: amount,
        startTime: week.map(() => '18:00').join(),
        endTime: week.map(() => '20:00').join(),
      });
      priceRequests.push({
        court: query.get('courtKey')!,
        isMember: query.get('isMember')!,
        respond: (amount) =>
          resolve(
            Response.json(
              amount === undefined ? { status: 500 } : { status: 200, data: [bandOf(amount)] },
            ),
          ),
      });
    });
  };
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  family.database.records.merge('', { [member]: samsRecord, [setupPath]: setup });
});

describe('a court', () => {
  it('shows no slots until its own prices have loaded', async () => {
    await open();
    expect([slots(), priceRequests.map(({ isMember }) => isMember)]).toEqual([[], ['true']]);
    await tap('Grass');
    // Clay's prices arrive after the switch to Grass. They mustn't fill the grid, or the member
    // would see Grass at Clay's prices.
    await price('clay', 0);
    expect(slots()).toEqual([]);
    await price('grass', 12.5);
    // Two slots on each of two days.
    expect(slots()).toEqual(Array(4).fill('£12.50'));
    expect(texts('thead th')).toEqual(['Today Fri', 'Tomorrow Sat']);
  });

  it('shows no slots if its prices are unknown', async () => {
    allowLoggedError('A read failed');
    await open();
    await price('clay', undefined);
    expect([slots(), texts('.notice b')]).toEqual([[], ["We can't reach the club"]]);
  });
});

describe('a slot', () => {
  beforeEach(async () => {
    await open();
    await price('clay', 0);
  });

  it('is held by a tap, passed to the confirmation, and released by another tap', async () => {
    // The later slot is tapped first, to show that the holds and the confirmation keep the order
    // of the taps rather than that of the hours.
    await tap('seven');
    await tap('six');
    const [first, second] = holdsOf('clay').map(([key]) => key);
    await tap('Continue');
    const parameters = family.opened[0]![1] as { bookingInfo: HeldSlotMap };
    expect(family.opened[0]).toMatchObject([
      'BookcourtPage',
      { noOfBooking: 2, courtInfo: clay, isMember: true, memberType: '' },
    ]);
    // The map's entries pair a slot with its details. The slot's `BlockedKey` must be the key of
    // its hold in the database, since the hold is found by it later.
    expect([...parameters.bookingInfo]).toMatchObject([
      [
        { StartHour: 19, BlockedKey: first, IsBooked: true },
        { Day: 'Sat', CourtInfo: clay },
      ],
      [{ StartHour: 18, BlockedKey: second }, { CreatedDate: dayKey('2027-03-06') }],
    ]);
    await tap('seven');
    // Releasing one slot must leave the other hold untouched.
    expect(holdsOf('clay').map(([key]) => key)).toEqual([second]);
    await tap('six');
    expect([holdsOf('clay'), texts('.footer')]).toEqual([[], []]);
  });

  it('stays held while the club changes its rules', async () => {
    await tap('six');
    // A new rule rebuilds the slots while one is held. The label changes, but the hold must
    // survive.
    family.database.records.write(`${setupPath}/FreeCourtText`, 'Nothing to pay');
    await waitUntilStable(page);
    expect(heldSlots()).toEqual(['Nothing to pay']);
    // Writing null removes the text, and the page falls back to its own "Free".
    family.database.records.write(`${setupPath}/FreeCourtText`, null);
    await waitUntilStable(page);
    expect(heldSlots()).toEqual(['Free']);
    // A second tap still releases the slot, so the page hasn't lost track of its hold in the
    // meantime.
    await tap('six');
    expect([heldSlots(), holdsOf('clay')]).toEqual([[], []]);
  });

  it('is no longer held on another court, even if its check finishes later', async () => {
    await tap('six');
    // Without a connection, the check for the second slot can't finish. It is completed after the
    // switch to Grass, when its result must no longer select anything.
    family.database.online = false;
    await tap('seven');
    await tap('Grass');
    family.database.online = true;
    await waitUntilStable(page);
    await price('grass', 0);
    expect([heldSlots(), texts('.footer'), holdsOf('clay').length]).toEqual([[], [], 1]);
  });

  it("is no longer held, back on the first court, if the member's permissions change", async () => {
    await tap('Grass');
    await price('grass', 0);
    await tap('six');
    // Changes what the member may do, which resets the page to the court it was opened with.
    // Clay's prices are then requested anew, so the next line answers a second request for Clay.
    family.database.records.write(`${member}/IsEnable`, false);
    await waitUntilStable(page);
    await price('clay', 5);
    expect(texts('.courts [aria-pressed=true]')).toEqual(['Clay']);
    expect([heldSlots(), slots()[0]]).toEqual([[], '£5.00']);
    await tap('six');
    expect(toasts()).toEqual(["Non-members aren't allowed to book"]);
  });
});

// The club allows two hours a day, which is 120 minutes, and the tapped slot adds 60. With 60
// minutes booked, the sum is exactly 120 and still fits. With 61, it is 121 and the slot is
// refused.
it.each([
  { hours: 'as many as the club allows', minutes: 60, holds: 1 },
  { hours: 'one minute too many', minutes: 61, holds: 0 },
])(
  'holds $holds slots if the member would then have $hours on that day',
  async ({ minutes, holds }) => {
    booked = {
      slots: [{ slotsKey: dayKey('2027-03-06'), duration: minutes }],
      totalBookingTimeInMin: minutes,
    };
    await open();
    await price('clay', 0);
    await tap('six');
    expect([holdsOf('clay').length, toasts()]).toEqual([
      holds,
      holds ? [] : ['Maximum limit reached'],
    ]);
  },
);

it('shows no days to someone whom the club has blocked', async () => {
  // The prices do load in this test, so the empty grid is due to the block alone.
  family.database.records.write(`${member}/AllowCourtBooking`, 0);
  await open();
  await price('clay', 0);
  expect([slots(), texts('.notice b')]).toEqual([
    [],
    ['You have been blocked. Please contact your club.'],
  ]);
});

it('says that no court is chosen if a menu has opened it', async () => {
  // Opened without any inputs, the page must not ask for prices, as there is no court to ask
  // about.
  page = await showPage(ViewcourtPage);
  expect([priceRequests, texts('h1'), texts('main')]).toEqual([
    [],
    ['Availability'],
    [expect.stringMatching(/^No court chosen.*Courts page\.$/)],
  ]);
});
