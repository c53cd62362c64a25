/*
 * Checks, itemises and records payments for memberships that aren't paid monthly. `validate`,
 * `invoice` and `settle` each call `purchasesIn`, which takes the keys, the name and the payment
 * option from the order, but the memberships and prices from the database. The order's own amount
 * has to match the total of those prices. `validate` must pass first, because `invoice` relies on
 * the memberships being there.
 */
import {
  hasEnded,
  type HeldMembership,
  isPaid,
  type MembershipAssigned,
} from '../../../src/club/membership/membership-record.ts';
import { priceAfterDiscounts } from '../../../src/club/membership/payment/basket.ts';
import {
  type Amount,
  isSameAmount,
  type Money,
  moneyText,
  sumOf,
} from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import type { InvoiceLine, PaymentHandler } from '../payments/payment-handler.ts';
import { PRICE_CHANGED } from '../payments/validate-price.ts';
import { contactOf, memberName, payerFor } from '../people.ts';
import {
  canRenew,
  findMembership,
  membershipPath,
  NOT_ACTIVE,
  venueFromRequest,
} from './membership-records.ts';
import { discountsOn, getMembershipType } from './membership-types.ts';

export const NO_PRICE = 'This membership has no price. Please contact the club.';

/** Payments for new memberships, and for renewing those that end soon. */
export const membershipPayment: PaymentHandler = {
  validate(order, { database }) {
    const purchases = purchasesIn(order, database);
    const memberships = purchases.flatMap(({ held }) => held);
    if (!memberships.length) return "We can't find this membership.";
    if (memberships.includes(undefined)) return NOT_ACTIVE;
    // An unpaid membership is a first payment and passes. A paid one passes only as a renewal.
    if (memberships.some((one) => isPaid(one!) && !canRenew(database, one!))) {
      return 'This has already been paid.';
    }
    // The amount is only one month's price.
    if (memberships.some((one) => one!.PaymentOptions === 'Monthly')) {
      return 'This membership is paid every month. Please set up monthly payments for it.';
    }
    if (memberships.some((one) => hasEnded(one!, today()))) {
      return 'This membership has ended. Please choose a new one.';
    }
    if (purchases.some(({ price }) => price === undefined)) return NO_PRICE;
    return isSameAmount(totalOf(purchases), textOf(order['amount'])) ? undefined : PRICE_CHANGED;
  },

  invoice(order, { database }) {
    const { parentClubKey: parentClub } = venueFromRequest(order);
    const purchases = purchasesIn(order, database);
    const payerKey = payerFor(database, parentClub, purchases[0]!.held[0]!.MemberKey);
    const payer = contactOf(database, parentClub, payerKey);
    return {
      parentClub,
      payer,
      orderNumber: '',
      lines: [
        ...purchases.map(({ name, held, price }) => ({
          description: `${name} membership`,
          forMember: held.map((one) => memberName(database, parentClub, one!.MemberKey)).join(', '),
          amount: moneyText(price) ?? '0.00',
        })),
        ...adminFeeLines(feeOf(purchases), payer.name),
      ],
      charge: '0.00',
      total: moneyText(textOf(order['amount'])) ?? '0.00',
    };
  },

  settle(order, { database }) {
    // All records are read before the loop writes anything, so `isPaid` still tells how each
    // membership stood before this payment.
    for (const { held, fullPrice } of purchasesIn(order, database)) {
      for (const membership of held) {
        // A membership can be removed after the order was checked. The others in the order are
        // still recorded.
        if (!membership) continue;
        const path = membershipPath(membership);
        // For a renewal, the old record keeps its dates and a second one with a new key holds the
        // next year. A first payment changes just the existing record.
        if (isPaid(membership)) {
          database.merge(path, { IsRenewed: 'RenewedPaid' });
          const next = membershipPath({ ...membership, Key: newKey() });
          database.write(next, nextYear(membership, fullPrice));
        } else database.merge(path, { IsPaid: true });
      }
    }
  },
};

/** No line if there's no fee. */
export function adminFeeLines(fee: Amount, forMember: string): readonly InvoiceLine[] {
  const amount = moneyText(fee) ?? '0.00';
  // Compares the number because the text `0.00` would count as true.
  return Number(amount) ? [{ description: 'Admin fee', forMember, amount }] : [];
}

/**
 * One membership type in the order, with everyone who shares it. The price is for the group and
 * not for each member.
 */
interface Purchase {
  readonly name: string;
  readonly held: readonly (HeldMembership | undefined)[];
  /** Before the discounts. */
  readonly fullPrice: Amount;
  readonly price: Money | undefined;
}

/** The admin fee is charged once, for the first membership. */
function feeOf([first]: readonly Purchase[]): Amount {
  return first?.held[0]?.AdminFees;
}

function totalOf(purchases: readonly Purchase[]): Money {
  // A discounted price of 175 and a fee of 2.50 give 177.50.
  return sumOf([...purchases.map(({ price }) => price), feeOf(purchases)]);
}

/** The memberships that an order pays for, with their current records and prices. */
function purchasesIn(order: Fields, database: RecordTree): readonly Purchase[] {
  const venue = venueFromRequest(order);
  return Object.values(fieldsOf(order['memberShipInfo'])).map((sent) => {
    const { activeMembers, SetupKey, PaymentOptions, Name } = fieldsOf(sent);
    const held = Object.values(fieldsOf(activeMembers)).map((member) => {
      const { MemberKey, Key } = fieldsOf(member);
      return findMembership(database, venue, textOf(MemberKey), textOf(Key));
    });
    const type = getMembershipType(database, venue, textOf(SetupKey));
    const payment = type?.TimePayments.find(({ Label }) => Label === PaymentOptions);
    const [first] = held;
    // An unpaid membership keeps the price in its record, while a renewal costs what the setup
    // says now. If the club raises the price to £200, only the renewal follows. The first member's
    // record decides for the group.
    const fullPrice = first && !isPaid(first) ? first.Amount : payment?.Value;
    const price = priceAfterDiscounts(fullPrice, discountsOn(payment));
    return { name: textOf(Name), held, fullPrice, price };
  });
}

/** The next membership, which lasts for a year after the renewed one. */
function nextYear(
  { ParentClubKey: _club, ClubKey: _venue, MemberKey: _, Key: _key, ...membership }: HeldMembership,
  price: Amount,
): MembershipAssigned {
  // Counts from the old end and not from the day of payment, so renewing early loses no days: an
  // end on 1 March 2031 becomes 1 March 2032.
  const end = new Date(membership.Validity);
  return {
    ...membership,
    Amount: price,
    CreationDate: Date.now(),
    Updationdate: Date.now(),
    IsRenewed: 'NotRenewed',
    // A new group with the same members.
    primaryMembershipKey: membership.primaryMembershipKey + 1,
    Validity: end.setFullYear(end.getFullYear() + 1),
  };
}
