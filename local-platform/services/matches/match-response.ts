/*
 * Turns stored matches into the records that the app's queries return. A stored match has only the
 * keys of its players, so their names and other details are looked up in the club's records for
 * each answer. Players look the same in teams and in the list of invitations, because both use
 * `playerResponse`.
 */
import type {
  InvitedParticipant,
  MatchPlayer,
  MatchRecord,
  MatchTeam,
} from '../../../src/services/web/match-records.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { textOf } from '../fields.ts';
import { getPerson, memberName } from '../people.ts';
import { playersOf, type StoredMatch } from './match-store.ts';

/**
 * The stored fields come first, so the ones after them win: `Result` gains a `Winner` object, or
 * becomes null if there's none. The capacity is twice the team size that `updateTeam` allows: 2
 * for match type 0, otherwise 4.
 */
export function matchResponse(database: RecordTree, id: string, match: StoredMatch): MatchRecord {
  const { ParentClubKey, CreatedBy, ActivityName, Result } = match;
  return {
    ...match,
    Id: id,
    IsEnable: true,
    Activity: { ActivityName },
    PaymentType: 0,
    MatchStatus: 0,
    ResultStatus: Result ? 1 : 0,
    Result: Result ? { ...Result, ResultStatus: 1, Winner: { Id: Result.WinnerId } } : null,
    Capacity: match.MatchType === 0 ? 2 : 4,
    Hosts: [{ Name: memberName(database, ParentClubKey, CreatedBy), firebaseKey: CreatedBy }],
    Teams: teamResponses(database, match),
  };
}

/** Leaves out a team's open positions. */
export function teamResponses(database: RecordTree, match: StoredMatch): MatchTeam[] {
  // A player without a stored invitation is shown as accepted. A team without players stays in the
  // list, with no participants.
  return Object.entries(match.Team).map(([Id, team]) => ({
    Id,
    TeamName: team.TeamName,
    TeamPoint: 0,
    ResultStatus: match.Result ? 1 : 0,
    Participants: playersOf(team).map((player) => ({
      PaymentStatus: 0,
      InviteStatus: match.Invitation?.[player]?.InviteStatus ?? 1,
      InviteType: 0,
      ParticipationStatus: 0,
      User: playerResponse(database, match, player),
    })),
  }));
}

export function invitationResponses(
  database: RecordTree,
  match: StoredMatch,
): InvitedParticipant[] {
  // Declined and cancelled invitations are included, with their status.
  return Object.entries(match.Invitation ?? {}).map(([player, { InviteStatus }]) => ({
    Id: player,
    ParticipationStatus: 0,
    InviteStatus,
    InviteType: 0,
    TotalPoints: 0,
    User: playerResponse(database, match, player),
  }));
}

function playerResponse(
  database: RecordTree,
  { ParentClubKey }: StoredMatch,
  FirebaseKey: string,
): MatchPlayer & { Gender: string; DOB: string } {
  const { FirstName, LastName, Gender, DOB } = getPerson(database, ParentClubKey, FirebaseKey);
  return {
    FirebaseKey,
    FirstName: textOf(FirstName),
    LastName: textOf(LastName),
    Gender: textOf(Gender),
    DOB: textOf(DOB),
  };
}
