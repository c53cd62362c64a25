/*
 * Invites players to a match and records their answers as a status under the match, by the
 * player's key. Inviting stores a pending status and pushes a notification. An invited player can
 * accept through its link, while the app changes a status through a resolver. Both work only while
 * the invitation is pending or accepted, but the resolver also needs a match without a result.
 */
import type { Endpoint, ServiceContext } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { GraphQLError, type Resolvers } from '../graphql-operation.ts';
import { memberName } from '../people.ts';
import { invitationResponses } from './match-response.ts';
import { getMatch, getOpenMatch, matchPath, playersOf, type StoredMatch } from './match-store.ts';

/**
 * Invited players get a notification with a link to accept. Players who ask to join invite
 * themselves, and the host gets the notification.
 */
function invite(
  id: string,
  sender: string,
  players: readonly string[],
  context: ServiceContext,
): void {
  const { database, mailbox } = context;
  // Throws before anything is written or sent if the match is deleted or has a result.
  const match = getOpenMatch(database, id);
  const name = (key: string) => memberName(database, match.ParentClubKey, key);
  const matchDetails = [match.ActivityName, match.VenueName, match.MatchStartDate]
    .filter(Boolean)
    .join(', ');
  for (const player of players) {
    // Skips players whose invitation is pending or accepted. After a declined or cancelled one,
    // the player gets a new pending invitation.
    if (hasInvitation(match, player)) continue;
    database.write(`${matchPath(id)}/Invitation/${player}`, { InvitedBy: sender, InviteStatus: 0 });
    if (player === sender) {
      mailbox.push({
        to: name(match.CreatedBy),
        subject: `${name(sender)} would like to play`,
        text: matchDetails,
      });
    } else {
      mailbox.push({
        to: name(player),
        subject: `${name(sender)} has invited you to a match`,
        text: matchDetails,
        action: { label: 'Accept', path: `/invitation/${id}/${player}` },
      });
    }
  }
}

export function hasInvitation({ Invitation }: StoredMatch, player: string): boolean {
  // No invitation counts as 3, cancelled. So 0 and 1 give true, while 2, 3 and a missing entry
  // give false.
  return (Invitation?.[player]?.InviteStatus ?? 3) < 2;
}

/** The page behind the link in the notification. */
export const acceptInvitation: Endpoint = ({ pathParams }, { database }) => {
  const [id = '', player = ''] = pathParams;
  const match = database.read<StoredMatch>(matchPath(id));
  // Opening the link twice gives the same answer, because an accepted invitation still counts
  // here.
  const accepted = match?.IsActive === true && hasInvitation(match, player);
  if (accepted) database.write(`${matchPath(id)}/Invitation/${player}/InviteStatus`, 1);
  return new Response(accepted ? 'See you at the match.' : 'This invitation has been cancelled.');
};

/** Also removes the player from their team. */
function changeInvitation(
  id: string,
  player: string,
  status: number,
  context: ServiceContext,
): void {
  const match = getOpenMatch(context.database, id);
  if (!hasInvitation(match, player)) throw new GraphQLError('This invitation is no longer open.');
  // Builds a new list for each team that the player is in, under its path below the match. Teams
  // without the player are left out and stay as they are.
  const teams = Object.entries(match.Team)
    .filter(([, team]) => playersOf(team).includes(player))
    .map(([team, { Players }]) => [
      `Team/${team}/Players`,
      playersOf({ TeamName: '', Players }).filter((key) => key !== player),
    ]);
  // The status and the teams change in one merge, so they can't be written one without the other
  // by this method.
  context.database.merge(matchPath(id), {
    [`Invitation/${player}/InviteStatus`]: status,
    ...Object.fromEntries(teams),
  });
}

export const invitationFields: Resolvers = {
  invitePlayers({ InvitationInput }, context) {
    const { MatchId, InvitedBy, Users } = fieldsOf(InvitationInput);
    const players = Object.values(fieldsOf(Users)).map(textOf).filter(Boolean);
    invite(textOf(MatchId), textOf(InvitedBy), players, context);
    return 'Success';
  },
  checkAllParticipantsStatus: ({ UserInput }, { database }) =>
    invitationResponses(database, getMatch(database, textOf(fieldsOf(UserInput)['MatchId']))),
  inviteResponse({ InvitationResponseInput }, context) {
    const { MatchId, MemberKey, InviteStatus } = fieldsOf(InvitationResponseInput);
    changeInvitation(textOf(MatchId), textOf(MemberKey), Number(InviteStatus), context);
    return 'Success';
  },
};
