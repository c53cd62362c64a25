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
import { decimal, differenceText, moneyText, totalText } from '../../../src/club/money/money.ts';
import type { MembershipDiscount } from '../../../src/services/web/nest/nest-membership.ts';
import type { RecordTree } from '../../database/record-tree.ts';

/** A type of membership with the fields that only this platform reads from its record. */
export interface StoredType extends MembershipType {
  readonly MinNoOfMember: number;
  readonly MaxNoOfMember: number;
  readonly Description: Readonly<Record<string, DescriptionSection>>;
  readonly ActivityCode: string;
}

export function setupOf(database: RecordTree, venue: VenueKeys): MembershipSetup {
  return (database.read(membershipSetupPath(venue)) ?? {}) as object as MembershipSetup;
}

/** What the venue sells, with all that members read about it. */
export function getMembershipTypes(database: RecordTree, venue: VenueKeys): MembershipSetupEntry[] {
  return described(setupOf(database, venue));
}

/** A type that somebody holds, also when it isn't sold any more. */
export function getMembershipType(
  database: RecordTree,
  venue: VenueKeys,
  key: string,
): MembershipSetupEntry | undefined {
  const setup = setupOf(database, venue);
  const type = setup.Setup?.[key];
  return type && described({ ...setup, Setup: { [key]: { ...type, IsActive: true } } })[0];
}

function described(setup: MembershipSetup): MembershipSetupEntry[] {
  return typesOnSale(setup).map((entry) => {
    const type = setup.Setup![entry.SetupKey] as StoredType;
    const { MinNoOfMember, MaxNoOfMember, Description, ActivityCode } = type;
    return { ...entry, MinNoOfMember, MaxNoOfMember, Description, ActivityCode };
  });
}

/** What the venue takes off a price. */
export function discountsOn(payment: TimePayment | undefined): MembershipDiscount[] {
  const { Value, absDiscount, percentDiscount } = payment ?? {};
  const share = decimal(Value)
    ?.times(decimal(percentDiscount) ?? 0)
    .div(100);
  const discounts = [
    { name: 'Club discount', value: Number(absDiscount ?? 0) },
    { name: `${percentDiscount}% off`, value: Number(moneyText(share ?? 0)) },
  ];
  return discounts.filter(({ value }) => value > 0);
}

/** What a membership costs when it is paid in this way now. */
export function priceAfterDiscounts(payment: TimePayment | undefined): string {
  return differenceText(payment?.Value, totalText(discountsOn(payment).map(({ value }) => value)));
}
