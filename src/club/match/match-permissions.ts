import type { InvitedParticipant, MatchRecord } from '../../services/web/match-records.ts';
import { type Lineup, playerKeys } from './lineups.ts';
import { invitationStatus } from './match-codes.ts';

/** What a member can be to a match, also several of these. A newcomer is neither host nor invited. */
export type MatchRole = 'host' | 'player' | 'invited' | 'newcomer';

interface Right {
  readonly roles: readonly MatchRole[];
  readonly while: (match: MatchRecord) => boolean;
}

/** Only the history of matches knows since when there is a result. */
const isOpen = ({ Result }: MatchRecord) => !Result?.CreatedAt;
const hasNoResult = ({ Result }: MatchRecord) => !Result;
const always = () => true;

/** Who may do what. The server has the last word. */
const rights = {
  'fill the teams': { roles: ['host'], while: always },
  'invite players': { roles: ['host'], while: isOpen },
  'cancel invitations': { roles: ['host'], while: isOpen },
  'delete the match': { roles: ['host'], while: isOpen },
  withdraw: { roles: ['invited'], while: isOpen },
  'ask to join': { roles: ['newcomer'], while: isOpen },
  'publish the result': { roles: ['host', 'player'], while: hasNoResult },
} as const satisfies Record<string, Right>;

export type MatchAction = keyof typeof rights;

export function isAllowed(
  action: MatchAction,
  match: MatchRecord,
  roles: readonly MatchRole[],
): boolean {
  const right: Right = rights[action];
  return right.while(match) && right.roles.some((role) => roles.includes(role));
}

/** Nobody has a part in a match by an empty key, which open places have too. */
export function rolesIn(
  { Hosts }: MatchRecord,
  memberKey: string | undefined,
  teams: readonly Lineup[],
  isInvited: boolean,
): MatchRole[] {
  if (!memberKey) return [];
  const isHost = Hosts?.some(({ firebaseKey }) => firebaseKey === memberKey) ?? false;
  const isPlayer = teams.some((team) => playerKeys(team).includes(memberKey));
  return [
    ...(isHost ? ['host' as const] : []),
    ...(isPlayer ? ['player' as const] : []),
    ...(isInvited ? ['invited' as const] : []),
    ...(isHost || isInvited ? [] : ['newcomer' as const]),
  ];
}

/** Whether the member may end this invitation: the host any, everybody else their own. */
export function mayCancel(
  invitation: InvitedParticipant,
  match: MatchRecord,
  memberKey: string | undefined,
  roles: readonly MatchRole[],
): boolean {
  if (invitationStatus(invitation) === 'Rejected') return false;
  const isOwn = !!memberKey && invitation.User?.FirebaseKey === memberKey;
  return (
    isAllowed('cancel invitations', match, roles) || (isOwn && isAllowed('withdraw', match, roles))
  );
}
