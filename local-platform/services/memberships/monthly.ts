import { householdOf } from '../../../src/club/member/household.ts';
import type { Person } from '../../../src/club/member/person-record.ts';
import {
  type MemberWithMembership,
  membersOf,
} from '../../../src/club/membership/member-with-membership.ts';
import type {
  MembershipAssigned,
  SubscribedMonths,
} from '../../../src/club/membership/membership-record.ts';
import type { MembershipSetupEntry } from '../../../src/club/membership/membership-setup.ts';
import { membershipValidity } from '../../../src/club/membership/choice/membership-validity.ts';
import { newMembership } from '../../../src/club/membership/choice/new-membership.ts';
import { goesOn } from '../../../src/club/membership/renewal.ts';
import { exactSum, totalText } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { dateText } from '../../../src/services/calendar/date-text.ts';
import type { StartMonth } from '../../../src/services/web/nest/nest-membership.ts';
import { type Json, newKey, type RecordTree } from '../../database/record-tree.ts';
import { refusalOfCharge, takeCard } from '../cards/card-book.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { receiptOf, sendReceipt } from '../payments/receipt.ts';
import { contactOf, memberName, payerFor } from '../people.ts';
import { heldBy, membershipPath, subscriptionPath, venueIn } from './held.ts';
import { setupOf, typeAt } from './on-sale.ts';

interface OfferedMonth extends Required<StartMonth> {
  /** Epoch milliseconds of its first day. */
  readonly from: number;
}

/** This month and the next five. */
export const startMonths: Endpoint = () => done(offeredMonths(new Date()));

function offeredMonths(today: Date): OfferedMonth[] {
  return Array.from({ length: 6 }, (_, later) => {
    const from = firstOfMonth(today, later);
    const monthWithYear = dateText(from, 'MMM-YYYY')!;
    return { label: monthWithYear.replace('-', ' '), monthWithYear, from };
  });
}

/** Gives members a membership that a card is to pay month by month. */
export const assignMonthly: Endpoint = ({ body }, { database }) => {
  const order = fieldsOf(body);
  const venue = venueIn(order);
  const type = typeAt(database, venue, textOf(order['membershipSetupKey']));
  const months = offeredMonths(new Date());
  const { monthWithYear } = fieldsOf(order['startMonth']);
  const start = monthWithYear
    ? months.find((month) => month.monthWithYear === monthWithYear)
    : months[0];
  const keys = Object.values(fieldsOf(order['memberKeys'])).map(textOf);
  const people = keys.map((key) => memberAt(database, venue, key, textOf(order['email'])));
  if (!type?.TimePayments.some(({ Label }) => Label === 'Monthly')) {
    return refused('This membership is not sold by the month');
  }
  if (!start) return refused('A membership can not start in this month');
  if (!people.length || people.includes(undefined)) return refused('There is no such member');
  const setup = setupOf(database, venue);
  const holder = keys.find((key) =>
    heldBy(database, venue, key).some((held) => goesOn(held, setup, today())),
  );
  if (holder) {
    return refused(`${memberName(database, venue.parentClubKey, holder)} has a membership already`);
  }
  const groupKey = Date.now() + Math.random();
  for (const person of people as MemberWithMembership[]) {
    const membership = monthlyMembership(person, type, groupKey, start.from);
    database.write(membershipPath(venue, person.MemberKey, newKey()), membership as object as Json);
    database.merge(personPath(venue, person.MemberKey), { IsEnable: true });
  }
  return done(true);
};

/** A monthly membership whose months up to today are paid, or none where no card pays it yet. */
export function monthlyMembership(
  member: MemberWithMembership,
  type: MembershipSetupEntry,
  groupKey: number,
  from: number,
  SubscriptionDetails: SubscribedMonths = { [from]: { IsPaid: false, TransactionDate: 'N/A' } },
): MembershipAssigned {
  const option = type.TimePayments.find(({ Label }) => Label === 'Monthly')!;
  const validity = membershipValidity(type, new Date(from)) ?? firstOfMonth(new Date(from), 12);
  return {
    ...newMembership(member, { type, option, at: from, validity, groupKey }),
    Subscriptions: { SubscriptionDetails },
  };
}

