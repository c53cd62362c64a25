/*
 * Builds the demo club's membership records as one set keyed by database path. The setup from
 * onSale is stored for each venue and also read back through typeOf, so an assigned membership
 * takes its type and price from the same data that is on sale. Yearly and monthly memberships are
 * made by the app's newMembership and the local service's monthlyMembership, and both go through
 * assignedMemberships, which turns a family into a household and writes one record per chosen
 * member. Dates are offsets from the given day, so the mix of current, nearly ended and expired
 * memberships stays the same whenever the data is built.
 */
import { householdOf } from '../../src/club/member/household.ts';
import { newMembership } from '../../src/club/membership/choice/new-membership.ts';
import {
  membersOf,
  type MemberWithMembership,
} from '../../src/club/membership/member-with-membership.ts';
import {
  assignedMembershipsPath,
  type MembershipAssigned,
} from '../../src/club/membership/membership-record.ts';
import {
  type MembershipSetup,
  type MembershipSetupEntry,
  membershipSetupPath,
  typesOnSale,
} from '../../src/club/membership/membership-setup.ts';
import type { Json } from '../database/record-tree.ts';
import { cardAccount } from '../services/cards/card-account.ts';
import { customerPath } from '../services/cards/card-store.ts';
import { subscriptionPath } from '../services/memberships/membership-records.ts';
import type { StoredType } from '../services/memberships/membership-types.ts';
import { monthlyMembership } from '../services/memberships/monthly.ts';
import { daysFrom, startOfMonth } from './days.ts';
import { families } from './families.ts';
import { type DemoFamily, familyMembers } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey } from './records.ts';

const { parentClub, riverside, parkLane } = demoKeys;
const adult = '-DemoMembership1Adul';
const family = '-DemoMembership2Fami';
const junior = '-DemoMembership3Juni';

/** The memberships that both venues sell, and those that members have. */
export function memberships(today: Date): DemoRecords {
  // Inside this function `price` is a family and hides the price() helper below, which onSale
  // still uses.
  const { hartley, price, marsh, fischer, duarte } = families;
  const { sam, mia, leo, anastasia, helen } = demoKeys;
  // The first family appears twice, but the two calls name different members, so their records go
  // to different member paths. The offsets set the state: 240 or 355 days ahead is well within the
  // year, 7 days ahead is close to the end, and -12 has already ended, which is why that one is
  // also set inactive. A yearly() call without changes keeps what newMembership sets.
  return combineRecords([
    {
      [membershipSetupPath({ parentClubKey: parentClub, clubKey: riverside })]: onSale(riverside),
      // This venue asks members to save a card.
      [membershipSetupPath({ parentClubKey: parentClub, clubKey: parkLane })]: {
        ...onSale(parkLane),
        AddCard: true,
      },
    },
    yearly(hartley, family, daysFrom(today, 240), { IsPaid: true }, [sam, mia, leo]),
    paidMonthByMonth(hartley, junior, anastasia, today),
    yearly(price, adult, daysFrom(today, 355)),
    yearly(marsh, adult, daysFrom(today, 7), { IsPaid: true }),
    yearly(fischer, adult, daysFrom(today, -12), { IsPaid: true, IsActive: false }, [
      fischer.adult.key,
    ]),
    assignedMemberships(duarte, [duarte.adult.key], (member) =>
      monthlyMembership(member, typeOf(adult), groupKeyOf(today), startOfMonth(today, 0).getTime()),
    ),
    {
      [customerPath(cardAccount.UserId, helen)]: 'customer-helen',
      [`Member/${parentClub}/${parkLane}/${helen}/StripeMemberID`]: { ID: 'customer-helen' },
    },
  ]);
}

/**
 * Makes a fresh setup on each call, differing between venues only in ClubKey. The keys under Setup
 * are the ones that typeOf looks up, and `satisfies` checks the shapes while keeping the precise
 * types.
 */
function onSale(ClubKey: string) {
  return {
    ClubKey,
    Setup: {
      [adult]: {
        Name: 'Adult',
        IsActive: true,
        Tier1: 'Adult',
        Tier2: 'All',
        PaymentOptions: {
          Monthly: price('16.50'),
          Quaterly: price('48.00'),
          Yearly: price('180.00', { DiscountAbsolute: '5.00' }),
        },
        MinNoOfMember: 1,
        MaxNoOfMember: 1,
        ActivityCode: '',
        Description: sections([
          ['What you get', 'Member prices on every session, court and camp.'],
          ['Guests', 'Bring a guest to play four times a year.'],
          ['Renewal', 'Your membership doesn’t renew by itself. We’ll remind you before it ends.'],
        ]),
      },
      [family]: {
        Name: 'Family',
        IsActive: true,
        Tier1: 'Family',
        Tier2: 'All',
        PaymentOptions: {
          Monthly: price('38.00'),
          Yearly: price('420.00', { DiscountPercentage: '10' }),
        },
        MinNoOfMember: 2,
        MaxNoOfMember: 6,
        ActivityCode: '',
        Description: sections([['What you get', 'Member prices for everyone in your household.']]),
      },
      [junior]: {
        Name: 'Junior',
        IsActive: true,
        Tier1: 'Junior',
        Tier2: 'Racket',
        PaymentOptions: { Monthly: price('8.50'), Yearly: price('90.00') },
        MinNoOfMember: 1,
        MaxNoOfMember: 1,
        ActivityCode: '',
        Description: sections([
          ['Who it’s for', 'Under-18s who play tennis or badminton.'],
          ['What you get', 'Member prices, and free courts on weekday afternoons.'],
        ]),
      },
    } satisfies Record<string, StoredType>,
    Options: listOf('Tiers', [
      {
        Adult: { Label: 'Adult' },
        Family: { Label: 'Family' },
        Junior: { Label: 'Junior' },
        All: { Label: 'All sports' },
        Racket: { Label: 'Racket sports' },
      },
    ]),
    MembershipYear: listOf('Year', [
      {
        Option: 'TwelvemonthrollingAtThatMonth',
        IsActive: true,
        EndMonth: '',
        ExpireDate: '12 months',
        AdminFees: '2.50',
        Disclaimer: 'You can cancel a monthly membership at the end of any month.',
      } as const,
    ]),
    MembershipRenewal: listOf('Renewal', [{ NoOfDays: 30, Popup: true }]),
  } satisfies Omit<MembershipSetup, 'Setup'> & Readonly<Record<string, Json>>;
}

