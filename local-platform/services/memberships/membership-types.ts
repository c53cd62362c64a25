/*
 * Reads a venue's membership setup from the database and shapes it into entries for the other
 * membership code. Both lookups pass through `withDescriptions`, so a type looks the same in the
 * list as on its own. `discountsOn` works on a single payment option and turns its discounts into
 * named amounts of money.
 */
import type { VenueKeys } from '../../../src/club/membership/membership-record.ts';
import {
  type DescriptionSection,
  type MembershipSetup,
  type MembershipSetupEntry,
  membershipSetupPath,
  type MembershipType,
  type TimePayment,
  typesOnSale,
} from '../../../src/club/membership/membership-setup.ts';
import { asMoney, moneyText, percentage } from '../../../src/club/money/money.ts';
import type { MembershipDiscount } from '../../../src/services/web/nest/nest-membership.ts';
import type { RecordTree } from '../../database/record-tree.ts';

/** Includes the fields that only the platform reads. */
export interface StoredType extends MembershipType {
  readonly MinNoOfMember: number;
  readonly MaxNoOfMember: number;
  readonly Description: Readonly<Record<string, DescriptionSection>>;
  readonly ActivityCode: string;
}

export function setupOf(database: RecordTree, venue: VenueKeys): MembershipSetup {
  return database.read<MembershipSetup>(membershipSetupPath(venue)) ?? {};
}

/** The types that the venue sells, with their descriptions. */
export function getMembershipTypes(database: RecordTree, venue: VenueKeys): MembershipSetupEntry[] {
  return withDescriptions(setupOf(database, venue));
}

/** Also finds types that are no longer sold, because some members still have them. */
export function getMembershipType(
  database: RecordTree,
  venue: VenueKeys,
  key: string,
): MembershipSetupEntry | undefined {
  const setup = setupOf(database, venue);
  const type = setup.Setup?.[key];
  // Only this copy is marked as active, so that `typesOnSale` keeps a type that the venue has
  // stopped selling. The result is undefined if the setup doesn't have the key.
  return type && withDescriptions({ ...setup, Setup: { [key]: { ...type, IsActive: true } } })[0];
}

function withDescriptions(setup: MembershipSetup): MembershipSetupEntry[] {
  return typesOnSale(setup).map((entry) => {
    const type = setup.Setup![entry.SetupKey] as StoredType;
    const { MinNoOfMember, MaxNoOfMember, Description, ActivityCode } = type;
    return { ...entry, MinNoOfMember, MaxNoOfMember, Description, ActivityCode };
  });
}

export function discountsOn(payment: TimePayment | undefined): MembershipDiscount[] {
  const { Value, absDiscount, percentDiscount } = payment ?? {};
  // 10 percent of a price of 420 gives 42. No percentage counts as 0.
  const percentAmount = asMoney(Value)
    ?.times(percentage(percentDiscount) ?? 0)
    .div(100);
  const discounts = [
    { name: 'Club discount', value: Number(moneyText(absDiscount) ?? 0) },
    {
      name: `${percentage(percentDiscount)?.toString()}% off`,
      value: Number(moneyText(percentAmount ?? 0)),
    },
  ];
  // Also removes the entry named `undefined% off`, which exists above whenever there's no
  // percentage, because its value is then 0.
  return discounts.filter(({ value }) => value > 0);
}
