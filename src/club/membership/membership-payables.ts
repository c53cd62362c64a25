/*
 * Expands each purchase in a basket into one entry per active member, with the path of that
 * member's record and a rule that can close the payment. The rule is picked from the membership
 * held in the basket, but it judges the record it is given when it runs. It returns a reason, or
 * undefined while payment is still possible.
 */
import type { Payable, WhyClosed } from '../payment/payable.ts';
import type { MembershipPurchase } from './membership-purchase.ts';
import { assignedMembershipsPath, isPaid, type MembershipAssigned } from './membership-record.ts';

/** The records of the memberships in a basket, for the look before they are paid. */
export function membershipPayables(purchases: readonly MembershipPurchase[]): Payable[] {
  return purchases.flatMap(({ ParentClubKey, ClubKey, Name, activeMembers }) => {
    const venue = { parentClubKey: ParentClubKey, clubKey: ClubKey };
    return activeMembers.map(({ MemberKey, Key, DisplayName, membership }) => ({
      path: `${assignedMembershipsPath(venue, MemberKey)}/${Key}`,
      name: `${Name} (${DisplayName.replace(/\s+/g, ' ')})`,
      // Only a paid membership can be renewed.
      whyClosed: membership && isPaid(membership) ? whyNotRenewed : whyNotDue,
    }));
  });
}

const whyNotDue: WhyClosed<MembershipAssigned> = (_, membership) => {
  // A missing record also stops here, so `isPaid` never has to destructure undefined.
  if (membership?.IsActive !== true) return 'is no longer held';
  return isPaid(membership) ? 'has been paid already' : undefined;
};

const whyNotRenewed: WhyClosed<MembershipAssigned> = (_, membership) => {
  if (membership?.IsActive !== true) return 'has ended: please choose a new one';
  // `RenewedPending` gives undefined, so such a renewal can still be paid.
  return membership.IsRenewed === 'RenewedPaid' ? 'has been renewed already' : undefined;
};
