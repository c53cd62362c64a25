import {
  assignedMembershipsPath,
  type HeldMembership,
  type MembershipAssigned,
  type VenueKeys,
} from '../../../src/club/membership/membership-record.ts';
import { expiringMemberships } from '../../../src/club/membership/renewal.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { setupOf } from './membership-types.ts';

export const NOT_ACTIVE = 'This membership is no longer active. Please choose a new one.';

/** Requests don't all spell the parent club's field in the same way. */
export function venueFromRequest({ clubKey, parentClubKey, parentclubKey, parentCLubKey }: Fields) {
  return {
    clubKey: textOf(clubKey),
    parentClubKey: textOf(parentClubKey ?? parentclubKey ?? parentCLubKey),
  } satisfies VenueKeys;
}

export function membershipPath(venue: VenueKeys, member: string, key: string): string {
  return `${assignedMembershipsPath(venue, member)}/${key}`;
}

/** Contains `true` if a card pays for the membership every month. */
export function subscriptionPath(member: string, key: string): string {
  return `LocalPlatform/MembershipSubscription/${member}/${key}`;
}

/** The one that lasts longest comes first. */
export function activeMemberships(
  database: RecordTree,
  venue: VenueKeys,
  member: string,
): HeldMembership[] {
  const path = assignedMembershipsPath(venue, member || 'nobody');
  return Object.entries(database.read<Record<string, MembershipAssigned>>(path) ?? {})
    .filter(([, { IsActive }]) => IsActive)
    .map(([Key, membership]) => ({ ...membership, MemberKey: member, Key }))
    .sort((one, other) => other.Validity - one.Validity || other.CreationDate - one.CreationDate);
}

/** False if the member has already chosen another one that lasts longer. */
export function canRenew(
  database: RecordTree,
  venue: VenueKeys,
  membership: HeldMembership,
): boolean {
  const held = activeMemberships(database, venue, membership.MemberKey);
  const { toRenew } = expiringMemberships(held, setupOf(database, venue), today());
  return toRenew.some(({ Key }) => Key === membership.Key);
}
