/*
 * Tests the page with the children's pending approvals, challenges and leaderboards against a fake
 * server. `beforeEach` replaces `fetch`, stores a family with two children, signs in and sets the
 * category, and each test then calls `open` itself. The fake server looks up `answers` and
 * `logins` for each request, so tests change these between taps to play a new list, an error or a
 * late response. `requests` records what the page sent, and many checks count its entries to show
 * that something was not requested.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { CommonService } from '../../../services/common-service.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { ignoresTaps, tap, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { Performance } from './performance.ts';

const { nestURL } = clubSettings;

/**
 * Mia comes first, so she is the child at index 0, whom the page selects by default.
 */
const children = {
  mia: { FirstName: 'Mia', LastName: 'Hartley', Gender: 'female' },
  noah: { FirstName: 'Noah', LastName: 'Hartley', Gender: 'male' },
};
const level = { Id: 'ten', LevelName: '10 strokes', Points: 5, ChallengeId: 'rally' };
/**
 * An entry of the pending list is flat: the level, the child's name and the challenge's name are
 * in one object. Approving needs its `Id`, `ChallengeId` and `MemberKey`.
 */
const waiting = { ...level, ...children.mia, ChallengeName: 'Rally master', MemberKey: 'mia' };

/**
 * A GraphQL request that the fake server has received. `respond` answers it, and `undefined` as
 * data answers with an error.
 */
interface PendingRequest {
  readonly field: string;
  readonly variables: object;
  readonly respond: (data: unknown) => void;
}

let family: PayingFamily;
let page: ComponentFixture<Performance>;
let element: HTMLElement;
let requests: PendingRequest[];
/** Responses that the server sends at once, by field. It fails if there is none. */
let answers: Record<string, unknown>;
/** Logins for the kids' app. A child without an entry has none. */
let logins: Record<string, unknown>;

