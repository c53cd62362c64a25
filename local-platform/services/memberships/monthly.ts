/*
 * Runs memberships that are paid by the month, from choosing a start month to paying by card.
 * Assigning writes an unpaid record for each person at the requested venue. Subscribing then
 * charges the card, marks those records as paid and sets a flag for each, which blocks a second
 * card. The steps share only the database, so each request looks the membership up again and can
 * find that it's gone.
 */
import { householdOf } from '../../../src/club/member/household.ts';
import type { Person } from '../../../src/club/member/person-record.ts';
import { membershipValidity } from '../../../src/club/membership/choice/membership-validity.ts';
import { newMembership } from '../../../src/club/membership/choice/new-membership.ts';
import {
  membersOf,
  type MemberWithMembership,
} from '../../../src/club/membership/member-with-membership.ts';
import {
  assignedMembershipsPath,
  type MembershipAssigned,
  type SubscribedMonths,
  venueOf,
} from '../../../src/club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../src/club/membership/membership-setup.ts';
import { isOngoing } from '../../../src/club/membership/renewal.ts';
import { asMoney, exactSum, moneyText, sumOf } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { dateText } from '../../../src/services/calendar/date-text.ts';
import type { StartMonth } from '../../../src/services/web/nest/nest-membership.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import { resolveCard, tryCharge } from '../cards/card-store.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { receiptOf, sendReceipt } from '../payments/receipt.ts';
import { contactOf, findPersonPath, memberName, payerFor } from '../people.ts';
import {
  findMembership,
  membershipPath,
  membershipsOf,
  NOT_ACTIVE,
  subscriptionPath,
  venueFromRequest,
} from './membership-records.ts';
import { getMembershipType, setupOf } from './membership-types.ts';
import { adminFeeLines, NO_PRICE } from './payment.ts';

interface OfferedMonth extends Required<StartMonth> {
  /** Noon on the first day, in epoch milliseconds. */
  readonly from: number;
}

/** This month and the next five. */
export const startMonths: Endpoint = () => ok(offeredMonths(new Date()));

function offeredMonths(today: Date): OfferedMonth[] {
  return Array.from({ length: 6 }, (_, monthsLater) => {
    const from = firstOfMonth(today, monthsLater);
    // The request sends back this text, for example `Mar-2030`, to name the month. The label is
    // the same with a space, `Mar 2030`.
    const monthWithYear = dateText(from, 'MMM-YYYY')!;
    return { label: monthWithYear.replace('-', ' '), monthWithYear, from };
  });
}

/** Gives members a monthly membership. They pay for it through `subscribeMonthly`. */
export const assignMonthly: Endpoint = ({ body }, { database }) => {
  const order = fieldsOf(body);
  const venue = venueFromRequest(order);
  const type = getMembershipType(database, venue, textOf(order['membershipSetupKey']));
  const months = offeredMonths(new Date());
  const { monthWithYear } = fieldsOf(order['startMonth']);
  // Without a month in the request, the membership starts in the current one. A month that isn't
  // on offer leaves `start` undefined, which is refused below.
  const start = monthWithYear
    ? months.find((month) => month.monthWithYear === monthWithYear)
    : months[0];
  const keys = Object.values(fieldsOf(order['memberKeys'])).map(textOf);
  const people = keys.map((key) =>
    getMember(database, venue.parentClubKey, key, textOf(order['email'])),
  );
  if (!type?.TimePayments.some(({ Label }) => Label === 'Monthly')) {
    return badRequest("This membership can't be paid monthly.");
  }
  if (!start) return badRequest("A membership can't start in this month. Please choose another.");
  // `getMember` returns undefined for a key without a record, and one such key refuses the whole
  // order.
  if (!people.length || people.includes(undefined)) return badRequest("We can't find this member.");
  // Looks at all venues of the parent club and judges each membership by the setup of the venue
  // where it's held. Like the other checks, this comes before the first write, so a refused order
  // leaves no part of a group assigned.
  const holder = keys.find((key) =>
    membershipsOf(database, venue.parentClubKey, key).some((held) =>
      isOngoing(held, setupOf(database, venueOf(held)), today()),
    ),
  );
  if (holder) {
    return badRequest(
      `${memberName(database, venue.parentClubKey, holder)} already has a membership.`,
    );
  }
  // Everyone in the order gets the same key, which makes them one group. The random fraction keeps
  // two orders in the same millisecond from ending up in one group.
  const groupKey = Date.now() + Math.random();
  for (const person of people as MemberWithMembership[]) {
    const membership = monthlyMembership(person, type, groupKey, start.from);
    database.write(`${assignedMembershipsPath(venue, person.MemberKey)}/${newKey()}`, membership);
    makeClubMember(database, venue.parentClubKey, person.MemberKey);
  }
  return ok(true);
};

