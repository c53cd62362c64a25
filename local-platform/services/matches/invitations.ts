import type { Endpoint, Platform } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { GraphQLRefusal, type Resolves } from '../graphql-operation.ts';
import { memberName } from '../people.ts';
import { invitationAnswers } from './match-answer.ts';
import { matchAt, matchPath, openMatchAt, playersOf, type StoredMatch } from './match-store.ts';

/** Who is invited gets a message with which to accept. Who names only themselves asks the host. */
function invite(id: string, sender: string, players: readonly string[], platform: Platform): void {
  const { database, mailbox } = platform;
  const match = openMatchAt(database, id);
  const name = (key: string) => memberName(database, match.ParentClubKey, key);
  const what = `${match.ActivityName} at ${match.VenueName}, ${match.MatchStartDate}`;
  for (const player of players) {
    if (isLive(match, player)) continue;
    database.write(`${matchPath(id)}/Invitation/${player}`, { InvitedBy: sender, InviteStatus: 0 });
    if (player === sender) {
      mailbox.push({
        to: name(match.CreatedBy),
        subject: `${name(sender)} would like to play`,
        text: what,
      });
    } else {
      mailbox.push({
        to: name(player),
        subject: `${name(sender)} invites you to a match`,
        text: what,
        action: { label: 'Accept', path: `/invitation/${id}/${player}` },
      });
    }
  }
}

export function isLive({ Invitation }: StoredMatch, player: string): boolean {
  return (Invitation?.[player]?.InviteStatus ?? 3) < 2;
}

/** What the link in the message opens. */
export const acceptInvitation: Endpoint = ({ stars }, { database }) => {
  const [id = '', player = ''] = stars;
  const match = database.read(matchPath(id)) as unknown as StoredMatch | null;
  const accepted = match?.IsActive === true && isLive(match, player);
  if (accepted) database.write(`${matchPath(id)}/Invitation/${player}/InviteStatus`, 1);
  return new Response(accepted ? 'See you at the match!' : 'The invitation was cancelled.');
};

/** Who declines or is cancelled leaves the team as well. */
function answerInvitation(id: string, player: string, status: number, platform: Platform): void {
  const match = openMatchAt(platform.database, id);
  if (!isLive(match, player)) throw new GraphQLRefusal('There is no such invitation');
  const places = Object.entries(match.Team)
    .filter(([, team]) => playersOf(team).includes(player))
    .map(([team, { Players }]) => [
      `Team/${team}/Players`,
      playersOf({ TeamName: '', Players }).filter((key) => key !== player),
    ]);
  platform.database.merge(matchPath(id), {
    [`Invitation/${player}/InviteStatus`]: status,
    ...Object.fromEntries(places),
  });
}

export const invitationFields: Resolves = {
  invitePlayers({ InvitationInput }, platform) {
    const { MatchId, InvitedBy, Users } = fieldsOf(InvitationInput);
    const players = Object.values(fieldsOf(Users)).map(textOf).filter(Boolean);
    invite(textOf(MatchId), textOf(InvitedBy), players, platform);
    return 'Success';
  },
  checkAllParticipantsStatus: ({ UserInput }, { database }) =>
    invitationAnswers(database, matchAt(database, textOf(fieldsOf(UserInput)['MatchId']))),
  inviteResponse({ InvitationResponseInput }, platform) {
    const { MatchId, MemberKey, InviteStatus } = fieldsOf(InvitationResponseInput);
    answerInvitation(textOf(MatchId), textOf(MemberKey), Number(InviteStatus), platform);
    return 'Success';
  },
};
