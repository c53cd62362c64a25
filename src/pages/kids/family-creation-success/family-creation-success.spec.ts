/*
 * Tests the page shown after a child has been added, which requests a user id for the kids' app
 * and lets the parent copy or share it. The open helper fakes the requests, the clipboard and the
 * external links, and can make the first few requests for an id fail. Time moves only through the
 * wait helper, so each test decides how many tries can happen.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { PhoneClipboard } from '../../../phone/clipboard.ts';
import { ExternalLinks } from '../../../phone/external-links.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { FamilyCreationSuccess } from './family-creation-success.ts';

const generate = `POST ${clubSettings.graphqlURL}`;
const subscribe = `POST ${clubSettings.nestURL}/qvkids/paybystripeconnect`;
const mia = {
  Key: 'mia',
  newaddedmemberkey: 'mia',
  FirstName: 'Mia',
  LastName: 'Hartley',
  ParentKey: 'sam',
  ClubKey: 'riverside',
  ParentClubKey: 'pc',
};
/**
 * The same keys as in the child's record, under the names that the request uses.
 */
const keys = { parentkey: 'sam', clubKey: 'riverside', userKey: 'mia', parentclubKey: 'pc' };

let family: PayingFamily;
let page: ComponentFixture<FamilyCreationSuccess>;
let sent: readonly SentRequest[];
let shared: string[];

// The delays between the tries only use these timers.
beforeEach(() => vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }));
/**
 * Opens the page for a child, or for none, with the given number of failed tries before an id
 * arrives.
 */
async function open(memberObj: typeof mia | undefined, failures = 0): Promise<void> {
  let tries = 0;
  sent = mockRequests({
    // A getter, so that each request gets a fresh answer and counts as a try. With 3 failures,
    // tries 1 to 3 return an error and the fourth returns the id.
    get [generate]() {
      const fails = ++tries <= failures;
      return fails
        ? { errors: [{ message: 'Not yet' }] }
        : { data: { generateUserId: { userId: '48213' } } };
    },
    [subscribe]: new Error('no connection'),
  });
  shared = [];
  family = new PayingFamily();
  family.database.records.write('Corvantis', {
    [clubSettings.platformRecordKey]: { QVPlusRegistration: { Step1: 'Copy it', Step2: '' } },
  });
  // Notes the text and returns true, because push gives the new length, which is at least 1. The
  // clipboard and the links share one list, so the order of the taps shows in it.
  const share = (text: string) => shared.push(text) > 0;
  TestBed.configureTestingModule({
    providers: [
      ...family.providers,
      { provide: PhoneClipboard, useValue: { copy: async (text: string) => share(text) } },
      { provide: ExternalLinks, useValue: { open: share } },
    ],
  });
  await family.signIn();
  page = await showPage(FamilyCreationSuccess, { memberObj });
}

/**
 * Moves on in steps of five seconds and lets the page settle after each, so that a reply can start
 * the next delay. Waiting 30 seconds takes six steps.
 */
async function wait(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second += 5) {
    vi.advanceTimersByTime(5000);
    await waitUntilStable(page);
  }
}

const element = () => page.nativeElement as HTMLElement;
const requestsTo = (endpoint: string) => sent.filter((request) => request.endpoint === endpoint);

// Three failures still lead to an id on the fourth try. A fourth failure ends the tries, shows the
// error and leaves out the subscription.
it.each([
  { failures: 0, tries: 1, shown: '48213', subscriptions: 1, errors: [] },
  { failures: 3, tries: 4, shown: '48213', subscriptions: 1, errors: [] },
  {
    failures: 4,
    tries: 4,
    shown: 'On its way',
    subscriptions: 0,
    errors: ['Something went wrong...'],
  },
])('requests the user id $tries times if $failures requests fail', async (expected) => {
  allowLoggedError("Couldn't create the kids' app login");
  await open(mia, expected.failures);
  // Opening the page alone sends nothing; the first request waits for a timer.
  expect(sent).toEqual([]);
  await wait(30);
  expect(requestsTo(generate)).toHaveLength(expected.tries);
  expect(requestsTo(generate)[0]!.body).toMatchObject({ variables: { inputs: keys } });
  expect(element().querySelector('[role=status]')!.textContent).toContain(expected.shown);
  const request = { memberKey: 'sam', SetupOptions: 2, childKey: 'mia' };
  // Expects exactly one subscription request, or an empty list if no id arrived. The subscription
  // request fails in this file, yet the rows with an id expect no error message.
  expect(requestsTo(subscribe).map(({ body }) => body)).toEqual(
    Array(expected.subscriptions).fill(request),
  );
  expect(toasts()).toEqual(expected.errors);
});

it('keeps trying after the parent leaves the page, but then shows no error', async () => {
  allowLoggedError("Couldn't create the kids' app login");
  await open(mia, 4);
  // The same four failures show an error in the test above, where the page is still open.
  page.destroy();
  await wait(30);
  expect([requestsTo(generate).length, toasts()]).toEqual([4, []]);
});

it('copies and shares the user id once it has arrived', async () => {
  await open(mia);
  await tap('Copy');
  await tap('WhatsApp');
  // Before the id arrives, neither button passes anything on, and the two taps leave a single
  // message.
  expect([shared, toasts()]).toEqual([[], ['Retrieving Userid']]);
  await wait(5);
  await tap('Copy');
  await tap('WhatsApp');
  const { playstore, appstore } = clubSettings.kidsAppStores;
  expect(toasts()).toEqual(['UserID copied']);
  // The copied id comes first and the WhatsApp link second, in the order of the taps.
  expect(shared[0]).toBe('48213');
  const whatsApp = new URL(shared[1]!);
  expect(whatsApp.origin).toBe('https://wa.me');
  expect(whatsApp.searchParams.get('text')!.split('\n')).toEqual([
    'Welcome to Corvantis. Your Corvantis UserId: 48213',
    'Copy it',
    'Step 2: Login to Corvantis Plus App and set your password',
    'Step 3: Choose your avatar and you are all set 🎾⚽️🏉🏐🥏🏈🏀',
    playstore,
    appstore,
  ]);
});

// Thirty seconds would be enough for all four tries, so an empty list means that none was started.
// The heading still shows.
it('sends no requests when opened without a child', async () => {
  await open(undefined);
  await wait(30);
  expect(sent).toEqual([]);
  expect(element().querySelector('h2')!.textContent.trim()).toBe('Congratulations!');
});