/** `SubscriptionDetails` has the months so far. By default, it has only the first one, unpaid. */
export function monthlyMembership(
  member: MemberWithMembership,
  type: MembershipSetupEntry,
  groupKey: number,
  from: number,
  SubscriptionDetails: SubscribedMonths = { [from]: { IsPaid: false, TransactionDate: 'N/A' } },
): MembershipAssigned {
  // Callers must pass a type that has a `Monthly` option. `assignMonthly` has refused the others
  // by then.
  const option = type.TimePayments.find(({ Label }) => Label === 'Monthly')!;
  // If the type sets no end of its own, the membership runs for twelve months: one that starts on
  // 1 March 2030 ends on 1 March 2031.
  const validity = membershipValidity(type, new Date(from)) ?? firstOfMonth(new Date(from), 12);
  return {
    ...newMembership(member, { type, option, at: from, validity, groupKey }),
    Subscriptions: { SubscriptionDetails },
  };
}

/** What a card pays now, and then each month. */
export const monthlyAmounts: Endpoint = ({ query }, { database }) => {
  const venue = venueFromRequest(Object.fromEntries(query));
  const [member = '', key = ''] = [query.get('memberKey'), query.get('membershipAssignedKey')].map(
    textOf,
  );
  const membership = findMembership(database, venue, member, key);
  if (!membership) return badRequest(NOT_ACTIVE);
  const { Amount, AdminFees } = membership;
  const monthly = asMoney(Amount)?.toNumber() ?? null;
  // The admin fee is due only with the first payment: 8.50 a month and a fee of 2.50 make 11 now,
  // and 8.50 in each of the eleven months that follow. Without a readable price the amounts are
  // null, so that the fee alone doesn't look like the total.
  return ok({
    amountToBePaidDirectly: monthly === null ? null : exactSum([monthly, AdminFees]).toNumber(),
    adminFees: exactSum([AdminFees]).toNumber(),
    futureMOnth: Array.from({ length: 11 }, (_, month) => ({
      Month: dateText(firstOfMonth(new Date(), month + 1), 'MMM-YYYY'),
      Amount: monthly,
    })),
  });
};

