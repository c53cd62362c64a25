import type { RecordTree } from '../../database/record-tree.ts';
import { GraphQLError } from '../graphql-operation.ts';

/** Players are stored by their member keys. */
export type StoredMatch = {
  readonly ParentClubKey: string;
  readonly CreatedAt: number;
  /** The host. */
  readonly CreatedBy: string;
  readonly ActivityName: string;
  readonly MatchType: number;
  readonly GameType: number;
  readonly MatchVisibility: number;
  readonly MatchTitle: string;
  readonly VenueName: string;
  readonly Details: string;
  readonly MatchStartDate: string;
  /** False once the match is deleted. Its result still counts. */
  readonly IsActive: boolean;
  readonly Team: Readonly<Record<string, StoredTeam>>;
  /** By the player's key. */
  readonly Invitation?: Readonly<Record<string, StoredInvitation>>;
  readonly Result?: StoredResult;
};

type StoredTeam = {
  readonly TeamName: string;
  /** In the order of their positions. */
  readonly Players?: readonly string[];
};

type StoredInvitation = {
  readonly InvitedBy: string;
  /** 0 pending, 1 accepted, 2 declined, 3 cancelled. */
  readonly InviteStatus: number;
};

type StoredResult = {
  readonly CreatedAt: number;
  readonly ResultDetails: string;
  readonly resultDescription: string;
  readonly WinnerId: string;
};

const root = 'LocalPlatform/Match';

export function matchPath(id: string): string {
  return `${root}/${id}`;
}

/** The club's matches with their ids, including deleted ones. */
export function matchesOf(database: RecordTree, parentClub: string): [string, StoredMatch][] {
  const all = Object.entries(database.read<Record<string, StoredMatch>>(root) ?? {});
  return all.filter(([, { ParentClubKey }]) => ParentClubKey === parentClub);
}

export function getMatch(database: RecordTree, id: string): StoredMatch {
  const match = id ? database.read<StoredMatch>(matchPath(id)) : null;
  if (!match?.IsActive) throw new GraphQLError('This match no longer exists.');
  return match;
}

/** Fails if the match already has a result. */
export function getOpenMatch(database: RecordTree, id: string): StoredMatch {
  const match = getMatch(database, id);
  if (match.Result) throw new GraphQLError('The result of this match has already been published.');
  return match;
}

export function playersOf({ Players }: StoredTeam): string[] {
  return Object.values(Players ?? {});
}

export function teamIds(match: string): readonly [string, string] {
  return [`A${match}`, `B${match}`];
}

/** The host is in the first of the two teams. */
export function newMatch(
  id: string,
  match: Omit<StoredMatch, 'Team' | 'Invitation' | 'Result' | 'IsActive'>,
): StoredMatch {
  const [one, other] = teamIds(id);
  return {
    ...match,
    IsActive: true,
    Team: {
      [one]: { TeamName: 'Team A', Players: [match.CreatedBy] },
      [other]: { TeamName: 'Team B' },
    },
    Invitation: { [match.CreatedBy]: { InvitedBy: match.CreatedBy, InviteStatus: 1 } },
  };
}
