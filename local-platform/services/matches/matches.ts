/*
 * Answers the app's GraphQL operations for matches, and adds the resolvers for invitations and the
 * ladder to its own. A change to an existing match first loads it through the store, which throws
 * if the match is deleted or, where that matters, already has a result. After any further checks,
 * just the changed part is written. Lists start from all of the club's matches and are filtered
 * for the member who asks.
 */
import { calendarDay, daysBetween, today } from '../../../src/services/calendar/calendar-day.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { GraphQLError, type Resolvers } from '../graphql-operation.ts';
import { getPerson } from '../people.ts';
import { venuesOf } from '../venues.ts';
import { invitationFields } from './invitations.ts';
import { ladderFields } from './ladder.ts';
import { matchResponse, teamResponses } from './match-response.ts';
import {
  getMatch,
  getOpenMatch,
  matchesOf,
  matchPath,
  newMatch,
  playersOf,
  type StoredMatch,
} from './match-store.ts';

/** Days for which a match with a result stays in everyone's list. */
const RESULT_DAYS = 14;

/**
 * Without a result, a match stays listed however old it is. With one, it's still there 14 days
 * after it was played, but not after 15. If the visibility isn't 0, the member also needs an entry
 * among the invitations, whatever its status.
 */
function isListed(match: StoredMatch, member: string): boolean {
  // A match without a usable date counts as today's, so its age is 0 days.
  const day = calendarDay(match.MatchStartDate) ?? today();
  const isNew = !match.Result || daysBetween(day, today()) <= RESULT_DAYS;
  return isNew && (match.MatchVisibility === 0 || Object.hasOwn(match.Invitation ?? {}, member));
}

/** Includes past matches without a published result. */
function isPlayedBy(match: StoredMatch, member: string): boolean {
  // Without a result, a match is over from the day after its date, not from its starting time. A
  // missing day becomes an empty text, which sorts before any date, so that match counts as over.
  const isOver = match.Result || (calendarDay(match.MatchStartDate) ?? '') < today();
  return !!isOver && Object.values(match.Team).some((team) => playersOf(team).includes(member));
}

function create(database: RecordTree, sent: Fields) {
  const [ParentClubKey, CreatedBy] = [textOf(sent['ParentClubKey']), textOf(sent['CreatedBy'])];
  // A record without a first name counts as not found. This comes before the write, so no match is
  // stored for an unknown host.
  if (!getPerson(database, ParentClubKey, CreatedBy).FirstName) {
    throw new GraphQLError("We can't find your member record.");
  }
  const id = newKey();
  const match = newMatch(id, {
    ParentClubKey,
    CreatedAt: Date.now(),
    CreatedBy,
    ActivityName: activityName(database, ParentClubKey, textOf(sent['ActivityKey'])),
    MatchType: Number(sent['MatchType']),
    GameType: Number(sent['GameType']),
    MatchVisibility: Number(sent['MatchVisibility']),
    MatchTitle: textOf(sent['MatchTitle']),
    VenueName: textOf(sent['MatchVenueName']),
    Details: textOf(sent['MatchDetails']),
    MatchStartDate: textOf(sent['MatchStartDate']),
  });
  database.write(matchPath(id), match);
  return matchResponse(database, id, match);
}

function activityName(database: RecordTree, parentClub: string, activity: string): string {
  // The same activity can be under several venues, so this takes the first name it finds.
  const venues = Object.values(fieldsOf(database.read(`Activity/${parentClub}`)));
  const names = venues.map((offer) => fieldsOf(fieldsOf(offer)[activity])['ActivityName']);
  return textOf(names.find(Boolean));
}

