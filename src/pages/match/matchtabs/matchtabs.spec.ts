/*
 * Tests the match tabs from the foot menu down to the cards of the matches, the ladder and the
 * results. An in-memory database holds the club's setup, which decides the entries in the menu,
 * and `answers` supplies the replies to the GraphQL requests. A test may change either before it
 * calls `open`, which renders the page; later changes to `answers` affect the requests that
 * follow. The checks compare the visible text, the recorded requests and the pages that were
 * opened.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import type { MatchRecord } from '../../../services/web/match-records.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { type GraphQLRequest, mockGraphQL } from '../../../testing/mock-graphql.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { enter, tap, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MatchtabsPage } from './matchtabs.ts';

/**
 * The name doubles as the id, so a result can name its winner by it.
 */
const team = (TeamName: string, ...names: string[]) => ({
  Id: TeamName,
  TeamName,
  Participants: names.map((FirstName) => ({ User: { FirstName } })),
});
/**
 * The match without a result. Its teams are deliberately out of alphabetical order, and
 * `CreatedAt` is a string here but a number in the next match, so both forms are covered.
 */
const night: MatchRecord = {
  Id: 'night',
  MatchTitle: 'Club Tennis Night',
  Activity: { ActivityName: 'Tennis' },
  Hosts: [{ Name: 'Sam Hartley', firebaseKey: 'sam' }],
  MatchStartDate: '2021-05-03 14:30',
  MatchType: 1,
  MatchVisibility: 0,
  ResultStatus: 0,
  VenueName: 'Riverside',
  Teams: [team('b', 'Ivo'), team('A', 'Sam', 'Priya')],
  CreatedAt: '1000',
  Result: null,
};
/**
 * The match with a result. The scores belong to the teams in sorted order: "[4]:[6]" gives 4 to
 * "A" and 6 to "b", although "b" comes first in `Teams`. The winner is "b".
 */
const later: MatchRecord = {
  Id: 'later',
  MatchStartDate: '2021-05-04 09:00',
  MatchType: 0,
  MatchVisibility: 1,
  ResultStatus: 2,
  Teams: night.Teams!,
  CreatedAt: 3000,
  Result: { CreatedAt: 2000, ResultStatus: 1, ResultDetails: '[4]:[6]', Winner: { Id: 'b' } },
};
/**
 * A row of the club's setup that is switched on, unless `more` overrides it. `DisplayName` is what
 * ties the row to a part of the page.
 */
const row = (Name: string, more: object = {}) => ({
  IsActive: true,
  IsEnable: true,
  DisplayName: Name,
  Name,
  ...more,
});

let database: MemoryDatabase;
let page: ComponentFixture<MatchtabsPage>;
let element: HTMLElement;
let answers: Record<string, unknown>;
let requests: readonly GraphQLRequest[];
/**
 * The pages opened through the test phone, each as its name followed by its parameters.
 */
let opened: unknown[][];

beforeEach(async () => {
  database = new MemoryDatabase({});
  answers = {
    fetchMatches: [night, later],
    getAgeCategories: [
      { CategoryName: 'Adults', AgeFrom: 16, AgeTo: 99 },
      { CategoryName: 'U12', AgeFrom: 10, AgeTo: 12 },
    ],
    getLadder: [
      { FirstName: 'Ivo', LastName: 'Brandt', rank: 1, Points: 70 },
      { FirstName: 'Sam', LastName: 'Hartley', rank: 2, Points: 56 },
    ],
    getHeadToHead: [{ FirstName: 'Ivo', LastName: 'Brandt', rank: 1 }],
  };
  requests = mockGraphQL(answers);
  opened = [];
  TestBed.configureTestingModule({ providers: provideTestPhone(database, opened) });
  await signInSam({ IsEnable: true });
});

/**
 * The rows must be written before the page is created, because the page reads its entries only
 * once. Without rows the menu shows the three default entries.
 */
async function open(rows: object = {}): Promise<void> {
  database.records.write('QVSetup/pc/MatchSetup', rows);
  page = TestBed.createComponent(MatchtabsPage);
  element = page.nativeElement as HTMLElement;
  await waitUntilStable(page);
}

/** The text with spaces between the parts, which are also separate on the screen. */
const words = (one: Node): string =>
  [...one.childNodes]
    .map((part) => (part instanceof Text ? part.data.trim() : words(part)))
    .filter(Boolean)
    .join(' ');
