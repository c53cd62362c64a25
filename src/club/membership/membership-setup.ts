import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { type Amount, asMoney } from '../money/money.ts';
import {
  membershipPaymentOptions,
  type PaymentOption,
  type VenueKeys,
} from './membership-record.ts';

/** The memberships that a venue sells, as its administrators set them up. */
export interface MembershipSetup {
  /** Whether members are asked to save a card for recurring payments. */
  AddCard?: boolean;
  Setup?: Record<string, MembershipType>;
  /** The labels that make up a type's full name. */
  Options?: Record<string, Record<string, { readonly Label?: string }>>;
  MembershipYear?: Record<string, MembershipYear>;
  /** How many days before the end a renewal is offered. Only the first entry counts. */
  MembershipRenewal?: Record<string, { NoOfDays: number; Popup: boolean }>;
}

/** The setups of several venues, by the venue's key. */
export type MembershipSetups = Readonly<Record<string, MembershipSetup>>;

export interface MembershipType {
  Name: string;
  IsActive: boolean;
  PaymentOptions?: Partial<Record<PaymentOption, MembershipPrice>>;
  /** Keys of labels in `Options`. */
  Tier1?: string;
  Tier2?: string;
  Tier3?: string;
  Tier4?: string;
}

interface MembershipPrice {
  IsActive: boolean;
  /** 0 if the type isn't sold with this payment option. */
  Price: Amount;
  DiscountAbsolute?: Amount;
  DiscountPercentage?: Amount;
}

export interface MembershipYear {
  Option: 'FinancialYear' | 'TwelvemonthrollingMonthBefore' | 'TwelvemonthrollingAtThatMonth';
  IsActive: boolean;
  EndMonth?: string;
  ExpireDate?: string;
  AdminFees?: Amount;
  Disclaimer?: string;
}

/** A membership type on sale, as the pages and the platform's services use it. */
export interface MembershipSetupEntry extends MembershipEnd {
  readonly SetupKey: string;
  readonly Name: string;
  /** "Family-All sports" */
  readonly SetupName?: string;
  readonly TimePayments: readonly TimePayment[];
  /** Only the first entry's fees and disclaimer count. */
  readonly MembershipYear?: readonly MembershipYear[];
  /** The fewest and the most members who can share the membership. */
  readonly MinNoOfMember?: number | string;
  readonly MaxNoOfMember?: number | string;
  readonly Description?: Readonly<Record<string, DescriptionSection>>;
  /** The activity whose payment methods apply. "_blank" if the type has no activity. */
  readonly ActivityCode?: string;
}

/** A payment option of a type, with its price and discounts. */
export interface TimePayment {
  readonly Label: PaymentOption;
  readonly Value: Amount;
  readonly IsSelect: boolean;
  readonly absDiscount?: Amount;
  readonly percentDiscount?: Amount;
}

export interface DescriptionSection {
  readonly header?: string;
  readonly desc?: string;
}

/** When memberships end, in the terms that the pages and the platform's services use. */
export interface MembershipEnd {
  readonly OptionName?: string;
  /** For a financial year, its last month: "Mar". Otherwise a text for members: "12 months". */
  readonly CreatedDate?: string;
}

export function membershipSetupPath({ parentClubKey, clubKey }: VenueKeys): string {
  return `Membership/MembershipSetup/${parentClubKey}/${clubKey}`;
}

/** Sorted by key, as the database returns them. */
export function typesOnSale(setup: MembershipSetup): MembershipSetupEntry[] {
  const types = Object.entries(asRecords<MembershipType>(setup.Setup));
  return types
    .filter(([, type]) => type.IsActive === true)
    .map(([SetupKey, type]) => ({
      SetupKey,
      Name: asText(type.Name),
      SetupName: fullTypeName(type, setup),
      TimePayments: timePayments(type),
      MembershipYear: Object.values(asRecords<MembershipYear>(setup.MembershipYear)),
      ...membershipEnd(setup),
    }));
}

function timePayments(type: MembershipType): TimePayment[] {
  return membershipPaymentOptions.flatMap((Label) => {
    const price = membershipPrice(type, Label);
    if (!price) return [];
    const { Price: Value, DiscountAbsolute, DiscountPercentage } = price;
    const discounts = { absDiscount: DiscountAbsolute, percentDiscount: DiscountPercentage };
    return { Label, Value, IsSelect: false, ...discounts };
  });
}

function fullTypeName({ Tier1, Tier2, Tier3, Tier4 }: MembershipType, setup: MembershipSetup) {
  const options = Object.assign({}, ...Object.values(asRecords(setup.Options))) as Partial<
    Record<string, { readonly Label?: string }>
  >;
  const labels = [Tier1, Tier2, Tier3, Tier4].map((tier) => asText(options[tier ?? '']?.Label));
  return labels.filter(Boolean).join('-');
}

export function membershipEnd({ MembershipYear }: MembershipSetup): MembershipEnd {
  const years = Object.values(asRecords<MembershipYear>(MembershipYear));
  const year = years.findLast(({ IsActive }) => IsActive === true);
  switch (year?.Option) {
    case 'FinancialYear':
      return { OptionName: 'Financial Year', CreatedDate: year.EndMonth };
    case 'TwelvemonthrollingMonthBefore':
      return { OptionName: 'finish a month before', CreatedDate: year.ExpireDate };
    case 'TwelvemonthrollingAtThatMonth':
      return { OptionName: 'finish at that month', CreatedDate: year.ExpireDate };
    default:
      return {};
  }
}

/** Undefined if the type isn't sold with this payment option. */
export function membershipPrice(
  type: MembershipType,
  option: PaymentOption,
): MembershipPrice | undefined {
  const price = type.PaymentOptions?.[option];
  return price?.IsActive === true && asMoney(price.Price)?.eq(0) === false ? price : undefined;
}
