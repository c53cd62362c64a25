/*
 * Runs the page for creating a match against mocked GraphQL answers and a test database, and
 * checks what is sent and where the member is taken next. beforeEach fills the shared answers,
 * requests and family. open() then renders the page at a fixed date, create() presses the footer
 * button, and sent() reads the recorded requests back. What the first rendering should find, such
 * as a club without venues, must be set before open().
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { CommonService } from '../../../services/common-service.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { type GraphQLRequest, mockGraphQL } from '../../../testing/mock-graphql.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CreatematchPage } from './creatematch.ts';

const activities = { tennis: { ActivityName: 'Tennis' }, squash: { ActivityName: 'Squash' } };

let family: PayingFamily;
let page: ComponentFixture<CreatematchPage>;
let element: HTMLElement;
let answers: Record<string, unknown>;
let requests: readonly GraphQLRequest[];

beforeEach(async () => {
  answers = {
    getAllClubVenues: [
      { ClubKey: 'riverside', ClubName: 'Riverside' },
      { ClubKey: 'park', ClubName: 'Park Lane' },
    ],
    saveMatchDeatils: { Id: 'match' },
  };
  requests = mockGraphQL(answers);
  family = new PayingFamily();
  // The tests below expect squash as the initial activity although tennis is written first, so
  // this order isn't the order of the select.
  family.database.records.write('Activity/pc', { a: activities, b: { golf: {} } });
  TestBed.configureTestingModule({ providers: family.providers });
  // Replaces selectTab on the injected instance, so that tab changes land in the same list as the
  // back steps and their order can be checked. push returns the new length, so the result is true.
  Object.assign(TestBed.inject(Navigation), {
    selectTab: (name: string) => family.opened.push(['tab', name]) > 0,
  });
  await family.signIn();
});

async function open(): Promise<void> {
  // One minute before the end of a leap day, so the suggested start falls on the next day,
  // 2028-03-01 at 09:00. Faking Date alone leaves the real timers running while the page settles.
  vi.useFakeTimers({ now: new Date(2028, 1, 29, 23, 59), toFake: ['Date'] });
  page = TestBed.createComponent(CreatematchPage);
  element = page.nativeElement as HTMLElement;
  await waitUntilStable(page);
  vi.useRealTimers();
}

async function create(): Promise<void> {
  element.querySelector<HTMLElement>('.footer button')!.click();
  await waitUntilStable(page);
}

const chosen = (label: string) =>
  element.querySelector<HTMLSelectElement>(`[aria-label="${label}"]`)!.value;
/**
 * The input of each save request in the order of sending, including those that failed.
 */
const sent = () =>
  requests
    .filter(({ field }) => field === 'saveMatchDeatils')
    .map(({ variables }) => (variables as { matchInput: object }).matchInput);

it('sends the initial values if nothing is changed, and opens the list of matches', async () => {
  await open();
  // The page itself passes neither the host nor the creator, status and fees. The exact comparison
  // below therefore also covers what the service adds.
  await create();
  expect(sent()).toEqual([
    {
      ActivityKey: 'squash',
      MatchType: 0,
      GameType: 0,
      MatchTitle: '',
      MatchDetails: '',
      MatchVenueKey: 'riverside',
      MatchVenueName: 'Riverside',
      ParentClubKey: 'pc',
      MatchStartDate: '2028-03-01 09:00',
      MatchVisibility: 0,
      MatchStatus: 0,
      MatchCreator: 1,
      CreatedBy: 'sam',
      Hosts: { FirebaseKey: 'sam', RoleType: 1, UserType: 1 },
      MatchPaymentType: 0,
      MemberFees: 0,
      NonMemberFees: 0,
    },
  ]);
  // The page goes back first and selects the tab afterwards.
  expect(family.opened).toEqual([['back'], ['tab', 'MatchtabsPage']]);
  expect(TestBed.inject(CommonService).category()).toBe('matchlist');
});

it("sends the member's choices, and keeps them if the request fails", async () => {
  allowLoggedError("The match wasn't created");
  // Without an answer, both attempts below fail.
  delete answers['saveMatchDeatils'];
  await open();
  await enter('Venue', 'park');
  await enter('Match Type', '1');
  await enter('Category', '3');
  await enter('Activity', 'tennis');
  await enter('Time', '14:30');
  await enter('Enter Match Title', 'Club night');
  [...element.querySelectorAll('button')]
    .find((one) => one.textContent.includes('Private'))!
    .click();
  await create();
  expect(document.querySelector('.toast')!.textContent).toBe('Match creation failed');
  await create();
  // The second attempt sends the same values, so the failure hasn't reset the form.
  expect(sent()[1]).toEqual(sent()[0]);
  expect(sent()[0]).toMatchObject({
    MatchVenueName: 'Park Lane',
    MatchType: 1,
    GameType: 3,
    ActivityKey: 'tennis',
    MatchStartDate: '2028-03-01 14:30',
    MatchTitle: 'Club night',
    MatchVisibility: 1,
  });
  expect(family.opened).toEqual([]);
});

it('refuses a start that is over when the match is created, until another day is chosen', async () => {
  await open();
  // The page suggested 09:00 when it was opened. The clock is now one minute past that, so the
  // check has to use the time of creating, not of opening.
  vi.useFakeTimers({ now: new Date(2028, 2, 1, 9, 1), toFake: ['Date'] });
  await create();
  const error = () => element.querySelector('.error')?.textContent;
  expect(error()).toBe('Please select a time in the future');
  expect(sent()).toEqual([]);
  [...element.querySelectorAll('button')]
    .find((one) => one.textContent.includes('01 Mar 2028'))!
    .click();
  await waitUntilStable(page);
  // Matching the start of the label keeps 12 and 22 March out.
  element.querySelector<HTMLElement>('[aria-label^="2 Mar 2028"]')!.click();
  await waitUntilStable(page);
  expect(error()).toBeUndefined();
  await create();
  expect(sent()).toMatchObject([{ MatchStartDate: '2028-03-02 09:00' }]);
});

it('keeps the chosen activity when the club changes something, until the next visit', async () => {
  await open();
  await enter('Activity', 'tennis');
  await enter('Venue', 'park');
  await enter('Match Type', '1');
  // The activities change, but tennis is still among them.
  family.database.records.merge('Activity/pc/a/tennis', { PaymentSetup: 'new' });
  await waitUntilStable(page);
  expect(chosen('Activity')).toBe('tennis');
  const reads = family.database.openReads.length;
  TestBed.inject(PageVisits).markRevisited(element);
  await waitUntilStable(page);
  // A new visit resets the activity and the venue, but not the match type.
  expect(['Activity', 'Venue', 'Match Type'].map(chosen)).toEqual(['squash', 'riverside', '1']);
  expect(family.database.openReads).toHaveLength(reads);

  await enter('Activity', 'tennis');
  // Writing null removes tennis, so the choice falls back to the first activity left.
  family.database.records.write('Activity/pc/a/tennis', null);
  await waitUntilStable(page);
  expect(chosen('Activity')).toBe('squash');
});

it('sends empty texts for a club without venues and activities', async () => {
  answers['getAllClubVenues'] = [];
  family.database.records.write('Activity/pc', null);
  await open();
  await create();
  expect(sent()).toMatchObject([{ ActivityKey: '', MatchVenueKey: '', MatchVenueName: '' }]);
});
