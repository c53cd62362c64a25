/*
 * Runs the settings page against mocked requests and a test family, from reading the login status
 * to registering, subscribing and resetting a password. `open` starts each test with a set of
 * answers, and the helpers below it read the page and the requests sent. Many tests change
 * `answers` while the page is open to play a server whose state has moved on. The order matters
 * there: an answer has to be replaced before the tap or revisit that makes the page ask again.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findField, showPage, tap, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { QvkidssettingsPage } from './qvkidssettings.ts';

const { nestURL } = clubSettings;
/**
 * Answers are looked up by method and address. 'mia' here is the child's `Key`, and 'pc' in the
 * next one is her `ParentClubKey`.
 */
const status = `GET ${nestURL}/qvkids/loginstatus/mia`;
const setup = `GET ${nestURL}/qvkids/setup/pc`;
const subscribe = `POST ${nestURL}/qvkids/paybystripeconnect`;
const server = `POST ${clubSettings.graphqlURL}`;

const mia = {
  Key: 'mia',
  FirstName: 'Mia',
  LastName: 'Hartley',
  ClubKey: 'riverside',
  ParentClubKey: 'pc',
};
/**
 * The parent. The suggested user id is made from this name, not from the child's.
 */
const sam = {
  $key: 'sam',
  FirstName: 'Sam',
  LastName: 'Hartley',
  FamilyMember: [],
  ChildMember: [],
};
const login = { Id: 'one', UserId: 'aelHtrSm', PrimaryActivityKey: 'tennis' };
const subscription = { SetupOptions: 2, SubscriptionKey: 'subscription' };
/**
 * Offers both types, monthly at 3.99 and yearly at 39. `free` changes just the monthly fee, which
 * is the type selected at first.
 */
const paid = { SetupOptions: 3, MonthlyFeeAmount: 3.99, YearlyFeeAmount: 39, TrialInDays: 14 };
const free = { ...paid, MonthlyFeeAmount: 0 };
const registered = { data: { register: { MemberKey: 'mia' } } };

let family: PayingFamily;
let page: ComponentFixture<QvkidssettingsPage>;
let answers: Record<string, unknown>;
let sent: readonly SentRequest[];

/**
 * Mocks the requests and writes the activities before the page is shown, because the page starts
 * reading at once. The same `answers` object goes to the mock, so later changes to it affect later
 * requests.
 */
async function open(given: Record<string, unknown>, selectedChild: object = mia): Promise<void> {
  answers = given;
  sent = mockRequests(answers);
  family = new PayingFamily();
  family.database.records.write('Activity/pc/riverside', {
    tennis: { ActivityName: 'Tennis', IsActive: true },
    squash: { ActivityName: 'Squash', IsActive: false },
  });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(QvkidssettingsPage, { selectedChild, familyMember: sam });
}

const element = () => page.nativeElement as HTMLElement;
/**
 * Undefined if the page has no footer, which is how the tests see that nothing can be paid for.
 * Runs of white space become single spaces, so the text can be compared as one line.
 */
const foot = () => element().querySelector('.footer')?.textContent.trim().replace(/\s+/g, ' ');
/**
 * Leaves out the GET requests for the status and the setup, so what remains are the requests that
 * change something.
 */
const requests = () => sent.filter(({ endpoint }) => endpoint.startsWith('POST'));

async function createLogin(): Promise<void> {
  findField('Create Login').click();
  await waitUntilStable(page);
  await enter('Password', 'a secret');
  await enter('Primary Activity', 'tennis');
}

// Both answers mean that the child has no login yet, so the page may offer to create one. A lost
// connection is different and has its own test below.
it.each([
  { when: 'the status is empty', answer: {} },
  { when: 'the status is an error', answer: new Response('', { status: 404 }) },
])('registers a child and opens the payment page when $when', async ({ answer }) => {
  allowLoggedError("Couldn't load the kids' app login");
  await open({ [status]: answer, [setup]: { data: paid }, [server]: registered });
  // The price is known by now, but there is no login and "Create Login" is still off.
  expect(foot()).toBeUndefined();
  await createLogin();
  const userId = findField('Login ID').value;
  // The id can't be compared with a fixed text, so the pattern asks for eight characters, each
  // taken from the letters of "Sam" and "Hartley".
  expect(userId).toMatch(/^[SamHartley]{8}$/);
  expect(foot()).toBe('£3.99 Monthly Subscribe');
  // '2' is the yearly type, so the payment page has to get the amount 39 and not the 3.99 shown
  // before.
  await enter('Subscription Type', '2');
  await tap('Subscribe');

  expect(requests()).toHaveLength(1);
  expect(requests()[0]!.body).toMatchObject({
    variables: {
      userDetails: {
        Name: 'Mia Hartley',
        ClubKey: 'riverside',
        MemberKey: 'mia',
        ParentClubKey: 'pc',
        Password: 'a secret',
        UserID: userId,
        PrimaryActivityKey: 'tennis',
        SecondaryActivityKey: '',
      },
    },
  });
  expect(family.opened).toMatchObject([
    [
      'CardlistPage',
      {
        kidsLoginDetails: { userId, primaryActivity: 'tennis' },
        childDetails: mia,
        parentMemberKey: sam,
        selectedSubscriptionType: { text: 'Yearly', value: 2, amount: 39, TrialInDays: 14 },
        setupDetails: paid,
      },
    ],
  ]);
  // The password belongs in the registration request and must not travel on with the page
  // parameters.
  expect(JSON.stringify(family.opened)).not.toContain('a secret');
});

