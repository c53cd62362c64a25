import { inject, Injectable } from '@angular/core';
import type { RawDate } from '../calendar/calendar-day.ts';
import { GraphQLClient } from './graphql-client.ts';

interface ApprovalDetailsModel {
  readonly Id: string;
  /** The approver's name. */
  readonly ApprovedBy: string;
  /** 3 for a parent, 1 for the child. For other codes, `ApprovedBy` names the approver. */
  readonly ApprovalType: number;
}

/** A level of a challenge, with one child's progress in it. */
export interface Levelmodel {
  readonly Id: string;
  readonly LevelName: string;
  readonly LevelSequence: number;
  readonly Points: number;
  readonly IsComplete: boolean;
  readonly IsApproved: boolean;
  readonly CompletedOn?: RawDate | null;
  readonly ApprovedOn?: RawDate | null;
  readonly ApprovalDetails?: ApprovalDetailsModel | null;
}

/** A challenge, with one child's progress in it. */
export interface ChallengeModel {
  readonly Id: string;
  readonly ChallengeName: string;
  readonly ChallengsImageURL?: string | null;
  readonly Levels?: readonly Levelmodel[] | null;
  readonly TotalPoints?: number | null;
}

/** A level that a child has completed and a parent has yet to approve. */
export interface PendingApproval extends Levelmodel {
  readonly FirstName: string;
  readonly LastName: string;
  readonly ChallengeId: string;
  readonly ChallengeName: string;
  readonly LevelChallenge?: string | null;
  /** The child's key. */
  readonly MemberKey: string;
}

export interface LeaderboardModel {
  readonly Id: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly EarnedPoints: number;
}

/** 3 for a month, 1 for a week. */
export type LeaderboardDuration = 3 | 1;

export interface LeaderboardMemberInput {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly Duration: LeaderboardDuration;
  /** Empty for all activities. */
  readonly ActivityKey: string;
  readonly MemberKey: string;
}

const LEVEL = `
  Id LevelName LevelSequence Points IsComplete IsApproved CompletedOn ApprovedOn
  ApprovalDetails { Id ApprovedBy ApprovalType }
`;

const PENDING_APPROVALS = (fields: string) => `
  query getPendingApprovalChallenges($userKeys: GetApprovalsInput!) {
    getPendingApprovalChallenges(userDetails: $userKeys) { ${fields} }
  }
`;

const CHALLENGES = `
  query getUserChallengesByFirebase($userid: String!) {
    getUserChallengesByFirebase(userKey: $userid) {
      Id ChallengeName ChallengsImageURL TotalPoints
      Levels { ${LEVEL} }
    }
  }
`;

const LEADERBOARD = `
  query getUserLeaderboardBymember($leaderboardInput: LeaderboardMemberInput!) {
    getUserLeaderboardBymember(leaderboardInput: $leaderboardInput) {
      Id FirstName LastName EarnedPoints
    }
  }
`;

const APPROVE = `
  mutation approveChallengeByParent($levelid: String!, $challengeid: String!, $userId: String!) {
    approveChallengeByParent(levelId: $levelid, challengesId: $challengeid, userId: $userId) {
      Id LevelName Points
    }
  }
`;

interface PendingApprovals {
  readonly getPendingApprovalChallenges?: {
    readonly PendingApprovals?: readonly PendingApproval[] | null;
    readonly PendingApprovalsCount?: number | null;
  } | null;
}

/** The challenges that children take part in with the kids' app. */
@Injectable({ providedIn: 'root' })
export class ChallengeService {
  private readonly graphQL = inject(GraphQLClient);

  async pendingCount(childKeys: readonly string[]): Promise<number> {
    return (await this.pending(childKeys, 'PendingApprovalsCount'))?.PendingApprovalsCount ?? 0;
  }

  async pendingApprovals(childKeys: readonly string[]): Promise<readonly PendingApproval[]> {
    const fields = `
      PendingApprovals {
        ${LEVEL} FirstName LastName ChallengeId ChallengeName LevelChallenge MemberKey
      }
      PendingApprovalsCount
    `;
    return (await this.pending(childKeys, fields))?.PendingApprovals ?? [];
  }

  async challenges(childKey: string): Promise<readonly ChallengeModel[]> {
    const data = await this.graphQL.query<{
      readonly getUserChallengesByFirebase?: readonly ChallengeModel[] | null;
    }>(CHALLENGES, { userid: childKey }, 'no-cache');
    return data.getUserChallengesByFirebase ?? [];
  }

  /** Cached: the same input gives the first result again. */
  async leaderboard(
    leaderboardInput: LeaderboardMemberInput,
  ): Promise<readonly LeaderboardModel[]> {
    const data = await this.graphQL.query<{
      readonly getUserLeaderboardBymember?: readonly LeaderboardModel[] | null;
    }>(LEADERBOARD, { leaderboardInput }, 'cache-first');
    return data.getUserLeaderboardBymember ?? [];
  }

  async approve(levelid: string, challengeid: string, childKey: string): Promise<void> {
    await this.graphQL.mutate(APPROVE, { levelid, challengeid, userId: childKey });
  }

  private async pending(childKeys: readonly string[], fields: string) {
    const userKeys = { MemberKeys: childKeys };
    const query = PENDING_APPROVALS(fields);
    const data = await this.graphQL.query<PendingApprovals>(query, { userKeys }, 'no-cache');
    return data.getPendingApprovalChallenges;
  }
}
