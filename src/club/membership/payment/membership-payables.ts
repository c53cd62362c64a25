import type { NotPayableReason, Payable } from '../../payment/check/payable.ts';
import {
  assignedMembershipsPath,
  isPaid,
  type MembershipAssigned,
  venueOf,
} from '../membership-record.ts';
import type { MembershipPurchase } from './membership-purchase.ts';
import type { MonthlyMembershipOrder } from './membership-subscription.ts';

/** The records of the memberships in a basket, for the look before they are paid. */
export function membershipPayables(purchases: readonly MembershipPurchase[]): Payable[] {
  return purchases.flatMap((purchase) =>
    purchase.activeMembers.map(({ MemberKey, Key, DisplayName, membership }) => ({
      path: `${assignedMembershipsPath(venueOf(purchase), MemberKey)}/${Key}`,
      name: nameOf(purchase.Name, DisplayName),
      // Only a paid membership can be renewed.
      notPayableReason:
        membership && isPaid(membership) ? notRenewableReason : membershipNotDueReason,
    })),
  );
}

/** The same for a monthly membership that a card is to pay. */
export function subscriptionPayables({ holder, members }: MonthlyMembershipOrder): Payable[] {
  const { membership, primaryMembershipGroup = [] } = holder;
  return members.map(({ memberkey, membershipAssignedKey }) => {
    const member = primaryMembershipGroup.find((one) => one.memberKey === memberkey);
    const { DisplayName } = member?.memberDetails ?? holder;
    return {
      path: `${assignedMembershipsPath(venueOf(holder), memberkey)}/${membershipAssignedKey}`,
      name: nameOf(membership.MembershipName, DisplayName),
      notPayableReason: membershipNotDueReason,
    };
  });
}

/** "Family (Sam Hartley)" */
function nameOf(type: string | undefined, member: string): string {
  return `${type} (${member.replace(/\s+/g, ' ')})`;
}

const membershipNotDueReason: NotPayableReason<MembershipAssigned> = (_, membership) => {
  if (membership?.IsActive !== true) return 'is no longer active';
  return isPaid(membership) ? 'has already been paid' : undefined;
};

const notRenewableReason: NotPayableReason<MembershipAssigned> = (_, membership) => {
  if (membership?.IsActive !== true) return 'has ended. Please choose a new membership';
  return membership.IsRenewed === 'RenewedPaid' ? 'has already been renewed' : undefined;
};
