import { type HeldMembership, isPaid } from '../../../src/club/membership/membership-record.ts';
import { moneyText, totalText } from '../../../src/club/money/money.ts';
import { type Json, newKey, type RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { contactOf, memberName, payerFor } from '../people.ts';
import {
  activeMemberships,
  canRenew,
  membershipPath,
  venueFromRequest,
} from './membership-records.ts';
import { getMembershipType, priceAfterDiscounts } from './membership-types.ts';

/** Payments for new memberships, and for renewing those that end soon. */
export const membershipPayment: PaymentHandler = {
  validate(order, { database }) {
    const venue = venueFromRequest(order);
    const memberships = purchasesIn(order, database).flatMap(({ held }) => held);
    if (!memberships.length || memberships.includes(undefined)) {
      return "We can't find this membership.";
    }
    return memberships.some((one) => isPaid(one!) && !canRenew(database, venue, one!))
      ? 'This has already been paid.'
      : undefined;
  },

  invoice(order, { database }) {
    const { parentClubKey: parentClub } = venueFromRequest(order);
    const purchases = purchasesIn(order, database);
    const payer = payerFor(database, parentClub, purchases[0]!.held[0]!.MemberKey);
    return {
      parentClub,
      payer: contactOf(database, parentClub, payer),
      orderNumber: '',
      lines: purchases.map(({ name, held, price }) => ({
        description: `${name} membership`,
        forMember: held.map((one) => memberName(database, parentClub, one!.MemberKey)).join(', '),
        amount: price,
      })),
      charge: moneyText(textOf(order['extraCharge'])) ?? '0.00',
      total: moneyText(textOf(order['amount'])) ?? '0.00',
    };
  },

  settle(order, { database }, amount) {
    const venue = venueFromRequest(order);
    const purchases = purchasesIn(order, database);
    const [{ fees } = { fees: '0' }] = purchases;
    const owed = totalText([...purchases.map(({ price }) => price), fees]);
    if (owed !== moneyText(amount)) {
      console.warn(`Amount mismatch for memberships: card ${amount}, memberships ${owed}`);
    }
    for (const membership of purchases.flatMap(({ held }) => held)) {
      if (!membership) continue;
      const path = membershipPath(venue, membership.MemberKey, membership.Key);
      if (isPaid(membership)) {
        database.merge(path, { IsRenewed: 'RenewedPaid' });
        const next = membershipPath(venue, membership.MemberKey, newKey());
        database.write(next, nextYear(membership) as object as Json);
      } else database.merge(path, { IsPaid: true });
    }
  },
};

/** The memberships that an order pays for, with their current records. */
function purchasesIn(order: Fields, database: RecordTree) {
  const venue = venueFromRequest(order);
  return Object.values(fieldsOf(order['memberShipInfo'])).map((sent) => {
    const { activeMembers, SetupKey, PaymentOptions, Name } = fieldsOf(sent);
    const held = Object.values(fieldsOf(activeMembers)).map((member) => {
      const { MemberKey, Key } = fieldsOf(member);
      return activeMemberships(database, venue, textOf(MemberKey)).find(
        (one) => one.Key === textOf(Key),
      );
    });
    const type = getMembershipType(database, venue, textOf(SetupKey));
    const payment = type?.TimePayments.find(({ Label }) => Label === PaymentOptions);
    return {
      name: textOf(Name),
      held,
      price: priceAfterDiscounts(payment),
      fees: moneyText(held[0]?.AdminFees),
    };
  });
}

/** The next membership, which lasts for a year after the renewed one. */
function nextYear({ MemberKey: _, Key: _key, ...membership }: HeldMembership) {
  const end = new Date(membership.Validity);
  return {
    ...membership,
    CreationDate: Date.now(),
    Updationdate: Date.now(),
    IsRenewed: 'NotRenewed',
    // A new group with the same members.
    primaryMembershipKey: membership.primaryMembershipKey + 1,
    Validity: end.setFullYear(end.getFullYear() + 1),
  };
}
