import type { InvitedParticipant, MatchRecord } from '../../services/web/match-records.ts';
import { type Lineup, playerKeys } from './lineups.ts';
import { invitationStatus } from './match-codes.ts';

/**
 * What a member is in a match. They can have several roles. A newcomer is neither host nor invited.
 */
export type MatchRole = 'host' | 'player' | 'invited' | 'newcomer';

interface Permission {
  readonly roles: readonly MatchRole[];
  readonly while: (match: MatchRecord) => boolean;
}

/**
 * Only the match history includes `CreatedAt`. In the list of matches, all of them count as open.
 */
const isOpen = ({ Result }: MatchRecord) => !Result?.CreatedAt;
const hasNoResult = ({ Result }: MatchRecord) => !Result;
const always = () => true;

/** Who may do what. The server decides in the end. */
const permissions = {
  'fill the teams': { roles: ['host'], while: always },
  'invite players': { roles: ['host'], while: isOpen },
  'cancel invitations': { roles: ['host'], while: isOpen },
  'delete the match': { roles: ['host'], while: isOpen },
  withdraw: { roles: ['invited'], while: isOpen },
  'ask to join': { roles: ['newcomer'], while: isOpen },
  'publish the result': { roles: ['host', 'player'], while: hasNoResult },
} as const satisfies Record<string, Permission>;

export type MatchAction = keyof typeof permissions;

export function isAllowed(
  action: MatchAction,
  match: MatchRecord,
  roles: readonly MatchRole[],
): boolean {
  const permission: Permission = permissions[action];
  return permission.while(match) && permission.roles.some((role) => roles.includes(role));
}

/** Without a key, there are no roles. An empty key would match players without one. */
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

/** The host may cancel every invitation, everyone else only their own. */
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