/** Takes the first payment. From then on, the card pays every month. */
export const subscribeMonthly: Endpoint = ({ body }, context) => {
  const { database } = context;
  const order = fieldsOf(body);
  const venue = venueFromRequest(order);
  const members = Object.values(fieldsOf(order['memberKeys'])).map(textOf);
  const keys = Object.values(fieldsOf(order['membershipAssignedKeys'])).map(textOf);
  // The two lists belong together by position: the second key is for the second member.
  const memberships = members.map((member, index) =>
    findMembership(database, venue, member, keys[index] ?? ''),
  );
  const held = memberships.filter((membership) => membership !== undefined);
  // One membership that's gone refuses the order for the whole group, before the card is charged.
  if (held.length < members.length) return badRequest(NOT_ACTIVE);
  const [first] = held;
  // The first membership stands for the group. An order without members also ends here, because
  // `first` is then undefined.
  if (first?.PaymentOptions !== 'Monthly') return badRequest("We can't find this membership.");
  if (held.some(({ MemberKey, Key }) => database.read(subscriptionPath(MemberKey, Key)) !== null)) {
    return badRequest("You're already paying for this membership by card.");
  }
  if (!asMoney(first.Amount)) return badRequest(NO_PRICE);
  const card = resolveCard(database, order['source']);
  // The charge comes after all other checks and before any write, so a refused order costs nothing
  // and a failed charge leaves the memberships unpaid.
  const error = card
    ? tryCharge(database, card)
    : "We can't find this card. Please enter it again.";
  if (error) return badRequest(error);

  for (const membership of held) {
    const { MemberKey, Key, Subscriptions } = membership;
    // The first month on record is the one that this payment covers. The current time takes its
    // place if there are no months yet.
    const [month = `${Date.now()}`] = Object.keys(Subscriptions?.SubscriptionDetails ?? {});
    // The second key is a path into the record, so this month is updated without replacing the
    // months beside it.
    database.merge(membershipPath(membership), {
      IsPaid: true,
      [`Subscriptions/SubscriptionDetails/${month}`]: { IsPaid: true, TransactionDate: Date.now() },
    });
    database.write(subscriptionPath(MemberKey, Key), true);
  }
  const { parentClubKey: parentClub } = venue;
  // One price and one fee for the group, however many members share the membership: 8.50 and 2.50
  // give a total of 11.00.
  const total = moneyText(sumOf([first.Amount, first.AdminFees]));
  const payer = contactOf(database, parentClub, payerFor(database, parentClub, first.MemberKey));
  const invoice = {
    parentClub,
    payer,
    orderNumber: '',
    lines: [
      {
        description: `${first.MembershipName} membership, monthly until you cancel`,
        forMember: held
          .map(({ MemberKey }) => memberName(database, parentClub, MemberKey))
          .join(', '),
        amount: moneyText(first.Amount) ?? '0.00',
      },
      ...adminFeeLines(first.AdminFees, payer.name),
    ],
    charge: '0.00',
    total,
  };
  sendReceipt({ ...receiptOf(invoice, 'Online') }, context);
  return ok(true);
};

function getMember(
  database: RecordTree,
  parentClub: string,
  key: string,
  EmailID: string,
): MemberWithMembership | undefined {
  const path = findPersonPath(database, parentClub, key || 'nobody');
  const record = path && database.read<Person>(path);
  // The email in the request replaces the stored one for the new membership only. The clone keeps
  // later changes to nested fields out of the database's own record.
  return record
    ? membersOf(householdOf(key, { ...structuredClone(record), EmailID }))[0]
    : undefined;
}

/** Also changes a child's copy in the parent's record, because the child's prices come from it. */
function makeClubMember(database: RecordTree, parentClub: string, member: string): void {
  const parent = findPersonPath(database, parentClub, payerFor(database, parentClub, member));
  // Keeps just the places where a record exists. A member who isn't in the payer's family has no
  // copy there, and setting the flag anyway would create a fragment of one.
  const copies = [
    findPersonPath(database, parentClub, member),
    `${parent}/FamilyMember/${member}`,
  ].filter((path) => path && database.read(path) !== null);
  // Each key is a full path from the root, so a single merge updates both copies.
  database.merge('', Object.fromEntries(copies.map((path) => [`${path}/IsEnable`, true])));
}

/**
 * `Date` carries months past December into the next year: three months after November 2030 is
 * February 2031. Starting from day 1 keeps the 31st from skipping a short month, and noon keeps a
 * clock change from moving the date to another day.
 */
function firstOfMonth(day: Date, monthsLater: number): number {
  return new Date(day.getFullYear(), day.getMonth() + monthsLater, 1, 12).getTime();
}