/** Only invited players can be in a team, and nobody can be in both teams. */
function updateTeam(database: RecordTree, sent: Fields) {
  const [id, teamId] = [textOf(sent['MatchId']), textOf(sent['TeamId'])];
  const match = getOpenMatch(database, id);
  const team = match.Team[teamId];
  if (!team) throw new GraphQLError("We can't find this team.");
  const players = Object.values(fieldsOf(sent['Players'])).map(textOf);
  const others = Object.entries(match.Team)
    .filter(([key]) => key !== teamId)
    .flatMap(([, other]) => playersOf(other));
  // Pending players may be put in a team too, not just those who accepted. A player without an
  // invitation counts as 3 and is refused.
  const mayPlay = (player: string) =>
    !others.includes(player) && (match.Invitation?.[player]?.InviteStatus ?? 3) < 2;
  const teamSize = match.MatchType === 0 ? 1 : 2;
  // A player listed twice is refused, as the set then has 1 entry for 2 players. An empty list
  // passes all three checks and clears the team.
  if (
    players.length > teamSize ||
    new Set(players).size < players.length ||
    !players.every(mayPlay)
  ) {
    throw new GraphQLError("These players can't play in this team.");
  }
  database.write(`${matchPath(id)}/Team/${teamId}/Players`, players);
  return { TeamName: team.TeamName, Description: '', ResultStatus: 0 };
}

function publish(database: RecordTree, sent: Fields) {
  const id = textOf(sent['MatchId']);
  const match = getOpenMatch(database, id);
  const WinnerId = textOf(sent['WinnerId']);
  // Teams are stored by their ids, so this lookup also refuses an empty or unknown winner.
  if (!match.Team[WinnerId]) throw new GraphQLError('The winner must be one of the two teams.');
  const Result = {
    CreatedAt: Date.now(),
    ResultDetails: textOf(sent['ResultDetails']),
    resultDescription: textOf(sent['resultDescription']),
    WinnerId,
  };
  // From here on `getOpenMatch` throws for this match, which rules out a second result, new
  // invitations and changes to the teams.
  database.write(`${matchPath(id)}/Result`, Result);
  return { ...Result, ResultStatus: 1, PublishedByApp: 1 };
}

export const matchFields: Resolvers = {
  ...ladderFields,
  ...invitationFields,
  fetchMatches({ fetchMatchesInput }, { database }) {
    const { ParentClubKey, MemberKey, FetchType } = fieldsOf(fetchMatchesInput);
    // Any type other than the number 3 gives the member's list.
    const isIncluded = FetchType === 3 ? isPlayedBy : isListed;
    return matchesOf(database, textOf(ParentClubKey))
      .filter(([, match]) => match.IsActive && isIncluded(match, textOf(MemberKey)))
      .map(([id, match]) => matchResponse(database, id, match));
  },
  getAllClubVenues: ({ ParentClub }, { database }) => venuesOf(database, textOf(ParentClub)),
  saveMatchDeatils: ({ matchInput }, { database }) => create(database, fieldsOf(matchInput)),
  // Members are stored in groups below the club, which are joined into one list. The key is added
  // to each record, as it's otherwise only in the path. Members without a status stay in; those
  // with status 0 don't.
  getAllMembersByParentClubNMemberType: ({ ParentClubKey }, { database }) =>
    Object.values(fieldsOf(database.read(`Member/${textOf(ParentClubKey)}`)))
      .flatMap((members) => Object.entries(fieldsOf(members)))
      .map(([FirebaseKey, person]): Fields => ({ ...fieldsOf(person), FirebaseKey }))
      .filter(({ IsActive, MemberStatus }) => IsActive === true && MemberStatus !== 0),
  getTeamsByMatch: ({ matchDetailsInput }, { database }) =>
    teamResponses(database, getMatch(database, textOf(fieldsOf(matchDetailsInput)['MatchId']))),
  updateTeam: ({ ModifyTeamDetailsInput }, { database }) =>
    updateTeam(database, fieldsOf(ModifyTeamDetailsInput)),
  publishResult: ({ resultInput }, { database }) => publish(database, fieldsOf(resultInput)),
  deleteMatch({ deleteMatchInput }, { database }) {
    const id = textOf(fieldsOf(deleteMatchInput)['MatchId']);
    // Called just for its check, which throws if the match is missing or already deleted. A match
    // with a result passes, so it can be deleted too.
    getMatch(database, id);
    // The record itself stays, because the ladder still counts its result.
    database.write(`${matchPath(id)}/IsActive`, false);
    return 'Success';
  },
};
