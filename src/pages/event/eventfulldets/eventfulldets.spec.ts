/*
 * Checks the page of one event: its map, texts, documents and links, and when its tickets can be
 * booked. open() turns a raw record into a listed event, mocks the answer of the geocoder and
 * shows the page. The browser and the opener of external links are replaced by ones that record
 * addresses, so that pages, documents and sent together tell what the page has done.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { listedEvents } from '../../../club/event/listed-event.ts';
import { ExternalLinks } from '../../../phone/external-links.ts';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import { quizNight } from '../../../testing/club-event.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, textOf } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { EventfulldetsPage } from './eventfulldets.ts';

const geocoding = `POST ${clubSettings.nestURL}/location/getplacedetails`;
/**
 * Called without arguments, this is an answer that reports success but has no coordinates, which
 * is how a position that can't be found is tested.
 */
const found = (lat?: number, lng?: number) => ({
  status: 200,
  type: 'SUCCESS',
  data: [{ clubKey: 'clubhouse', MapDetails: { location: { lat, lng } } }],
});

let club: PayingFamily;
let page: ComponentFixture<EventfulldetsPage>;
let pages: TestWebPage[];
let documents: string[];
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
const button = (name: string) =>
  [...element().querySelectorAll<HTMLButtonElement>('button')].find((one) =>
    `${one.ariaLabel} ${one.textContent}`.includes(name),
  );

async function open(changes: object = {}, answer: unknown = found()): Promise<void> {
  // Has to come before the page is shown, because the page starts its lookup while it loads.
  sent = mockRequests({ [geocoding]: answer });
  const [event] = listedEvents([{ Key: 'quiz', ...quizNight, ...changes }]);
  page = await showPage(EventfulldetsPage, { eventdets: event });
}

beforeEach(async () => {
  club = new PayingFamily();
  // The new arrays must exist before the providers are made: provideTestBrowser gets this very
  // array, and replacing it later would leave the tests looking at another one.
  [pages, documents] = [[], []];
  // push returns the new length, which is at least 1, so this opener reports success for whatever
  // address it gets.
  const apps = { open: (address: string) => documents.push(address) > 0 };
  TestBed.configureTestingModule({
    providers: [
      ...club.providers,
      provideTestBrowser(pages),
      { provide: ExternalLinks, useValue: apps },
    ],
  });
  await club.signIn();
});

const position = { MapLatitude: 51.5, MapLongitude: -0.9 };
// The rows go through the sources of a position: the event, the club's stored location, then a
// lookup. requests is the number of lookups expected. stored is what the club must have
// afterwards, and it defaults to record, so a row without it expects that nothing was written.
it.each([
  { when: 'the event has a position', event: position, requests: 0, record: null, map: true },
  {
    when: 'the club has the position',
    record: { City: 'Reading', ...position },
    requests: 0,
    map: true,
  },
  {
    when: 'the position has to be looked up',
    record: { City: 'Reading' },
    answer: found(51.5, -0.9),
    requests: 1,
    stored: { City: 'Reading', ...position },
    map: true,
  },
  {
    when: 'the club has no record of the location',
    answer: found(51.5, -0.9),
    requests: 1,
    stored: position,
    map: true,
  },
  { when: "the position can't be found", answer: found(), requests: 1, map: false },
  { when: 'the event has no location', event: { LocationKey: '' }, requests: 0, map: false },
])(
  'has a map: $map, if $when',
  async ({ event, record = null, answer, requests, stored = record, map }) => {
    club.database.records.write('Location/pc/clubhouse', record);
    await open(event, answer);
    expect(sent).toHaveLength(requests);
    // If no location is stored, the whole branch reads as null, and "stored &&" gives null as
    // well.
    expect(club.read('Location/pc')).toEqual(stored && { clubhouse: stored });
    expect(button('Directions to Clubhouse') !== undefined).toBe(map);
    // Without a map there is no button, so nothing is clicked and the list of opened pages must
    // stay empty.
    button('Directions to Clubhouse')?.click();
    expect(pages.map(({ address }) => address)).toEqual(
      map ? [expect.stringMatching(/\?q=51\.5,-0\.9$/)] : [],
    );
  },
);

