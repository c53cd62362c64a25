/*
 * Checks the page that lists the club's events: the order of its cards, the heading from the
 * caption, and the texts for an empty list and a failed read. A member is signed in before each
 * test, and open() mocks both answers before it shows the page, because the page sends its
 * requests as it loads.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { quizNight } from '../../../testing/club-event.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage } from '../../../testing/screen.ts';
import { EventDetailsPage } from './event-details.ts';

const service = `POST ${clubSettings.nestURL}/events`;

let club: PayingFamily;
let page: ComponentFixture<EventDetailsPage>;

const element = () => page.nativeElement as HTMLElement;

async function open(events: unknown, caption: unknown = {}) {
  const sent = mockRequests({
    [`${service}/getcaption`]: caption,
    [`${service}/history`]: events,
  });
  page = await showPage(EventDetailsPage);
  return sent;
}

beforeEach(async () => {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it('lists the published events, and opens the featured one and any other', async () => {
  const fair = { ...quizNight, EventName: 'Fair', IsTitleEvent: true };
  const draft = { ...quizNight, EventName: 'Draft', IsPublish: false };
  // The featured event comes last in the answer and the draft is in the middle. The cards must
  // therefore be Fair as the featured one, then Quiz and Fair in the order of the list, without
  // the draft.
  const sent = await open({
    events: [{ ...quizNight, Key: 'quiz' }, draft, { ...fair, Key: 'fair' }],
  });
  // The comparison is exact, including the order of the requests and the different spelling of the
  // club's key in the two bodies.
  expect(sent.map(({ body }) => body)).toEqual([
    { ParentClubKey: 'pc' },
    { parentCLubKey: 'pc', loggedInType: 'admin', loggedInKey: '', filterType: 'present' },
  ]);
  const cards = [...element().querySelectorAll<HTMLElement>('.card')];
  expect(cards.map((card) => card.querySelector('.who b')?.textContent)).toEqual([
    'Fair',
    'Quiz',
    'Fair',
  ]);
  cards[0]!.click();
  cards[1]!.click();
  expect(club.opened).toMatchObject([
    ['EventfulldetsPage', { eventdets: { Key: 'fair' } }],
    ['EventfulldetsPage', { eventdets: { Key: 'quiz' } }],
  ]);
});

it.each([
  { caption: {}, heading: "What's New Check out the events" },
  {
    caption: { a: { CaptionHeader: 'Soon', CaptionSubHeader: 'Be there' } },
    heading: 'Soon Be there',
  },
])('has the heading "$heading"', async ({ caption, heading }) => {
  // An answer that has no list of events must count as an empty list and not as a failed read.
  await open({}, caption);
  expect(element().querySelector('h2')?.textContent.replace(/\s+/g, ' ').trim()).toBe(heading);
  expect(element().textContent).toContain('No events');
});

it("offers to try again if the club doesn't respond", async () => {
  allowLoggedError('A read failed');
  await open(new Error('No connection'));
  expect(element().textContent).toContain("We can't reach the club");
});