it('takes nothing if the club has set no price', async () => {
  // 'on request' can't be read as an amount, so `fee` is NaN and the page shows a message instead
  // of a footer.
  const unpriced = { SetupOptions: 2, YearlyFeeAmount: 'on request' };
  await open({ [status]: login, [setup]: { data: unpriced } });
  expect(element().textContent).toContain("The club hasn't set a price for this yet");
  expect(foot()).toBeUndefined();
});

it('enrols a child with a login at once if the subscription is free', async () => {
  // An empty status has to count as no subscription, or "Enrol" wouldn't be offered.
  const unsubscribed = { ...login, SubscriptionStatus: {} };
  await open({ [status]: unsubscribed, [setup]: { data: free }, [subscribe]: { status: 200 } });
  expect(element().querySelector('[role=switch]')).toBeNull();
  expect([findField('Primary Activity').value, findField('Primary Activity').disabled]).toEqual([
    'tennis',
    true,
  ]);
  // Replaced before the tap, because `pay` reads the status again right after enrolling.
  answers[status] = { ...login, SubscriptionStatus: subscription };
  await tap('Enrol');
  // `memberKey` is the parent and `childKey` the child. `SetupOptions` is 1 because the free
  // monthly type was selected.
  const body = { memberKey: 'sam', cardId: 'n/a', SetupOptions: 1, childKey: 'mia' };
  expect(requests()).toEqual([{ endpoint: subscribe, body }]);
  // The server now reports a subscription with option 2, and the page shows that rather than the 1
  // it sent.
  expect(findField('Subscription Type').value).toBe('2');
  await tap('Subscription Details');
  // Plays a cancellation on the details page: the login is still there but its subscription is
  // gone, and coming back makes the page read the status again.
  answers[status] = login;
  TestBed.inject(PageVisits).markRevisited(document.body);
  await waitUntilStable(page);
  // The type stays locked because the page has seen a subscription, yet the parent can enrol
  // again.
  expect([findField('Subscription Type').disabled, foot()]).toEqual([true, 'Enrol']);
  expect(family.opened).toMatchObject([
    ['SubscriptiondetailsPage', { memebrdetails: mia, subscriptionDetails: subscription }],
  ]);
});

// After a lost connection the page can't tell whether a login exists. It has to offer another try
// first, and "Create Login" appears once the status is known to be empty.
it("doesn't offer a new login if the child may have one", async () => {
  allowLoggedError("Couldn't load the kids' app login");
  await open({ [status]: new Error('no connection'), [setup]: { data: paid } });
  expect(element().textContent).toContain("We can't reach the club");
  answers[status] = {};
  await tap('Try again');
  expect(findField('Create Login')).not.toBeNull();
});

it('shows the login that a new child got in the background', async () => {
  const error = { errors: [{ message: 'This child already has a login.' }] };
  await open({ [status]: {}, [setup]: { data: paid }, [server]: error });
  await createLogin();
  // The refusal makes `pay` read the status again, which now finds the login. The second tap then
  // skips registering and goes straight to the payment page with login 'one'.
  answers[status] = login;
  await tap('Subscribe');
  expect(toasts()).toEqual(['This child already has a login.']);
  expect(findField('Login ID').value).toBe(login.UserId);
  await new Promise((resolve) => setTimeout(resolve, 1000)); // the form ignores a double tap
  await tap('Subscribe');
  expect(family.opened).toMatchObject([['CardlistPage', { kidsLoginDetails: { loginId: 'one' } }]]);
});

it('shows why a login was refused, and never registers a child twice', async () => {
  allowLoggedError("Couldn't start the free subscription");
  allowLoggedError("Couldn't load the kids' app login");
  // The toast is expected to drop the ending ": try again" and keep the rest.
  const error = {
    errors: [{ message: 'This user ID is taken. Please choose another.: try again' }],
  };
  await open({ [status]: {}, [setup]: { data: free }, [server]: error });
  await createLogin();
  await tap('Enrol');
  expect([toasts(), requests().length]).toEqual([
    ['This user ID is taken. Please choose another.'],
    1,
  ]);

  const offline = new Error('no connection');
  // Now registering works, but enrolling and reading the status both fail. The page therefore
  // still has no login and must remember by itself that the child is registered.
  Object.assign(answers, { [server]: registered, [subscribe]: offline, [status]: offline });
  await tap('Enrol');
  expect(requests().map(({ endpoint }) => endpoint)).toEqual([server, server, subscribe]);
  // The form ignores further taps for a second after it has been sent.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  await tap('Enrol');
  // Skips the three requests already checked. The last tap may add an enrolment but no second
  // registration.
  expect(
    requests()
      .map(({ endpoint }) => endpoint)
      .slice(3),
  ).toEqual([subscribe]);
});

it('resets the password if it is long enough and typed twice', async () => {
  await open({ [status]: login, [setup]: { data: paid } });
  await tap('Reset password?');
  // Seven characters, one too few. The next try has eight but differs in the last digit of the
  // confirmation.
  await enter('New Password', '1234567');
  await tap('Reset');
  expect(toasts()).toEqual(['Passwords must have at least 8 characters.']);
  await enter('New Password', '12345678');
  await enter('Confirm Password', '12345679');
  await tap('Reset');
  expect(toasts()).toEqual(['Passwords do not match.']);
  // Both mistakes were caught before anything was sent.
  expect(requests()).toEqual([]);

  answers[server] = { data: { resetPassword: { Id: 'one' } } };
  await enter('Confirm Password', '12345678');
  await tap('Reset');
  const resetDetails = { Password: '12345678', UserID: 'aelHtrSm' };
  expect(requests()).toMatchObject([{ body: { variables: { resetDetails } } }]);
  expect(toasts()).toContain('Reset Password Successful');
  // The login is visible again, so the password form has closed.
  expect(findField('Login ID')).not.toBeNull();
});