/**
 * Discounts are spread last, so they replace the zero defaults: price('180.00', {
 * DiscountAbsolute: '5.00' }) keeps a DiscountPercentage of '0'. Amounts are strings with two
 * decimals.
 */
function price(Price: string, discounts: { readonly [kind: string]: string } = {}) {
  return { IsActive: true, Price, DiscountAbsolute: '0.00', DiscountPercentage: '0', ...discounts };
}

/**
 * Turns each pair into a record with header and desc, keeping the order in which the pairs are
 * written.
 */
function sections(texts: readonly (readonly [header: string, desc: string])[]) {
  return listOf(
    'About',
    texts.map(([header, desc]) => ({ header, desc })),
  );
}

/**
 * Riverside's setup serves for members of either venue, because types and prices are the same in
 * both. The key must be one that typesOnSale returns, as the `!` hides a missing entry from the
 * compiler.
 */
function typeOf(key: string): MembershipSetupEntry {
  return typesOnSale(onSale(riverside)).find(({ SetupKey }) => SetupKey === key)!;
}

/** For the whole family or some of its members. It started a year before `end`. */
function yearly(
  ofFamily: DemoFamily,
  type: string,
  end: Date,
  changes: Partial<MembershipAssigned> = {},
  members?: readonly string[],
): DemoRecords {
  const [entry, validity] = [typeOf(type), end.getTime()];
  // The type must offer a Yearly price. All three types do.
  const option = entry.TimePayments.find(({ Label }) => Label === 'Yearly')!;
  // Noon on the same calendar day one year before the end. An end of 10 May 2026 gives 10 May 2025
  // at 12:00; an end of 29 February rolls over to 1 March, since the year before has no such day.
  const chosen = new Date(end.getFullYear() - 1, end.getMonth(), end.getDate(), 12);
  const choice = { option, at: chosen.getTime(), validity, groupKey: groupKeyOf(chosen) };
  // The changes come last, so that IsPaid or IsActive from the caller replaces the value that
  // newMembership gave.
  return assignedMemberships(ofFamily, members, (member) => ({
    ...newMembership(member, { type: entry, ...choice }),
    ...changes,
  }));
}

/** A monthly membership that started three months ago. A card has paid every month. */
function paidMonthByMonth(
  ofFamily: DemoFamily,
  type: string,
  member: string,
  today: Date,
): DemoRecords {
  // Oldest first, because months[0] is used below as the start of the membership. For a day in May
  // these are the starts of February, March, April and May.
  const months = [-3, -2, -1, 0].map((month) => startOfMonth(today, month).getTime());
  // Pairs of month and payment, which Object.fromEntries turns into a record keyed by the month's
  // timestamp. Each payment is dated at the start of its own month.
  const paid = months.map((month) => [month, { IsPaid: true, TransactionDate: month }] as const);
  return {
    ...assignedMemberships(ofFamily, [member], (entry) => ({
      ...monthlyMembership(
        entry,
        typeOf(type),
        months[0]! + 0.25,
        months[0]!,
        Object.fromEntries(paid),
      ),
      IsPaid: true,
    })),
    [subscriptionPath(member, numberedKey('Held', 1))]: true,
  };
}

/** Members who joined together share this number. */
function groupKeyOf(chosen: Date): number {
  // Timestamps are whole milliseconds, so the added half keeps this number from equalling a plain
  // time. Monthly memberships paid by card add 0.25 instead, which keeps the two kinds apart as
  // well.
  return chosen.getTime() + 0.5;
}

/**
 * Calls `membership` once for each chosen member and stores the result as a list of one. Leaving
 * out `members` chooses the whole household, while an empty array would choose nobody.
 */
function assignedMemberships(
  ofFamily: DemoFamily,
  members: readonly string[] | undefined,
  membership: (member: MemberWithMembership) => MembershipAssigned,
): DemoRecords {
  // The first entry has to be the adult, because the household is built around it and the rest
  // become its FamilyMember records.
  const [self, ...children] = familyMembers(ofFamily, new Date());
  const FamilyMember = Object.fromEntries(children.map(({ key, record }) => [key, record]));
  const household = householdOf(self!.key, { ...self!.record, FamilyMember });
  // The filter runs on the household's members, so a key that belongs to another family adds no
  // record. The venue in the path is the family's own place.
  return Object.fromEntries(
    membersOf(household)
      .filter(({ MemberKey }) => !members || members.includes(MemberKey))
      .map((member) => [
        assignedMembershipsPath(
          { parentClubKey: parentClub, clubKey: ofFamily.place },
          member.MemberKey,
        ),
        listOf('Held', [membership(member)]),
      ]),
  );
}
