/*
 * Tests the landing page: which picture it shows, when the venues take the picture's place, and
 * how its menu opens, closes and leads elsewhere. The shared setup signs in and stores one venue
 * with a position. Tests add club records, menu entries or a cached picture before `open`, then
 * read the rendered page. Opened tabs end up in `club.opened` and web pages in `webPages`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { VanuePage } from './vanue.ts';

/**
 * A function, so that the time is taken when the test runs. A day has 24 × 60 × 60 × 1000 =
 * 86,400,000 milliseconds.
 */
const inADay = () => Date.now() + 86_400_000;
/**
 * `goesTo` is spread last, so the targets it names replace the defaults above it.
 */
const entry = (DisplayName: string, goesTo: object, IsEnable = true) => ({
  DisplayName,
  Component: '',
  RedirectedUrl: '',
  IsEnable,
  ...goesTo,
});

let club: PayingFamily;
let page: ComponentFixture<VanuePage>;
let webPages: TestWebPage[];

const element = () => page.nativeElement as HTMLElement;
/**
 * The buttons exist only while the menu is open, so their number also tells whether it is.
 */
const rows = () => [...element().querySelectorAll<HTMLElement>('nav button')];
const names = () => rows().map(({ textContent }) => textContent.trim());
const menuButton = () => element().querySelector<HTMLElement>('[aria-label="Club menu"]')!;

async function open(): Promise<void> {
  page = await showPage(VanuePage);
}

/** Caches a picture on the phone in the format of `setDataWithExpiry`. */
function cachePicture(value: string, expiry: number): void {
  // Encoded twice: the stored item is a JSON text that itself contains the JSON of the value and
  // its expiry. A reader has to parse it twice.
  const cached = JSON.stringify({ value, expiry });
  localStorage.setItem('LandingPageImageURL', JSON.stringify(cached));
}

beforeEach(async () => {
  club = new PayingFamily();
  webPages = [];
  TestBed.configureTestingModule({
    providers: [...club.providers, provideTestBrowser(webPages)],
  });
  await club.signIn();
  // The directions test expects these two numbers in the address, and the picture test looks for
  // the venue's name.
  const position = { MapLatitude: 51.5, MapLongitude: -0.12 };
  club.database.records.write('Club/Type2/pc', {
    riverside: { ClubName: 'Riverside', City: 'Reading', PostCode: 'RV1', ...position },
  });
});

it.each([
  { when: 'the club has one', record: '/new.jpg', shown: '/new.jpg' },
  {
    when: 'another one was cached yesterday',
    cached: '/old.jpg',
    record: '/new.jpg',
    shown: '/old.jpg',
  },
  {
    when: 'the cached one has expired',
    cached: '/old.jpg',
    daysLater: 3,
    record: '/new.jpg',
    shown: '/new.jpg',
  },
  { when: 'the club had none yesterday', cached: '', record: '/new.jpg', shown: '/new.jpg' },
  { when: 'the club has none', record: '', shown: undefined },
])('shows the picture $shown when $when', async ({ record, cached, daysLater = 0, shown }) => {
  club.database.records.write('ParentClub/Type2/pc/LandingPageImageURL', record);
  // The expiry is one day ahead, less `daysLater`: with 0 the picture is valid until tomorrow,
  // with 3 it expired two days ago. The comparison with `undefined` lets a case cache an empty
  // value too.
  if (cached !== undefined) cachePicture(cached, inADay() - daysLater * 86_400_000);
  await open();
  const picture = element().querySelector('club-picture img');
  // If there is no picture, the optional call gives `undefined`, which equals the `shown` of that
  // case; `getAttribute` alone would give null.
  expect(picture?.getAttribute('src')).toBe(shown);
  expect(element().textContent.includes('Riverside')).toBe(shown === undefined);
  const isRead = club.database.openReads.includes('Club/Type2/pc');
  // The venues are a fallback: the page must not even read them while it has a picture.
  expect(isRead).toBe(shown === undefined);
});

it('opens the directions to a venue', async () => {
  await open();
  element().querySelector<HTMLElement>('club-location-card button')!.click();
  expect(webPages.map(({ address }) => address)).toEqual([
    expect.stringMatching(/\?q=51\.5,-0\.12$/),
  ]);
});

/**
 * Covers the kinds of entry: pages of the app, a web page, a disabled entry, an address without a
 * real host, and an entry that leads nowhere.
 */
const menu = {
  a: entry('About us', { Component: 'AboutUs' }),
  b: entry('Courts', { Component: 'BookingPage' }),
  c: entry('Party', { Component: 'Party' }, false),
  d: entry('Website', { RedirectedUrl: 'https://qrn.example' }),
  e: entry('Offers', { Component: 'BusinessPage' }),
  f: entry('Empty', { RedirectedUrl: 'http://www.' }),
  g: entry('Nothing', {}),
};

it('opens pages and web pages from its menu', async () => {
  club.database.records.write('Menu/Type2/pc', menu);
  await open();
  // The disabled `Party` is missing, and the order isn't that of the keys, so the menu does its
  // own sorting.
  expect(names()).toEqual(['Offers', 'Courts', 'Website', 'About us', 'Empty', 'Nothing']);
  for (const name of ['About us', 'Courts', 'Website', 'Empty']) {
    // The clicks follow each other without a pause. The first one already closes the menu, but its
    // buttons stay in the document until the page is rendered again.
    rows()[names().indexOf(name)]!.click();
  }
  expect(club.opened).toEqual([['AboutUs'], ['BookingPage'], ['']]);
  await waitUntilStable(page);
  expect(rows()).toHaveLength(0);
  expect(webPages.map(({ address }) => address)).toEqual(['https://qrn.example']);
});

it('opens the menu by itself for a few seconds, then only for a tap', async () => {
  // RxJS schedules `delay` with `setInterval`, so faking the interval functions is enough to
  // control the menu. Other timers stay real, which lets the page settle as usual.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  club.database.records.write('Menu/Type2/pc', menu);
  await open();
  expect(rows()).toHaveLength(6);
  // Has to match `MENU_DURATION` of the page.
  await vi.advanceTimersByTimeAsync(5000);
  await waitUntilStable(page);
  expect(rows()).toHaveLength(0);
  // The first tap opens the menu with its six entries, and the second closes it.
  for (const shown of [6, 0]) {
    menuButton().click();
    await waitUntilStable(page);
    expect(rows()).toHaveLength(shown);
  }
  vi.useRealTimers();
});
