/*
 * Answers GraphQL fields about children's challenges from the records under one root. Challenges
 * and levels are stored by id, and `challengesOf` turns them into lists that carry their ids,
 * which the resolvers filter, add up or search. A level is completed first and approved later, and
 * its points count only from the approval. Approving writes the date that the leaderboard uses to
 * pick recent points.
 */
import type {
  ChallengeModel,
  LeaderboardModel,
  Levelmodel,
  PendingApproval,
} from '../../../src/services/web/challenge-service.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { GraphQLError, type Resolver, type Resolvers } from '../graphql-operation.ts';

const root = 'LocalPlatform/ChallengePlayer';

/** A child, with their challenges by id. */
export interface ChallengePlayer {
  readonly ParentClubKey: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly Challenges: Readonly<Record<string, PlayersChallenge>>;
}

export interface PlayersChallenge {
  readonly ChallengeName: string;
  readonly ChallengsImageURL: string;
  /** By the levels' ids. */
  readonly Levels: Readonly<Record<string, Omit<Levelmodel, 'Id'>>>;
}

export function challengePlayerPath(child: string): string {
  return `${root}/${child}`;
}

const getPendingApprovalChallenges: Resolver = ({ userDetails }, { database }) => {
  const children = Object.values(fieldsOf(fieldsOf(userDetails)['MemberKeys'])).map(textOf);
  // A child without a record adds nothing to the list, so unknown keys cause no error.
  const PendingApprovals = children.flatMap((child) => pendingLevels(database, child));
  return { PendingApprovals, PendingApprovalsCount: PendingApprovals.length };
};

const getUserChallengesByFirebase: Resolver = ({ userKey }, { database }) =>
  challengesOf(getPlayer(database, textOf(userKey)));

/** Counts only the points that were approved in the last week (`Duration` is 1) or month. */
const getUserLeaderboardBymember: Resolver = ({ leaderboardInput }, { database }) => {
  const { ParentClubKey, Duration } = fieldsOf(leaderboardInput);
  // Only the number 1 means a week. Any other value, or none, gives 30 days.
  const days = Duration === 1 ? 7 : 30;
  // A day has 86,400,000 milliseconds, so a week reaches back 604,800,000.
  const since = Date.now() - days * 86_400_000;
  return Object.entries(database.read<Record<string, ChallengePlayer>>(root) ?? {})
    .filter(([, player]) => player.ParentClubKey === ParentClubKey)
    .map(([Id, player]): LeaderboardModel => {
      const levels = challengesOf(player).flatMap(({ Levels }) => Levels);
      // A level without an approval date counts as approved in 1970, which is before any period
      // asked for here.
      const recent = levels.filter(({ ApprovedOn }) => new Date(ApprovedOn ?? 0).getTime() > since);
      const { FirstName, LastName } = player;
      return { Id, FirstName, LastName, EarnedPoints: approvedPoints(recent) };
    })
    .filter(({ EarnedPoints }) => EarnedPoints > 0)
    .sort((one, other) => other.EarnedPoints - one.EarnedPoints);
};

/** Approving a level twice changes nothing. */
const approveChallengeByParent: Resolver = ({ levelId, challengesId, userId }, { database }) => {
  const [child, challenge, id] = [userId, challengesId, levelId].map(textOf);
  // An unknown child, challenge or level leaves this undefined, which ends in the same error as a
  // level that isn't completed.
  const level = challengesOf(getPlayer(database, child!))
    .find(({ Id }) => Id === challenge)
    ?.Levels.find(({ Id }) => Id === id);
  if (!level?.IsComplete) throw new GraphQLError("This level hasn't been completed yet.");
  // The first approval's date has to stay. A new date would move old points back into the current
  // week or month on the leaderboard.
  if (!level.IsApproved) {
    database.merge(`${challengePlayerPath(child!)}/Challenges/${challenge}/Levels/${id}`, {
      IsApproved: true,
      ApprovedOn: new Date().toISOString(),
    });
  }
  return level;
};

export const challengeFields: Resolvers = {
  getPendingApprovalChallenges,
  getUserChallengesByFirebase,
  getUserLeaderboardBymember,
  approveChallengeByParent,
};

function getPlayer(database: RecordTree, child: string): ChallengePlayer | null {
  // An empty key would give a path that names no child, so it returns null without reading.
  return child ? database.read<ChallengePlayer>(challengePlayerPath(child)) : null;
}

function challengesOf(player: ChallengePlayer | null) {
  return Object.entries(player?.Challenges ?? {}).map(([Id, challenge]) => {
    const Levels = Object.entries(challenge.Levels).map(([levelId, level]): Levelmodel => ({
      ...level,
      Id: levelId,
    }));
    // `Levels` must come after the spread, to replace the stored levels by id with the list.
    // `TotalPoints` has no time limit, unlike the leaderboard's points.
    const model = { ...challenge, Id, Levels, TotalPoints: approvedPoints(Levels) };
    // `satisfies` checks the model against the app's type but keeps the more exact inferred type
    // for the callers.
    return model satisfies ChallengeModel;
  });
}

function pendingLevels(database: RecordTree, child: string): PendingApproval[] {
  const player = getPlayer(database, child);
  // Without a player the list is empty and the callbacks don't run, which is why `player!` holds
  // inside them. A completed level is listed only while it is unapproved and its `ApprovalType` is
  // 3.
  return challengesOf(player).flatMap(({ Id: ChallengeId, ChallengeName, Levels }) =>
    Levels.filter(
      ({ IsComplete, IsApproved, ApprovalDetails }) =>
        IsComplete && !IsApproved && ApprovalDetails?.ApprovalType === 3,
    ).map((level) => ({
      ...level,
      ChallengeId,
      ChallengeName,
      FirstName: player!.FirstName,
      LastName: player!.LastName,
      MemberKey: child,
    })),
  );
}

function approvedPoints(levels: readonly Levelmodel[]): number {
  // Levels that aren't approved add 0: with 10 points approved and 20 still waiting, the sum is
  // 10. An empty list gives 0.
  return levels.reduce((sum, { IsApproved, Points }) => sum + (IsApproved ? Points : 0), 0);
}
