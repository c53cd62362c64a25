import type { MembershipSubscriptionRequest } from '../../../services/web/nest/nest-membership.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import type { MembershipHolder, SelectedMember } from '../member-with-membership.ts';
import type { MembershipGateway } from './membership-gateway.ts';

/** A monthly membership on its way to the card that pays it. */
export interface MonthlyMembershipOrder {
  /** Who pays. */
  readonly holder: MembershipHolder;
  /** All who hold the membership together. */
  readonly members: readonly SelectedMember[];
}

/** No request where something for it is missing. */
export function membershipSubscriptionRequest(
  { holder, members }: MonthlyMembershipOrder,
  gateway: MembershipGateway | undefined,
  source: string,
): MembershipSubscriptionRequest | undefined {
  const currency = gateway && gatewayCurrency(gateway);
  if (!currency || !members.length) return undefined;
  return {
    amount: 0,
    description: `Membership:Monthly:${holder.DisplayName}`,
    currency,
    source,
    parentclubKey: holder.ParentClubKey ?? '',
    clubKey: holder.ClubKey ?? '',
    activityKey: gateway.ActivityKey ?? '',
    setupKey: gateway.SetupKey ?? '',
    memberKeys: members.map(({ memberkey }) => memberkey),
    membershipSetupKey: holder.membership.SetupKey ?? '',
    membershipAssignedKeys: members.map(({ membershipAssignedKey }) => membershipAssignedKey),
  };
}
