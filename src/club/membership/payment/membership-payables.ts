import type { NotPayableReason, Payable } from '../../payment/check/payable.ts';
import {
  assignedMembershipsPath,
  isPaid,
  type MembershipAssigned,
  venueOf,
} from '../membership-record.ts';
import type { MembershipPurchase } from './membership-purchase.ts';
import type { MonthlyMembershipOrder } from './membership-subscription.ts';

/** The membership records of a basket, to check before taking the payment. */
export function membershipPayables(purchases: readonly MembershipPurchase[]): Payable[] {
  return purchases.flatMap((purchase) =>
    purchase.activeMembers.map(({ MemberKey, Key, DisplayName, membership }) => ({
      path: `${assignedMembershipsPath(venueOf(purchase), MemberKey)}/${Key}`,
      name: nameOf(purchase.Name, DisplayName),
      // If the membership was already paid when it was chosen, this payment renews it.
      notPayableReason:
        membership && isPaid(membership) ? notRenewableReason : membershipNotDueReason,
    })),
  );
}

/** The same for a monthly membership that a card will pay for. */
export function subscriptionPayables({ holder, members }: MonthlyMembershipOrder): Payable[] {
  const { membership, primaryMembershipGroup = [] } = holder;
  return members.map(({ memberkey, membershipAssignedKey }) => {
    const groupMember = primaryMembershipGroup.find(({ memberKey }) => memberKey === memberkey);
    const { DisplayName } = groupMember?.memberDetails ?? holder;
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
