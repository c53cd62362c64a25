/*
 * Turns membership records into rows that can be paid for, and a row into a purchase. Unpaid
 * records and renewals take the same path: records that share a membership are grouped, a type and
 * a price are settled for the group, and `rowOf` joins its records to the members who hold them.
 * They differ in where the type comes from: unpaid records look it up in the venue's setup, while
 * renewals already carry its terms.
 */
import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { Amount } from '../../money/money.ts';
import { currentMembership } from '../current-memberships.ts';
import type { MembershipHolder, MemberWithMembership } from '../member-with-membership.ts';
import { membershipPurchase, type MembershipPurchase } from './membership-purchase.ts';
import { hasEnded, type HeldMembership, isPaid, type PaymentOption } from '../membership-record.ts';
import { type MembershipSetupEntry, typesOnSale } from '../membership-setup.ts';
import type { FamilyMemberships } from '../memberships.ts';
import type { Renewal } from '../renewal.ts';

/** A membership to pay for. Members who share it pay once. */
export interface MembershipRow {
  /**
   * Joins the member key and record key of the group's first record.
   */
  readonly key: string;
  readonly type: MembershipSetupEntry;
  readonly option: PaymentOption;
  /** Undefined if the venue no longer sells the membership, so that it can't be renewed. */
  readonly price: Amount;
  readonly holders: readonly MembershipHolder[];
}

/**
 * Needs a row with at least one holder. The first one is the payer, whose venue, option and admin
 * fee apply to the whole purchase.
 */
export function purchaseOf({ holders, type }: MembershipRow): MembershipPurchase {
  return membershipPurchase(holders[0]!, type, holders);
}

/** The family's unpaid memberships with one payment option, if their types are still on sale. */
export function unpaidRows(
  members: readonly MemberWithMembership[],
  { held, setups }: FamilyMemberships,
  option: PaymentOption,
  today: CalendarDay,
): MembershipRow[] {
  // Walking the members first puts the records in family order, which decides who is first in a
  // group. Records of anyone else drop out.
  const unpaid = members.flatMap(({ MemberKey }) =>
    held.filter(
      (membership) =>
        membership.MemberKey === MemberKey &&
        membership.PaymentOptions === option &&
        membership.IsRenewed !== 'RenewedPaid' &&
        !isPaid(membership) &&
        !hasEnded(membership, today),
    ),
  );
  const groups = groupShared(unpaid);
  // Rows follow the order of venues and their types. A group whose type isn't on sale matches
  // nothing and gets no row.
  return Object.entries(setups).flatMap(([venue, setup]) =>
    typesOnSale(setup).flatMap((type) =>
      groups
        .filter(([first]) => first?.ClubKey === venue && first.SetupKey === type.SetupKey)
        .map((group) => {
          // The setup's current price replaces the one on the record, so 400.00 becomes 420.00.
          // The record's amount counts only if the setup has no value for this option; a price of
          // 0 is kept.
          const payment = type.TimePayments.find(({ Label }) => Label === option);
          return rowOf(group, members, type, payment?.Value ?? group[0]!.Amount);
        }),
    ),
  );
}

export function renewalRows(
  renewals: readonly Renewal[],
  members: readonly MemberWithMembership[],
): MembershipRow[] {
  return groupShared(renewals).map((group) => {
    const { Name, SetupKey, SetupName, OptionName, CreatedDate, ...first } = group[0]!;
    const { PaymentOptions: Label, Price: Value, absDiscount, percentDiscount } = first;
    // The label must equal the membership's payment option, because the purchase finds its
    // discounts by that label.
    const payment = { Label, Value, IsSelect: true, absDiscount, percentDiscount };
    const type = { Name, SetupKey, SetupName, OptionName, CreatedDate, TimePayments: [payment] };
    return rowOf(group, members, type, Value);
  });
}

function rowOf(
  group: readonly HeldMembership[],
  members: readonly MemberWithMembership[],
  type: MembershipSetupEntry,
  price: Amount,
): MembershipRow {
  const [first] = group;
  return {
    key: first!.MemberKey + first!.Key,
    type,
    option: first!.PaymentOptions,
    price,
    holders: group.flatMap(({ ParentClubKey, ClubKey, MemberKey, Key, ...record }) => {
      // A record whose member isn't in the list adds no holder. For the others, the record's venue
      // overrides the member's, and the row's price becomes the membership's amount, which the
      // purchase then reads.
      const member = members.find((candidate) => candidate.MemberKey === MemberKey);
      return member
        ? {
            ...member,
            ParentClubKey,
            ClubKey,
            membership: currentMembership({ ...record, Amount: price }, Key),
          }
        : [];
    }),
  };
}

/** Groups the records of shared memberships. A record without a group key isn't shared. */
function groupShared<M extends HeldMembership>(memberships: readonly M[]): M[][] {
  // A map keeps insertion order, so groups come in the order of their first records.
  const groups = new Map<string, M[]>();
  for (const membership of memberships) {
    const { SetupKey, primaryMembershipKey, MemberKey, Key } = membership;
    // Three family records with group key 7.5 all give "family 7.5". Without one, the member and
    // record keys make the text unique, as in "family miak4". A group key of 0 still counts as
    // shared.
    const group = `${SetupKey} ${primaryMembershipKey ?? MemberKey + Key}`;
    groups.set(group, [...(groups.get(group) ?? []), membership]);
  }
  return [...groups.values()];
}