const cards = () => [...element.querySelectorAll('.card')].map(words);
const foot = () => [...element.querySelectorAll('nav button')].map(words);
/**
 * The input of each request for matches, in the order sent. Both the match list and the results
 * use this field, so the `FetchType` tells them apart.
 */
const fetches = () =>
  requests
    .filter(({ field }) => field === 'fetchMatches')
    .map(({ variables }) => (variables as Record<string, object>)['fetchMatchesInput']);

// The answer lists the earlier match first, so the order of the cards shows that the page sorts
// them.
it('lists the matches, latest first, and opens one above the tabs', async () => {
  await open();
  expect(foot()).toEqual(['Match', 'Ladder', 'Result']);
  expect(fetches()).toEqual([{ ParentClubKey: 'pc', MemberKey: 'sam', FetchType: 6 }]);
  expect(cards()).toEqual([
    '04-May-2021, 09:00 AM Private Singles Published',
    '03-May-2021, 02:30 PM Public Club Tennis Night Sam Hartley Tennis: Doubles Riverside Pending',
  ]);
  const stack: unknown[][] = [];
  // `push` returns the new length of the array, so the promise resolves to true, as after a
  // successful navigation.
  const push = async (...one: unknown[]) => stack.push(one) > 0;
  // With a surrounding stack, the match must open there, which puts it above the tabs.
  page.componentRef.setInput('rootNavCtrl', { push } as Partial<PageStack>);
  await waitUntilStable(page);
  await tap('03-May');
  expect(stack).toEqual([['MatchdetailsPage', { match: night }]]);
});

// Neither a tap on the current entry nor a return to the page loads the matches again. Switching
// to another part and back does, so the three requests are for the matches, the results and the
// matches again.
it('loads a part when it is selected, but not if it already shows', async () => {
  await open();
  await tap('Match');
  TestBed.inject(PageVisits).markRevisited(element);
  await waitUntilStable(page);
  expect(fetches()).toHaveLength(1);
  await tap('Result');
  await tap('Match');
  expect(fetches()).toMatchObject([{ FetchType: 6 }, { FetchType: 3 }, { FetchType: 6 }]);
});

// The setup can let members or non-members create matches, and the flag must fit the person. A
// member gets no button from "NonMember", nor from a flag that the page doesn't know.
it.each([
  { may: 'Member', isMember: true, canCreate: true },
  { may: 'Member', isMember: false, canCreate: false },
  { may: 'NonMember', isMember: false, canCreate: true },
  { may: 'nothing', isMember: true, canCreate: false },
])('if $may is set and membership is $isMember, can create a match: $canCreate', async (club) => {
  // This second sign-in replaces the one in `beforeEach` and must come before the page is created,
  // which reads the member at the start.
  await signInSam({ IsEnable: club.isMember });
  await open({ one: row('Match', { [club.may]: true }) });
  const add = element.querySelector<HTMLElement>('[aria-label="Create Match"]');
  // The button may be missing, in which case nothing is clicked and `opened` stays empty.
  add?.click();
  expect(opened).toEqual(club.canCreate ? [['CreatematchPage']] : []);
});

it.each([
  { part: 'Match', text: 'No matches found' },
  { part: 'Result', text: 'No matches found' },
  { part: 'Ladder', text: 'No players found' },
])('says so if a search in $part finds nothing', async ({ part, text }) => {
  await open({ one: row(part) });
  await enter('input', 'cricket');
  expect(cards()).toEqual([]);
  expect(words(element.querySelector('main')!)).toContain(text);
});

// The search for "tennis" leaves one card. The refresh brings back both, so it also clears the
// search.
it('shows all matches after a refresh, and keeps them if the next one fails', async () => {
  allowLoggedError('A read failed');
  await open();
  await enter('input', 'tennis');
  expect(cards()).toHaveLength(1);
  await tap('Refresh');
  expect(cards()).toHaveLength(2);
  // From here on the request fails. The two cards stay, a message appears and the loader goes
  // away.
  delete answers['fetchMatches'];
  await tap('Refresh');
  expect(toasts()).toEqual(['Failed to fetch matches']);
  expect(cards()).toHaveLength(2);
  expect(document.querySelector('.loader')).toBeNull();
});

