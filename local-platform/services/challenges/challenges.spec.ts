/*
 * Tests the approval of challenge levels and the leaderboard through the GraphQL endpoint of a
 * running platform. The tests compare points before and after an approval instead of expecting
 * fixed totals, so they don't depend on the demo club's exact numbers.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, mia, leo, kofi } = demoKeys;

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

async function ask(query: string, variables: object = {}) {
  const headers = { 'Content-Type': 'application/json' };
  const body = JSON.stringify({ query, variables });
  return (await fetch(`${platform.origin}/graphql`, { method: 'POST', headers, body })).json();
}

async function pendingApprovals(...MemberKeys: string[]) {
  const query = `query waiting($userKeys: GetApprovalsInput!) {
    getPendingApprovalChallenges(userDetails: $userKeys) {
      PendingApprovals { Id ChallengeId MemberKey LevelName }
      PendingApprovalsCount
    }
  }`;
  return (await ask(query, { userKeys: { MemberKeys } })).data.getPendingApprovalChallenges;
}

/**
 * Checks on the way that the rows run from most to fewest points. The result is undefined for a
 * child without points in the period, because the leaderboard leaves such children out.
 */
async function points(Duration: number, child: string) {
  const query = `query board($input: LeaderboardMemberInput!) {
    getUserLeaderboardBymember(leaderboardInput: $input) { Id EarnedPoints }
  }`;
  const { data } = await ask(query, { input: { ParentClubKey: parentClub, Duration } });
  const rows = data.getUserLeaderboardBymember as { Id: string; EarnedPoints: number }[];
  expect(rows.map(({ EarnedPoints }) => EarnedPoints)).toEqual(
    rows.map(({ EarnedPoints }) => EarnedPoints).sort((one, other) => other - one),
  );
  return rows.find(({ Id }) => Id === child)?.EarnedPoints;
}

it('adds the points when a parent approves a level', async () => {
  // Leo has nothing waiting, so the two approvals found next belong to Mia and Kofi.
  expect((await pendingApprovals(leo)).PendingApprovalsCount).toBe(0);
  const { PendingApprovals, PendingApprovalsCount } = await pendingApprovals(mia, leo, kofi);
  expect(PendingApprovalsCount).toBe(2);
  const [level] = PendingApprovals;
  expect(level).toMatchObject({ MemberKey: mia, LevelName: '25 shots' });
  // A `Duration` of 1 covers 7 days and 3 covers 30. The month has to be higher, which shows that
  // older approvals count there but not in the week.
  const [month, week] = [await points(3, mia), await points(1, mia)];
  expect(month).toBeGreaterThan(week!);

  const approve = `mutation { approveChallengeByParent(
    levelId: "${level.Id}", challengesId: "${level.ChallengeId}", userId: "${mia}"
  ) { Points } }`;
  const { data } = await ask(approve);
  // Approves the same level again. The sum at the end adds its points once, so it would fail if
  // this counted twice.
  await ask(approve);

  expect(await pendingApprovals(mia)).toMatchObject({ PendingApprovals: [] });
  expect(await points(1, mia)).toBe(week! + data.approveChallengeByParent.Points);
});

it("can't approve a level that the child hasn't completed", async () => {
  // The level's id is written out here because the pending list contains only completed levels.
  const query = `mutation { approveChallengeByParent(
    levelId: "rally-3", challengesId: "rally", userId: "${mia}"
  ) { Id } }`;
  expect((await ask(query)).errors).toHaveLength(1);
});
