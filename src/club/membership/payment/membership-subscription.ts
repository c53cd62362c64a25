import type {
  MembershipSubscriptionRequest,
  MonthlyMembershipAmounts,
} from '../../../services/web/nest/nest-membership.ts';
import { type PriceState, priceState } from '../../payment/method/price-state.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import type { MembershipHolder, SelectedMember } from '../member-with-membership.ts';
import type { MembershipSetupEntry } from '../membership-setup.ts';
import type { MembershipGateway } from './membership-gateway.ts';

/** A monthly membership that a card will pay for. */
export interface MonthlyMembershipOrder {
  /** The member who pays. */
  readonly holder: MembershipHolder;
  /** Everyone who shares the membership. */
  readonly members: readonly SelectedMember[];
  /** What the member has seen that the card will pay. */
  readonly costs: MonthlyMembershipAmounts;
}

/** The parameters of the pages that set up the card payments for a monthly membership. */
export function subscriptionParameters(
  holder: MembershipHolder,
  type: MembershipSetupEntry,
  together: readonly MembershipHolder[],
): {
  readonly memberDetails: MembershipSetupEntry;
  readonly memberWithMembership: MembershipHolder;
  readonly selectedMembers: readonly SelectedMember[];
} {
  const primaryMembershipGroup = together.map((memberDetails) => ({
    ClubKey: memberDetails.ClubKey ?? '',
    memberKey: memberDetails.MemberKey,
    membershipAssignKey: memberDetails.membership.MembershipAssignedKey,
    memberDetails,
  }));
  return {
    memberDetails: type,
    memberWithMembership: { ...holder, primaryMembershipGroup, Setup: type },
    selectedMembers: primaryMembershipGroup.map(({ memberKey, membershipAssignKey }) => ({
      memberkey: memberKey,
      membershipAssignedKey: membershipAssignKey,
    })),
  };
}

/** "free" if there's nothing to pay now or later. */
export function subscriptionPriceState({
  amountToBePaidDirectly,
  futureMOnth,
}: MonthlyMembershipAmounts): PriceState {
  return priceState(amountToBePaidDirectly ?? null, futureMOnth?.[0]?.Amount ?? 0);
}

/** Undefined if the payment method has no currency or there are no members. */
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