beforeEach(async () => {
  requests = [];
  answers = {
    getPendingApprovalChallenges: { PendingApprovals: [waiting] },
    getUserChallengesByFirebase: [{ Id: 'rally', ChallengeName: 'Rally master', TotalPoints: 0 }],
    getUserLeaderboardBymember: [
      { Id: 'a', FirstName: 'Yui', LastName: 'Tanaka', EarnedPoints: 9 },
    ],
    approveChallengeByParent: level,
  };
  logins = { mia: { UserId: '48213' }, noah: { UserId: '52001' } };
  // Handles two kinds of requests: the login status, recognised by its address, and GraphQL,
  // recognised by the field in its body.
  globalThis.fetch = async (address, { body } = {}) => {
    // The part after the prefix is the child's key, for example `mia`. Other addresses don't
    // split, so index 1 is undefined and the request is treated as GraphQL.
    const child = String(address).split(`${nestURL}/qvkids/loginstatus/`)[1];
    // A prepared `Response` is passed on as it is, which allows a status such as 404. Anything
    // else becomes JSON, with an empty object for a child without a login.
    if (child)
      return logins[child] instanceof Response ? logins[child] : Response.json(logins[child] ?? {});
    const { query, variables } = JSON.parse(String(body)) as { query: string; variables: object };
    // Takes the first word that follows an opening brace, so `query { someField { Id } }` gives
    // `someField`.
    const field = /\{\s*(\w+)/.exec(query)![1]!;
    return new Promise((resolve) => {
      const respond = (data: unknown) =>
        resolve(
          Response.json(
            data === undefined ? { errors: [{ message: 'no' }] } : { data: { [field]: data } },
          ),
        );
      // Recorded before any answer, so `requests` keeps the order of sending even when the
      // responses arrive in another order.
      requests.push({ field, variables, respond });
      // 'later' leaves the promise open until a test calls `respond`. A missing entry is undefined
      // and fails at once.
      if (answers[field] !== 'later') respond(answers[field]);
    });
  };
  family = new PayingFamily();
  family.database.records.write('Member/pc/riverside/sam/FamilyMember', children);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The page reads the category once, when it's created, so this has to happen before `open`.
  TestBed.inject(CommonService).updateCategory('pendingchallenges');
});

async function open(): Promise<void> {
  // No inputs are set, so the page has to read the family from the database.
  page = TestBed.createComponent(Performance);
  element = page.nativeElement as HTMLElement;
  await waitUntilStable(page);
}

/**
 * Runs of white space become one space, so the checks don't depend on the template's layout.
 */
const content = () => element.querySelector('main')!.textContent.replace(/\s+/g, ' ').trim();
/**
 * Lists the pressed buttons in page order: the part, then the child, then the period if there is
 * one.
 */
const chosen = () =>
  [...element.querySelectorAll('[aria-pressed=true]')].map((one) => one.textContent.trim());
const requestsFor = (name: string) => requests.filter(({ field }) => field === name);

it('approves a level with one tap, and shows when none are left', async () => {
  await open();
  // One request covers both children.
  expect(requests[0]!.variables).toEqual({ userKeys: { MemberKeys: ['mia', 'noah'] } });
  expect(content()).toBe('Mia Hartley Rally masterLevel:10 strokes 5 PtsApprove');
  // Changed before the tap, because a successful approval makes the page request the list again.
  answers['getPendingApprovalChallenges'] = { PendingApprovals: [] };
  await tap('Approve');
  expect(requestsFor('approveChallengeByParent')).toMatchObject([
    { variables: { levelid: 'ten', challengeid: 'rally', userId: 'mia' } },
  ]);
  expect(toasts()).toEqual(['Challenge approved', 'No pending approvals']);
  expect(content()).toBe('No pending challenges for approval');
});

// Once the first level is gone, the next one moves up to where the finger still is.
it('ignores the second half of a double tap, which would approve the next level', async () => {
  const next = { ...waiting, Id: 'twenty', LevelName: '20 strokes' };
  answers['getPendingApprovalChallenges'] = { PendingApprovals: [waiting, next] };
  await open();
  expect(ignoresTaps()).toBe(false);
  answers['getPendingApprovalChallenges'] = { PendingApprovals: [next] };
  // The wait starts before the tap, because the guard is temporary and could be over when `tap` is
  // done. It looks every 10 ms, so a short guard is noticed.
  const isIgnored = vi.waitFor(() => expect(ignoresTaps()).toBe(true), {
    interval: 10,
    timeout: 15_000,
  });
  await Promise.all([isIgnored, tap('Approve')]);
  expect(content()).toContain('20 strokes');
  // The guard has to end by itself, or the page would stay dead to taps.
  await vi.waitFor(() => expect(ignoresTaps()).toBe(false));
});

it("keeps a level that couldn't be approved", async () => {
  allowLoggedError("The level wasn't approved");
  await open();
  // Without an entry the server answers with an error. The list isn't requested again, so the
  // level stays.
  delete answers['approveChallengeByParent'];
  await tap('Approve');
  expect(toasts()).toEqual(['Challenge approval failed']);
  expect(content()).toContain('10 strokes');
});

it("shows only the selected child's data, even if an earlier response arrives later", async () => {
  await open();
  // Both requests stay open from here. Noah's is answered first and Mia's second, so a page that
  // showed whatever came last would end up with Mia's challenges under Noah's name.
  answers['getUserChallengesByFirebase'] = 'later';
  await tap('Challenges');
  await tap('Noah');
  const [ofMia, ofNoah] = requestsFor('getUserChallengesByFirebase');
  expect(ofNoah!.variables).toEqual({ userid: 'noah' });
  ofNoah!.respond([{ Id: 'serve', ChallengeName: 'Serve', Levels: [level], TotalPoints: 5 }]);
  await waitUntilStable(page);
  ofMia!.respond([{ Id: 'rally', ChallengeName: 'Rally master' }]);
  await waitUntilStable(page);

  expect(chosen()).toEqual(['Challenges', 'Noah Hartley']);
  // The `$` makes sure that nothing of Mia's follows Noah's only challenge.
  expect(content()).toMatch(/Serve Level\(s\): 1 5 Pts$/);
  // Mia's late response must not leave the loader on the screen either.
  expect(document.querySelector('.loader')).toBeNull();
  await tap('Serve');
  expect(family.opened).toMatchObject([
    ['ChallengeDets', { Challenge: { Id: 'serve' }, MemberKey: 'noah' }],
  ]);
});

// An empty login answer and a 404 both end in an empty list, but with different messages.
it.each([
  { when: 'there is no login', login: undefined, message: 'No challenges found' },
  {
    when: 'the login is not found',
    login: new Response('', { status: 404 }),
    message: 'Login not found',
  },
])('finds no challenges for a child if $when', async ({ login, message }) => {
  logins['noah'] = login;
  await open();
  await tap('Challenges');
  expect(content()).toContain('Rally master Level(s): 0');
  // Mia's challenge has a total of 0, and no points are shown for it.
  expect(content()).not.toContain('Pts');
  await tap('Noah');
  expect(toasts().at(-1)).toBe(message);
  expect(content()).toMatch(/No challenges found$/);
  // The one request is Mia's. For Noah the login check fails first, so his challenges are never
  // asked for.
  expect(requestsFor('getUserChallengesByFirebase')).toHaveLength(1);
});

it('requests the leaderboard of the selected child, and the same one only once', async () => {
  delete logins['noah'];
  await open();
  await tap('Leaderboard');
  await tap('Weekly');
  // Opening the part has already loaded the monthly figures, so this tap must use the cache.
  // That's why only the durations 3 and 1 were sent.
  await tap('Monthly');
  const input = { ParentClubKey: 'pc', ClubKey: 'riverside', ActivityKey: '', MemberKey: 'mia' };
  const sent = () => requestsFor('getUserLeaderboardBymember').map(({ variables }) => variables);
  expect(sent()).toEqual([3, 1].map((Duration) => ({ leaderboardInput: { ...input, Duration } })));
  expect(content()).toMatch(/Yui Tanaka9$/);

  await tap('Noah');
  await tap('Weekly');
  expect(toasts()).toContain('No leaderboard found');
  expect(content()).toMatch(/Weekly No leaderboard found$/);
  // Still the two requests for Mia, because Noah has no login.
  expect(sent()).toHaveLength(2);
});

it('does not show monthly figures for the week if the request fails', async () => {
  allowLoggedError('A read failed');
  await open();
  await tap('Leaderboard');
  // Removed only after the monthly figures have loaded, so that there is old data which could
  // wrongly stay under 'Weekly'.
  delete answers['getUserLeaderboardBymember'];
  await tap('Weekly');
  expect(toasts()).toContain('Leaderboards fetch failed');
  expect(content()).not.toContain('Yui');
  expect(content()).toContain('Try again');
});

it('returns to the first child on another part', async () => {
  await open();
  await tap('Challenges');
  await tap('Noah');
  await tap('Leaderboard');
  // Noah was chosen in the part before, but opening another part goes back to index 0.
  expect(chosen()).toEqual(['Leaderboard', 'Mia Hartley', 'Monthly']);
});

// These members' records are at paths without a club, which matches the empty `ClubKey` below.
it.each([
  { kind: 'school', mark: { IsSchoolMember: true }, path: 'SchoolMember/pc/grace' },
  { kind: 'camp', mark: { IsHolidayCampMember: true }, path: 'HolidayCampMember/pc/grace' },
])('finds the children of a $kind member', async ({ mark, path }) => {
  family.database.records.write(path, {
    FirstName: 'Grace',
    FamilyMember: { kofi: children.noah },
  });
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'grace' }];
  // Signs in again as Grace before `open`, because the page takes the member once, at its
  // creation.
  await signInSam({ ...mark, UserInfo });
  await open();
  expect(requests[0]!.variables).toEqual({ userKeys: { MemberKeys: ['kofi'] } });
});

