import type {
  InvitedParticipant,
  MatchPlayer,
  MatchRecord,
  MatchTeam,
} from '../../services/web/match-records.ts';
import { invitationStatus, placesPerTeam } from './match-codes.ts';
import { type MarkedTeam, markedTeams } from './match-result.ts';

/** A team with its places, and who holds each; nobody holds one that is open. */
export interface PlacedTeam extends MarkedTeam {
  readonly places: readonly (MatchPlayer | undefined)[];
  /** Whether the server knows them so. */
  readonly isSaved: boolean;
}

/** The teams of a match in their order. Who stands in a team beyond its places holds none. */
export function placedTeams(match: MatchRecord, teams: readonly MatchTeam[]): PlacedTeam[] {
  const perTeam = placesPerTeam(match);
  return markedTeams(teams, match.Result).map((team) => {
    const players = (team.Participants ?? []).map(({ User }) => User ?? undefined);
    const length = Math.max(perTeam, players.length);
    const places = Array.from({ length }, (_, place) => {
      const player = place < perTeam ? players[place] : undefined;
      return player?.FirebaseKey ? player : undefined;
    });
    return { ...team, places, isSaved: true };
  });
}

/** The team with a place given to somebody, or to nobody. */
export function withPlace(team: PlacedTeam, place: number, player?: MatchPlayer): PlacedTeam {
  return { ...team, places: team.places.with(place, player), isSaved: false };
}

export function playersOf({ places }: PlacedTeam): MatchPlayer[] {
  return places.filter((player) => player !== undefined);
}

export function playerKeys(team: PlacedTeam): string[] {
  return playersOf(team).map(({ FirebaseKey }) => FirebaseKey!);
}

/** Whether a result can be noted: everybody who plays is known, to the server too. */
export function areComplete(teams: readonly PlacedTeam[]): boolean {
  return (
    teams.length > 0 &&
    teams.every(({ isSaved, places }) => isSaved && places.every((player) => player))
  );
}

/** Who can get an open place: everybody with a live invitation who has none yet. */
export function offeredPlayers(
  invited: readonly InvitedParticipant[],
  teams: readonly PlacedTeam[],
): MatchPlayer[] {
  const placed = teams.flatMap(playerKeys);
  return invited
    .filter((invitation) => invitationStatus(invitation) !== 'Rejected')
    .map(({ User }) => User)
    .filter((player) => !!player?.FirebaseKey && !placed.includes(player.FirebaseKey))
    .map((player) => player!);
}

/** The team with those who hold its places, for a page that gives none. */
export function fielded({ places, isSaved: _, ...team }: PlacedTeam): MarkedTeam {
  const players = places.filter((player) => player !== undefined);
  return { ...team, Participants: players.map((User) => ({ User })) };
}
