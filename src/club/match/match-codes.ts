import type { InvitedParticipant, MatchRecord } from '../../services/web/match-records.ts';

/** The choices for a new match. The index of each is its code. */
export const matchTypes = ['Singles', 'Doubles'] as const;
export const gameTypes = ['Gentlemen', 'Ladies', 'Boys', 'Girls'] as const;

export const visibility = { public: 0, private: 1 } as const;

export function matchType({ MatchType }: Pick<MatchRecord, 'MatchType'>): string {
  return matchTypes[MatchType === 0 ? 0 : 1];
}

export function playersPerTeam({ MatchType }: Pick<MatchRecord, 'MatchType'>): number {
  return MatchType === 0 ? 1 : 2;
}

export function isPublic({ MatchVisibility }: Pick<MatchRecord, 'MatchVisibility'>): boolean {
  return MatchVisibility === visibility.public;
}

/** The text in the list of matches. */
export function resultStatus({ ResultStatus }: Pick<MatchRecord, 'ResultStatus'>): string {
  return ResultStatus === 0 ? 'Pending' : 'Published';
}

const invitationStatuses = ['Pending', 'Accepted'] as const;

export type InvitationStatus = (typeof invitationStatuses)[number] | 'Rejected';

/** Declined and cancelled invitations both count as rejected. */
export function invitationStatus({
  InviteStatus,
}: Pick<InvitedParticipant, 'InviteStatus'>): InvitationStatus {
  return invitationStatuses[InviteStatus ?? -1] ?? 'Rejected';
}