it("doesn't call the family empty if it can't be read", async () => {
  allowLoggedError('A read failed');
  // A failed read also leaves the list of children empty. The page must tell this from a family
  // without children, so no toast may appear.
  family.database.failingReads = ['Member'];
  await open();
  await tap('Challenges');
  expect(toasts()).toEqual([]);
  expect(content()).toContain("We can't reach the club");
});

// In the first case the page looks for a family and reports that there is none. In the second it
// doesn't look at all, so it starts without a toast.
it.each([
  {
    when: 'the member has no family',
    category: 'pendingchallenges',
    message: 'No family member found',
    errors: ['No family member found'],
  },
  {
    when: 'another category is the current one',
    category: 'matchlist',
    message: 'No child chosen',
    errors: [],
  },
])('reads nothing if $when', async ({ category, message, errors }) => {
  family.database.records.write('Member/pc/riverside/sam/FamilyMember', null);
  TestBed.inject(CommonService).updateCategory(category);
  await open();
  expect(content()).toContain(message);
  expect(toasts()).toEqual(errors);
  // Opening a part reports the missing family in both cases. In the first, the message has been
  // shown before, and still only one toast is listed.
  await tap('Challenges');
  expect(toasts()).toEqual(['No family member found']);
  // Without a child there is nobody to ask about, so no request may go out.
  expect(requests).toEqual([]);
});
