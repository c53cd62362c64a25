import {
  assignedMembershipsPath,
  type HeldMembership,
  type MembershipAssigned,
  type VenueKeys,
  venueOf,
} from '../../../src/club/membership/membership-record.ts';
import { expiringMemberships, isRenewable } from '../../../src/club/membership/renewal.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { setupOf } from './membership-types.ts';

export const NOT_ACTIVE = 'This membership is no longer active. Please choose a new one.';

/** Requests don't all spell the parent club's field in the same way. */
export function venueFromRequest({ clubKey, parentClubKey, parentclubKey, parentCLubKey }: Fields) {
  return {
    clubKey: textOf(clubKey),
    parentClubKey: textOf(parentClubKey ?? parentclubKey ?? parentCLubKey),
  } satisfies VenueKeys;
}

export function membershipPath(membership: HeldMembership): string {
  const { MemberKey, Key } = membership;
  return `${assignedMembershipsPath(venueOf(membership), MemberKey)}/${Key}`;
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
    .map(([Key, membership]) => ({
      ...membership,
      ParentClubKey: venue.parentClubKey,
      ClubKey: venue.clubKey,
      MemberKey: member,
      Key,
    }))
    .sort((one, other) => other.Validity - one.Validity || other.CreationDate - one.CreationDate);
}

/** The active memberships at all venues, because the club can move a child to another one. */
export function membershipsOf(
  database: RecordTree,
  parentClubKey: string,
  member: string,
): HeldMembership[] {
  const venues = Object.keys(
    fieldsOf(database.read(`Membership/MembershipAssigned/${parentClubKey}`)),
  );
  return venues.flatMap((clubKey) =>
    activeMemberships(database, { parentClubKey, clubKey }, member),
  );
}

/** Not everyone who shares a membership has it at the venue in the request. */
export function findMembership(
  database: RecordTree,
  { parentClubKey, clubKey }: VenueKeys,
  member: string,
  key: string,
): HeldMembership | undefined {
  const found = membershipsOf(database, parentClubKey, member).filter(({ Key }) => Key === key);
  return found.find(({ ClubKey }) => ClubKey === clubKey) ?? found[0];
}

/** Also false if the member has already chosen another one that lasts longer. */
export function canRenew(database: RecordTree, membership: HeldMembership): boolean {
  const venue = venueOf(membership);
  const held = membershipsOf(database, venue.parentClubKey, membership.MemberKey);
  const setups = { [venue.clubKey]: setupOf(database, venue) };
  const { toRenew } = expiringMemberships(held, setups, today());
  return isRenewable(membership) && toRenew.some(({ Key }) => Key === membership.Key);
}
