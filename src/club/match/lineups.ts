import type {
  InvitedParticipant,
  MatchPlayer,
  MatchRecord,
  MatchTeam,
} from '../../services/web/match-records.ts';
import { invitationStatus, playersPerTeam } from './match-codes.ts';
import { teamsWithResults, type TeamWithResult } from './match-result.ts';

/** A team with the player in each position. Open positions are undefined. */
export interface Lineup extends TeamWithResult {
  readonly positions: readonly (MatchPlayer | undefined)[];
  /** Whether the server has saved these players. */
  readonly isSaved: boolean;
}

/**
 * The teams of a match in order. If a team has too many players, the extra positions count as open.
 */
export function lineupsFor(match: MatchRecord, teams: readonly MatchTeam[]): Lineup[] {
  const perTeam = playersPerTeam(match);
  return teamsWithResults(teams, match.Result).map((team) => {
    const players = (team.Participants ?? []).map(({ User }) => User ?? undefined);
    const length = Math.max(perTeam, players.length);
    const positions = Array.from({ length }, (_, index) => {
      const player = index < perTeam ? players[index] : undefined;
      return player?.FirebaseKey ? player : undefined;
    });
    return { ...team, positions, isSaved: true };
  });
}

/** Without a `player`, the position becomes open. */
export function withPlayerAt(team: Lineup, index: number, player?: MatchPlayer): Lineup {
  return { ...team, positions: team.positions.with(index, player), isSaved: false };
}

export function playersOf({ positions }: Lineup): MatchPlayer[] {
  return positions.filter((player) => player !== undefined);
}

export function playerKeys(team: Lineup): string[] {
  return playersOf(team).map(({ FirebaseKey }) => FirebaseKey!);
}

/** Whether a result can be published: all positions are filled, and the server has saved them. */
export function areComplete(teams: readonly Lineup[]): boolean {
  return (
    teams.length > 0 &&
    teams.every(({ isSaved, positions }) => isSaved && positions.every((player) => player))
  );
}

/** Players for an open position: those with a valid invitation who have no position yet. */
export function availablePlayers(
  invited: readonly InvitedParticipant[],
  teams: readonly Lineup[],
): MatchPlayer[] {
  const placed = teams.flatMap(playerKeys);
  return invited
    .filter((invitation) => invitationStatus(invitation) !== 'Rejected')
    .map(({ User }) => User)
    .filter((player) => !!player?.FirebaseKey && !placed.includes(player.FirebaseKey))
    .map((player) => player!);
}

/** For pages that only need the players, not the open positions. */
export function teamWithPlayers({ positions, isSaved: _, ...team }: Lineup): TeamWithResult {
  const players = positions.filter((player) => player !== undefined);
  return { ...team, Participants: players.map((User) => ({ User })) };
}