/** What a card pays at once and later. */
export const monthlyAmounts: Endpoint = ({ query }, { database }) => {
  const venue = venueIn(Object.fromEntries(query));
  const membership = heldBy(database, venue, query.get('memberKey') ?? '').find(
    ({ Key }) => Key === query.get('membershipAssignedKey'),
  );
  if (!membership) return refused('There is no such membership');
  const { Amount, AdminFees } = membership;
  return done({
    amountToBePaidDirectly: exactSum([Amount, AdminFees]),
    adminFees: Number(AdminFees ?? 0),
    futureMOnth: Array.from({ length: 11 }, (_, month) => ({
      Month: dateText(firstOfMonth(new Date(), month + 1), 'MMM-YYYY'),
      Amount: Number(Amount),
    })),
  });
};

/** Takes the first payment of a card that pays the months to come, too. */
export const subscribeMonthly: Endpoint = ({ body }, platform) => {
  const { database } = platform;
  const order = fieldsOf(body);
  const venue = venueIn(order);
  const members = Object.values(fieldsOf(order['memberKeys'])).map(textOf);
  const keys = Object.values(fieldsOf(order['membershipAssignedKeys'])).map(textOf);
  const memberships = members.map((member, place) =>
    heldBy(database, venue, member).find(({ Key }) => Key === keys[place]),
  );
  const held = memberships.filter((membership) => membership !== undefined);
  const [first] = held;
  if (!first || held.length < members.length || first.PaymentOptions !== 'Monthly') {
    return refused('There is no such membership');
  }
  if (held.some(({ MemberKey, Key }) => database.read(subscriptionPath(MemberKey, Key)) !== null)) {
    return refused('A card pays for this membership already');
  }
  const card = takeCard(database, order['source']);
  const refusal = card ? refusalOfCharge(database, card) : 'There is no such card';
  if (refusal) return refused(refusal);

  for (const { MemberKey, Key, Subscriptions } of held) {
    const [month = `${Date.now()}`] = Object.keys(Subscriptions?.SubscriptionDetails ?? {});
    database.merge(membershipPath(venue, MemberKey, Key), {
      IsPaid: true,
      [`Subscriptions/SubscriptionDetails/${month}`]: { IsPaid: true, TransactionDate: Date.now() },
    });
    database.write(subscriptionPath(MemberKey, Key), true);
  }
  const { parentClubKey: parentClub } = venue;
  const total = totalText([first.Amount, first.AdminFees]);
  const bill = {
    parentClub,
    payer: contactOf(database, parentClub, payerFor(database, parentClub, first.MemberKey)),
    orderNumber: '',
    lines: held.map(({ MemberKey, MembershipName }) => ({
      what: `${MembershipName}, every month from now on`,
      whose: memberName(database, parentClub, MemberKey),
      amount: total,
    })),
    charge: '0.00',
    total,
  };
  sendReceipt({ ...receiptOf(bill, 'Online') }, platform);
  return done(true);
};

function memberAt(
  database: RecordTree,
  venue: ReturnType<typeof venueIn>,
  key: string,
  EmailID: string,
): MemberWithMembership | undefined {
  const record = key && (database.read(personPath(venue, key)) as object as Person | null);
  return record
    ? membersOf(householdOf(key, { ...structuredClone(record), EmailID }))[0]
    : undefined;
}

function personPath({ parentClubKey, clubKey }: ReturnType<typeof venueIn>, key: string): string {
  return `Member/${parentClubKey}/${clubKey}/${key}`;
}

function firstOfMonth(day: Date, later: number): number {
  return new Date(day.getFullYear(), day.getMonth() + later, 1, 12).getTime();
}