it('shows HTML in texts, but runs no scripts', async () => {
  // Angular's sanitizer warns on the console when it strips something, which this text makes it
  // do.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await open({
    EventSummary: '<b>Six</b> rounds\n<img src=x onerror="alert(1)"><script>alert(2)</script>',
  });
  const summary = element().querySelector('club-read-more div')!;
  // Formatting is kept and the line break becomes a br element, while the onerror handler and the
  // script are gone.
  expect(summary.innerHTML).toBe('<b>Six</b> rounds<br><img src="x">');
});

// The two lengths lie on either side of the limit: 120 characters are still shown in full, and 121
// are shortened.
it.each([
  { length: 120, isShortened: false },
  { length: 121, isShortened: true },
])('shortens a text of $length characters: $isShortened', async ({ length, isShortened }) => {
  await open({ EventDesc: 'a'.repeat(length) });
  const text = element().querySelector('club-read-more')!;
  expect(text.querySelector('.short') !== null).toBe(isShortened);
  expect(text.querySelector('.link') !== null).toBe(isShortened);
});

it('opens documents, links and the page for tickets', async () => {
  const pdf = (DownloadUrl: string) => ({ DownloadUrl, FileType: 'pdf' });
  await open({
    Policy: {
      a: { PolicyTitle: 'Rules', x: pdf('https://qrn.example/a'), y: pdf('javascript:1') },
    },
    IsTwitterAvail: true,
    Twitter: 'https://twitter.example/qrn',
    Website: 'https://qrn.example',
  });
  // The policy has three entries but two documents. The title takes up the first position without
  // being a document, so the buttons are numbered 2 and 3.
  expect(element().querySelectorAll('club-event-documents li')).toHaveLength(3);
  button('PDF 2')?.click();
  button('PDF 3')?.click();
  // PDF 3 does have a button, but its address must not reach the opener.
  expect(documents).toEqual(['https://qrn.example/a']);
  // The event has an address for its website but no IsWebsiteAvail, and an address alone doesn't
  // show the link.
  expect(button('Website')).toBeUndefined();
  button('Twitter')?.click();
  expect(pages.map(({ address }) => address)).toEqual(['https://twitter.example/qrn']);
  button('TICKETS')?.click();
  expect(club.opened).toMatchObject([
    ['TicketselectionPage', { eventinfo: { Key: 'quiz', FromCost: 20, ToCost: 40 } }],
  ]);
});

const day = 86_400_000;
// An end date that is missing or can't be read must leave the booking open. Otherwise a slip in
// the record would stop the sale of tickets.
it.each([
  {
    when: 'booking ended yesterday',
    until: new Date(Date.now() - day).toISOString(),
    isClosed: true,
  },
  {
    when: 'booking ends tomorrow',
    until: new Date(Date.now() + day).toISOString(),
    isClosed: false,
  },
  { when: 'there is no end date', until: undefined, isClosed: false },
  { when: 'the end date is invalid', until: 'soon', isClosed: false },
])('is closed for bookings: $isClosed, if $when', async ({ until, isClosed }) => {
  await open({ BookingUntil: until });
  expect(button('TICKETS')?.disabled).toBe(isClosed);
  expect(element().textContent.includes('*Tickets not available')).toBe(isClosed);
});

it("tells a school member, who doesn't belong to a venue, that they can't book", async () => {
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }];
  // Replaces the member whom beforeEach has signed in. It has to happen before the page opens,
  // because the page looks at the kind of member once, when it is created.
  await signInSam({ IsSchoolMember: true, UserInfo });
  await open();
  expect(textOf(element().querySelector('.footer p'))).toContain("members of the club's venues");
  expect(button('TICKETS')?.disabled).toBe(true);
});

it('can be opened without an event', async () => {
  page = await showPage(EventfulldetsPage);
  expect(element().textContent).toContain('No event chosen');
});

it.each([
  { when: 'booking ends', event: { BookingUntil: new Date(Date.now() + day).toISOString() } },
  { when: 'the event ends', event: { EventEndDate: addDays(today(), 1) } },
])('closes for bookings if $when while the page is open', async ({ event }) => {
  await open(event);
  expect(button('TICKETS')?.disabled).toBe(false);
  // Both ends lie one day ahead, so two days later either has passed. The record stays the same,
  // which shows that the passing of time alone closes the booking.
  await comeBackAfter(2);
  expect(button('TICKETS')?.disabled).toBe(true);
});
