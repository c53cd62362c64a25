/*
 * Runs TournamentPage against a test club database and a mocked venue request, and checks what the
 * member sees and which pages or addresses open. The setup before each test stores four
 * tournaments and signs the member in, but leaves the page closed, so that a test can change
 * records, the clock or the response first. Each test then calls open and reads the result from
 * the screen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { addDays, today } from '../../../services/calendar/calendar-day.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { comeBackAfter } from '../../../testing/come-back-after.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage } from '../../../testing/screen.ts';
import { provideTestBrowser, type TestWebPage } from '../../../testing/test-browser.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TournamentPage } from './tournament.ts';

/**
 * Nine days ahead of the current day, so the tournament is upcoming whenever the tests run. The
 * change is spread last and can replace any default.
 */
const tournament = (TournamentName: string, ClubKey: string, change: object = {}) => ({
  TournamentName,
  ClubKey,
  StartDate: addDays(today(), 9),
  EndDate: addDays(today(), 9),
  IsActive: true,
  ...change,
});
const venuesEndpoint = 'GET /nest/superadmin/venue?parentKey=pc';
const venues = [
  { ClubKey: 'riverside', ClubName: 'Riverside' },
  { ClubKey: 'park', ClubName: 'Park Lane' },
];

let club: PayingFamily;
let page: ComponentFixture<TournamentPage>;
let pages: TestWebPage[];

const names = () => findAll('.who b').map(({ textContent }) => textContent);

/**
 * The mock has to be in place before the page is shown, because the page requests its venues as it
 * loads.
 */
async function open(response: unknown = { status: 200, data: venues }): Promise<void> {
  mockRequests({ [venuesEndpoint]: response });
  page = await showPage(TournamentPage);
}

beforeEach(async () => {
  pages = [];
  club = new PayingFamily();
  // Two tournaments at the first venue, one with a link and one with coordinates, one at the other
  // venue, and an inactive one that no list may show.
  club.database.records.write('Tournament/pc', {
    a: tournament('Summer Cup', 'riverside', { Location: { Url: 'https://map.example/cup' } }),
    b: tournament('Doubles', 'riverside', { Location: { MapLatitude: 51.5, MapLongitude: -1 } }),
    c: tournament('Park Cup', 'park'),
    d: tournament('Draft', 'riverside', { IsActive: false }),
  });
  TestBed.configureTestingModule({ providers: [...club.providers, provideTestBrowser(pages)] });
  await club.signIn();
});

it('lists the tournaments of a venue, and returns to the first one after a change', async () => {
  await open();
  expect(names()).toEqual(['Summer Cup', 'Doubles']);
  await enter('input', 'cup');
  expect(names()).toEqual(['Summer Cup']);
  await enter('select', 'park');
  expect(names()).toEqual(['Park Cup']);
  // Any write below the club's tournaments counts as a change, even a field that the list doesn't
  // show. The venue goes back from Park Lane to Riverside, and the search text no longer limits
  // the list.
  club.database.records.write('Tournament/pc/c/AgeGroup', 'Under 12');
  await waitUntilStable(page);
  expect(names()).toEqual(['Summer Cup', 'Doubles']);
});

it('drops a tournament that has ended while the page was open, and keeps the search', async () => {
  // Fakes the date alone, so that real timers still run while the test waits for the page.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  const EndDate = addDays(today(), 20);
  // The first tournament still ends on day 9 and this one on day 20, so a return after 11 falls
  // between the two.
  club.database.records.merge('Tournament/pc/b', { EndDate });
  await open();
  await enter('input', 'u');
  expect(names()).toEqual(['Summer Cup', 'Doubles']);
  await comeBackAfter(11);
  vi.useRealTimers();
  expect(names()).toEqual(['Doubles']);
});

it('opens a tournament above the tabs, and directions to each', async () => {
  await open();
  const stack: unknown[][] = [];
  // Array push returns the new length, so the comparison gives true, as a successful page push
  // would.
  const rootNavCtrl = { push: async (...page: unknown[]) => stack.push(page) > 0 };
  findAll('.row')[0]!.click();
  // The first click came before this input was set and went to the app's own navigation. The
  // second has to go to the given stack, and hand that stack on.
  page.componentRef.setInput('rootNavCtrl', rootNavCtrl as Partial<PageStack>);
  findAll('.row')[1]!.click();
  expect(club.opened).toEqual([['TournamentEnrollPage', { TournamentKey: 'a' }]]);
  expect(stack).toEqual([['TournamentEnrollPage', { TournamentKey: 'b', rootNavCtrl }]]);

  for (const button of findAll('club-location-card button')) button.click();
  expect(pages.map(({ address }) => address)).toEqual([
    'https://map.example/cup',
    expect.stringContaining('?q=51.5,-1'),
  ]);
});

it.each([
  {
    when: 'there are no venues',
    response: { status: 200, data: [] },
    text: 'No Upcoming Tournaments',
  },
  {
    when: "the venues can't be loaded",
    response: new Error('offline'),
    text: "We can't reach the club",
  },
])('shows "$text" if $when', async ({ response, text }) => {
  allowLoggedError('A read failed');
  await open(response);
  expect((page.nativeElement as HTMLElement).textContent).toContain(text);
});
