import type {
  InvitedParticipant,
  MatchPlayer,
  MatchRecord,
  MatchTeam,
} from '../../services/web/match-records.ts';
import { invitationStatus, playersPerTeam } from './match-codes.ts';
import { teamsWithResults, type TeamWithResult } from './match-result.ts';

/** A team with its places, and who holds each; nobody holds one that is open. */
export interface Lineup extends TeamWithResult {
  readonly places: readonly (MatchPlayer | undefined)[];
  /** Whether the server knows them so. */
  readonly isSaved: boolean;
}

/** The teams of a match in their order. Who stands in a team beyond its places holds none. */
export function lineupsFor(match: MatchRecord, teams: readonly MatchTeam[]): Lineup[] {
  const perTeam = playersPerTeam(match);
  return teamsWithResults(teams, match.Result).map((team) => {
    const players = (team.Participants ?? []).map(({ User }) => User ?? undefined);
    const length = Math.max(perTeam, players.length);
    const places = Array.from({ length }, (_, index) => {
      const player = index < perTeam ? players[index] : undefined;
      return player?.FirebaseKey ? player : undefined;
    });
    return { ...team, places, isSaved: true };
  });
}

/** The team with a place given to somebody, or to nobody. */
export function withPlayerAt(team: Lineup, index: number, player?: MatchPlayer): Lineup {
  return { ...team, places: team.places.with(index, player), isSaved: false };
}

export function playersOf({ places }: Lineup): MatchPlayer[] {
  return places.filter((player) => player !== undefined);
}

export function playerKeys(team: Lineup): string[] {
  return playersOf(team).map(({ FirebaseKey }) => FirebaseKey!);
}

/** Whether a result can be noted: everybody who plays is known, to the server too. */
export function areComplete(teams: readonly Lineup[]): boolean {
  return (
    teams.length > 0 &&
    teams.every(({ isSaved, places }) => isSaved && places.every((player) => player))
  );
}

/** Who can get an open place: everybody with a live invitation who has none yet. */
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

/** The team with those who hold its places, for a page that gives none. */
export function teamWithPlayers({ places, isSaved: _, ...team }: Lineup): TeamWithResult {
  const players = places.filter((player) => player !== undefined);
  return { ...team, Participants: players.map((User) => ({ User })) };
}