it('shows the results, newest first, with the scores and the winners', async () => {
  await open({ one: row('Result') });
  // The card with a result shows each team's score and marks the winner. The one without a result
  // shows the teams alone.
  expect(cards()).toEqual([
    '04-May-2021 Sam & Priya 4 Ivo won 6',
    'Club Tennis Night 03-May-2021 Tennis Sam & Priya Ivo Riverside',
  ]);
  await tap('04-May');
  // Takes the parameters of the first page that was opened.
  const [[, { match }]] = opened as [[string, { match: MatchRecord }]];
  // The opened match carries more than the answer did: its teams are sorted, and each has its own
  // points and whether it won.
  expect(match.Teams).toMatchObject([
    { TeamName: 'A', IsWinner: false, Sets_Points: [4] },
    { TeamName: 'b', IsWinner: true, Sets_Points: [6] },
  ]);
});

describe('the ladder', () => {
  // The age range of each ladder request, such as "16-99", in the order sent.
  const ranges = () =>
    requests
      .filter(({ field }) => field === 'getLadder')
      .map(({ variables }) => (variables as { ladderInput: Record<string, number> }).ladderInput)
      .map(({ AgeFrom, AgeTo }) => `${AgeFrom}-${AgeTo}`);

  it('shows one age category at a time, and finds a player', async () => {
    await open({ one: row('Ladder'), two: row('Match') });
    // The ladder is the first row and so the selected entry. The matches are in the menu too but
    // must not load yet.
    expect(fetches()).toEqual([]);
    expect(cards()).toEqual(['1 Ivo Brandt 70', '2 Sam Hartley 56']);
    // The search covers the rank: "2" finds the second player, whose name and points don't contain
    // it.
    await enter('input', '2');
    expect(cards()).toEqual(['2 Sam Hartley 56']);
    await enter('select', 'U12');
    // Both players are back, so choosing another category clears the search.
    expect(cards()).toHaveLength(2);
    expect(ranges()).toEqual(['16-99', '10-12']);
  });

  it('shows the first category, even after a tap before the categories had loaded', async () => {
    let resolveCategories!: (categories: unknown) => void;
    const { getAgeCategories } = answers;
    // The categories stay unanswered until the test resolves them, which leaves time for the tap.
    answers['getAgeCategories'] = new Promise((resolve) => (resolveCategories = resolve));
    await open({ one: row('Ladder') });
    await tap('Points');
    resolveCategories(getAgeCategories);
    await waitUntilStable(page);
    // The tap sends a request before any category is known, with the range 0-0. Once the
    // categories arrive, the first one must still load by itself.
    expect(ranges()).toEqual(['0-0', '16-99']);
    expect(document.querySelector('.loader')).toBeNull();
  });

  it('is empty if it fails to load, while the head-to-head board keeps its rows', async () => {
    allowLoggedError('A read failed');
    await open({ one: row('Ladder') });
    await tap('Head-2-Head');
    // This answer has no points, which the board shows as 0.
    expect(cards()).toEqual(['1 Ivo Brandt 0']);
    delete answers['getHeadToHead'];
    delete answers['getLadder'];
    // The repeated tap loads the board again. This time it fails, and the old row stays.
    await tap('Head-2-Head');
    expect(cards()).toEqual(['1 Ivo Brandt 0']);
    await tap('Points');
    // The ladder loaded when the page opened, yet its rows are gone after the failure.
    expect(cards()).toEqual([]);
    expect(toasts()).toEqual(['Failed to fetch head2heads', 'Failed to fetch ladder']);
  });
});

// A row that is switched off differs from no rows at all, which would give the default entries.
// "Matches" isn't the name of a known part, and "League" has an entry in the menu but nothing to
// show.
it.each([
  {
    club: 'has switched everything off',
    rows: { one: row('Match', { IsEnable: false }) },
    foot: [],
  },
  { club: 'has renamed a part', rows: { one: row('Matches') }, foot: ['Matches'] },
  { club: 'has a league', rows: { one: row('League') }, foot: ['League'] },
])('shows only the foot menu $foot if the club $club', async (club) => {
  await open(club.rows);
  expect(foot()).toEqual(club.foot);
  // The main area stays empty and no request goes out, although the first entry has been selected
  // where there is one.
  expect(words(element.querySelector('main')!)).toBe('');
  expect(requests).toEqual([]);
});
