import { today } from '../../../services/calendar/calendar-day.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import type {
  MembershipDiscount,
  MonthlyMembershipAmounts,
} from '../../../services/web/nest/nest-membership.ts';
import { type Amount, asMoney, exactSum, isSameAmount } from '../../money/money.ts';
import {
  closed,
  type ExpectedPrice,
  type NotPayableReason,
  paidReason,
  type Payable,
} from '../../payment/check/payable.ts';
import { holdersInGroup } from '../current-memberships.ts';
import {
  assignedMembershipsPath,
  hasEnded,
  isPaid,
  type MembershipAssigned,
  venueOf,
} from '../membership-record.ts';
import { membershipPrice, type MembershipSetup, membershipSetupPath } from '../membership-setup.ts';
import { isReplaced } from '../renewal.ts';
import { type BasketRow, priceAfterDiscounts } from './basket.ts';
import type { MembershipPurchase, PurchasingMember } from './membership-purchase.ts';
import type { MonthlyMembershipOrder } from './membership-subscription.ts';

/** The way to `MembershipPage`. */
const SHOWN_IN = 'Family > Membership';

/** All memberships of one member, by their keys. */
type MembershipsOfMember = Readonly<Record<string, MembershipAssigned>>;

/** The membership records of a basket, to check before taking the payment. */
export function membershipPayables(purchases: readonly MembershipPurchase[]): Payable[] {
  return purchases.flatMap((purchase, index) =>
    purchase.activeMembers.map((member) => ({
      path: assignedMembershipsPath(venueOf(member), member.MemberKey),
      part: member.Key,
      name: nameOf(purchase.Name, member.DisplayName),
      shownIn: SHOWN_IN,
      notPayableReason: wasPaid(member) ? notRenewableReason : membershipNotDueReason,
      price: priceWithFee(member, index === 0),
    })),
  );
}

/**
 * The admin fee is charged once, for the first purchase. For a renewal, this compares only the fee,
 * and `basketPrices` compares the rest.
 */
function priceWithFee(member: PurchasingMember, hasFee: boolean): ExpectedPrice {
  const total = (amount: Amount, fee: Amount) => {
    const price = wasPaid(member) ? 0 : amount;
    return asMoney(price) && exactSum([price, hasFee ? fee : 0]);
  };
  return {
    shown: total(member.Price, member.membership?.AdminFees),
    current: ({ [member.Key]: held }: MembershipsOfMember) => total(held?.Amount, held?.AdminFees),
  };
}

/**
 * The price of each row after its discounts, which can have changed too. A renewal costs what the
 * type costs now.
 */
export function basketPrices(
  rows: readonly BasketRow[],
  discounts: readonly (readonly MembershipDiscount[] | undefined)[],
): Payable[] {
  return rows.map((row, index) => ({
    path: membershipSetupPath(venueOf(row)),
    name: nameOf(row.Name, row.activeMembers.map(({ DisplayName }) => DisplayName).join(', ')),
    // `membershipPayables` checks the records.
    notPayableReason: () => undefined,
    price: {
      shown: row.FinalPrice,
      current: (setup?: MembershipSetup) =>
        priceAfterDiscounts(isRenewal(row) ? typePrice(row, setup) : row.Price, discounts[index]),
    },
  }));
}

/** If the membership was already paid when it was chosen, the payment renews it. */
export function isRenewal({ activeMembers }: MembershipPurchase): boolean {
  return activeMembers.length > 0 && activeMembers.every(wasPaid);
}

/** The records of a monthly membership that a card will pay for. */
export function subscriptionPayables({ holder, members }: MonthlyMembershipOrder): Payable[] {
  const together = holdersInGroup(holder);
  return members.map(({ memberkey, membershipAssignedKey }) => {
    const member = together.find(({ MemberKey }) => MemberKey === memberkey) ?? holder;
    return {
      path: assignedMembershipsPath(venueOf(member), memberkey),
      part: membershipAssignedKey,
      name: nameOf(holder.membership.MembershipName, member.DisplayName),
      shownIn: SHOWN_IN,
      notPayableReason: membershipNotDueReason,
      // See `subscriptionPrice`.
      price: 'none',
    };
  });
}

/** What the card pays now and every month, to compare with the current amounts. */
export function subscriptionPrice(
  { holder, costs }: MonthlyMembershipOrder,
  current: MonthlyMembershipAmounts,
): Payable {
  const monthly = ({ futureMOnth }: MonthlyMembershipAmounts) => futureMOnth?.[0]?.Amount;
  return {
    path: assignedMembershipsPath(venueOf(holder), holder.MemberKey),
    name: holder.membership.MembershipName ?? 'The membership',
    notPayableReason: () =>
      isSameAmount(monthly(costs), monthly(current)) ? undefined : closed('has changed price'),
    price: {
      shown: costs.amountToBePaidDirectly,
      current: () => current.amountToBePaidDirectly,
    },
  };
}

function wasPaid({ membership }: PurchasingMember): boolean {
  return membership !== undefined && isPaid(membership);
}

/** Undefined if the venue no longer sells the type with this payment option. */
function typePrice(
  { SetupKey = '', PaymentOptions }: MembershipPurchase,
  setup: MembershipSetup | undefined,
): Amount {
  const type = setup?.Setup?.[SetupKey];
  return type?.IsActive === true && PaymentOptions
    ? membershipPrice(type, PaymentOptions)?.Price
    : undefined;
}

/** "Family (Sam Hartley)" */
function nameOf(type: string | undefined, member: string): string {
  return withDetail(type, member.replace(/\s+/g, ' '));
}

const membershipNotDueReason: NotPayableReason<MembershipsOfMember> = (
  _,
  memberships,
  { part = '' },
) => {
  const membership = memberships?.[part];
  if (membership?.IsActive !== true) return closed('is no longer active');
  if (isPaid(membership)) return paidReason(membership.Amount);
  return hasEnded(membership, today())
    ? closed('has ended. Please choose a new membership')
    : undefined;
};

const notRenewableReason: NotPayableReason<MembershipsOfMember> = (
  _,
  memberships = {},
  { part: Key = '' },
) => {
  const membership = memberships[Key];
  if (membership?.IsActive !== true || hasEnded(membership, today())) {
    return closed('has ended. Please choose a new membership');
  }
  if (membership.IsRenewed === 'RenewedPaid') {
    return { kind: 'paid', text: 'has already been renewed' };
  }
  const ofMember = Object.entries(memberships).map(([key, other]) => ({ ...other, Key: key }));
  return isReplaced({ ...membership, Key }, ofMember)
    ? closed('has already been replaced by another membership')
    : undefined;
};
