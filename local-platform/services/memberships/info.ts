/*
 * Answers with the active memberships of the requested members at one venue, as two maps. One
 * leads from each requested member to their own memberships, the other from each group key among
 * those to all holders in that group at the venue.
 */
import { assignedMembershipsPath } from '../../../src/club/membership/membership-record.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf } from '../fields.ts';
import { ok } from '../nest/responses.ts';
import { activeMemberships, subscriptionPath, venueFromRequest } from './membership-records.ts';

/** Returns each family member's memberships, and who shares them. */
export const membershipInfo: Endpoint = ({ query }, { database }) => {
  const venue = venueFromRequest(Object.fromEntries(query));
  // Without any keys in the request, both maps come back empty.
  const keys = (query.get('memberKeys') ?? '').split(',').filter(Boolean);
  const held = keys.map((member) => [member, activeMemberships(database, venue, member)] as const);

  // The keys found here are taken as the venue's member keys. Reading them all lets a group
  // include holders that the request didn't name.
  const allMembers = Object.keys(fieldsOf(database.read(assignedMembershipsPath(venue, ''))));
  const allMemberships = allMembers.flatMap((member) => activeMemberships(database, venue, member));
  return ok({
    memberShipDetailsForMember: Object.fromEntries(
      held.map(([member, memberships]) => [
        member,
        memberships.map(({ Key, ...membership }) => ({
          ...membership,
          MembershipAssignedKey: Key,
          subsDetail: { subsOn: database.read(subscriptionPath(member, Key)) !== null },
        })),
      ]),
    ),
    primaryMemberShipDetails: Object.fromEntries(
      held
        .flatMap(([, memberships]) => memberships)
        .map(({ primaryMembershipKey }) => [
          primaryMembershipKey,
          allMemberships
            .filter((other) => other.primaryMembershipKey === primaryMembershipKey)
            .map(({ MemberKey, Key }) => ({ memberKey: MemberKey, membershipAssignKey: Key })),
        ]),
    ),
  });
};
