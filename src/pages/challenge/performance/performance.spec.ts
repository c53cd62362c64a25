import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { CommonService } from '../../../services/common-service.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { tap, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { Performance } from './performance.ts';

const { nestURL } = clubSettings.production;

const children = {
  mia: { FirstName: 'Mia', LastName: 'Hartley', Gender: 'female' },
  noah: { FirstName: 'Noah', LastName: 'Hartley', Gender: 'male' },
};
const level = { Id: 'ten', LevelName: '10 strokes', Points: 5, ChallengeId: 'rally' };
const waiting = { ...level, ...children.mia, ChallengeName: 'Rally master', MemberKey: 'mia' };

interface Question {
  readonly field: string;
  readonly variables: object;
  readonly answer: (data: unknown) => void;
}

let family: PayingFamily;
let page: ComponentFixture<Performance>;
let element: HTMLElement;
let asked: Question[];
/** What the server answers at once, by the names of its fields; it fails for a missing one. */
let answers: Record<string, unknown>;
/** The logins at the kids' app; a child without an entry has none. */
let logins: Record<string, unknown>;

beforeEach(async () => {
  asked = [];
  answers = {
    getPendingApprovalChallenges: { PendingApprovals: [waiting] },
    getUserChallengesByFirebase: [{ Id: 'rally', ChallengeName: 'Rally master', TotalPoints: 0 }],
    getUserLeaderboardBymember: [
      { Id: 'a', FirstName: 'Yui', LastName: 'Tanaka', EarnedPoints: 9 },
    ],
    approveChallengeByParent: level,
  };
  logins = { mia: { UserId: '48213' }, noah: { UserId: '52001' } };
  globalThis.fetch = async (address, { body } = {}) => {
    const child = String(address).split(`${nestURL}/qvkids/loginstatus/`)[1];
    if (child)
      return logins[child] instanceof Response ? logins[child] : Response.json(logins[child] ?? {});
    const { query, variables } = JSON.parse(String(body)) as { query: string; variables: object };
    const field = /\{\s*(\w+)/.exec(query)![1]!;
    return new Promise((resolve) => {
      const answer = (data: unknown) =>
        resolve(
          Response.json(
            data === undefined ? { errors: [{ message: 'no' }] } : { data: { [field]: data } },
          ),
        );
      asked.push({ field, variables, answer });
      if (answers[field] !== 'later') answer(answers[field]);
    });
  };
  family = new PayingFamily();
  family.database.records.write('Member/pc/riverside/sam/FamilyMember', children);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  TestBed.inject(CommonService).updateCategory('pendingchallenges');
});

async function open(): Promise<void> {
  page = TestBed.createComponent(Performance);
  element = page.nativeElement as HTMLElement;
  await waitUntilStable(page);
}

const shows = () => element.querySelector('main')!.textContent.replace(/\s+/g, ' ').trim();
const chosen = () =>
  [...element.querySelectorAll('[aria-pressed=true]')].map((one) => one.textContent.trim());
const questions = (name: string) => asked.filter(({ field }) => field === name);

it('approves a level with one tap, and says so when nothing waits any more', async () => {
  await open();
  expect(asked[0]!.variables).toEqual({ userKeys: { MemberKeys: ['mia', 'noah'] } });
  expect(shows()).toBe('Mia Hartley Rally masterLevel:10 strokes 5 PtsApprove');
  answers['getPendingApprovalChallenges'] = { PendingApprovals: [] };
  await tap('Approve');
  expect(questions('approveChallengeByParent')).toMatchObject([
    { variables: { levelid: 'ten', challengeid: 'rally', userId: 'mia' } },
  ]);
  expect(toasts()).toEqual(['Challenge approved', 'No pending approvals']);
  expect(shows()).toBe('No pending challenges for approval');
});

it('keeps a level that could not be approved', async () => {
  allowLoggedError('The level was not approved');
  await open();
  delete answers['approveChallengeByParent'];
  await tap('Approve');
  expect(toasts()).toEqual(['Challenge approval failed']);
  expect(shows()).toContain('10 strokes');
});

it("shows a child's data only under that child's mark, whichever answer comes first", async () => {
  await open();
  answers['getUserChallengesByFirebase'] = 'later';
  await tap('Challenges');
  await tap('Noah');
  const [ofMia, ofNoah] = questions('getUserChallengesByFirebase');
  expect(ofNoah!.variables).toEqual({ userid: 'noah' });
  ofNoah!.answer([{ Id: 'serve', ChallengeName: 'Serve', Levels: [level], TotalPoints: 5 }]);
  await waitUntilStable(page);
  ofMia!.answer([{ Id: 'rally', ChallengeName: 'Rally master' }]);
  await waitUntilStable(page);

  expect(chosen()).toEqual(['Challenges', 'Noah Hartley']);
  expect(shows()).toMatch(/Serve Level\(s\): 1 5 Pts$/);
  expect(document.querySelector('.loader')).toBeNull();
  await tap('Serve');
  expect(family.opened).toMatchObject([
    ['ChallengeDets', { Challenge: { Id: 'serve' }, MemberKey: 'noah' }],
  ]);
});

it.each([
  { when: 'there is no login', login: undefined, says: 'No challenges found' },
  {
    when: 'the login is refused',
    login: new Response('', { status: 404 }),
    says: 'Login not found',
  },
])('finds no challenges of a child when $when', async ({ login, says }) => {
  logins['noah'] = login;
  await open();
  await tap('Challenges');
  expect(shows()).toContain('Rally master Level(s): 0');
  expect(shows()).not.toContain('Pts');
  await tap('Noah');
  expect(toasts().at(-1)).toBe(says);
  expect(shows()).toMatch(/No challenges found$/);
  expect(questions('getUserChallengesByFirebase')).toHaveLength(1);
});

it('asks for the leaderboard of the marked child, and for the same one only once', async () => {
  delete logins['noah'];
  await open();
  await tap('Leaderboard');
  await tap('Weekly');
  await tap('Monthly');
  const input = { ParentClubKey: 'pc', ClubKey: 'riverside', ActivityKey: '', MemberKey: 'mia' };
  const sent = () => questions('getUserLeaderboardBymember').map(({ variables }) => variables);
  expect(sent()).toEqual([3, 1].map((Duration) => ({ leaderboardInput: { ...input, Duration } })));
  expect(shows()).toMatch(/Yui Tanaka9$/);

  await tap('Noah');
  await tap('Weekly');
  expect(toasts()).toContain('No leaderboard found');
  expect(shows()).toMatch(/Weekly$/);
  expect(sent()).toHaveLength(2);
});

it('shows no figures of the month for the week when the server fails', async () => {
  allowLoggedError('A read was refused');
  await open();
  await tap('Leaderboard');
  delete answers['getUserLeaderboardBymember'];
  await tap('Weekly');
  expect(toasts()).toContain('Leaderboards fetch failed');
  expect(shows()).not.toContain('Yui');
  expect(shows()).toContain('Try again');
});

it('begins with the first child again on another part', async () => {
  await open();
  await tap('Challenges');
  await tap('Noah');
  await tap('Leaderboard');
  expect(chosen()).toEqual(['Leaderboard', 'Mia Hartley', 'Monthly']);
});

it.each([
  { kind: 'school', mark: { IsSchoolMember: true }, path: 'SchoolMember/pc/grace' },
  { kind: 'camp', mark: { IsHolidayCampMember: true }, path: 'HolidayCampMember/pc/grace' },
])('finds the children of a $kind member', async ({ mark, path }) => {
  family.database.records.write(path, {
    FirstName: 'Grace',
    FamilyMember: { kofi: children.noah },
  });
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'grace' }];
  await signInSam({ ...mark, UserInfo });
  await open();
  expect(asked[0]!.variables).toEqual({ userKeys: { MemberKeys: ['kofi'] } });
});

it.each([
  {
    when: 'the member has no family',
    category: 'pendingchallenges',
    says: 'No family member found',
  },
  { when: 'another page was asked for', category: 'matchlist', says: '' },
])('reads nothing when $when', async ({ category, says }) => {
  family.database.records.write('Member/pc/riverside/sam/FamilyMember', null);
  TestBed.inject(CommonService).updateCategory(category);
  await open();
  expect(shows()).toBe(says);
  expect(toasts()).toEqual(says ? [says] : []);
  await tap('Challenges');
  expect(toasts()).toEqual(['No family member found']);
  expect(asked).toEqual([]);
});
