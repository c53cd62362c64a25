import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { type Amount, decimal } from '../money/money.ts';
import {
  membershipPaymentOptions,
  type PaymentOption,
  type VenueKeys,
} from './membership-record.ts';

/** What memberships a venue sells, and for how long. Its administrators write it. */
export interface MembershipSetup {
  /** Whether members are asked to keep a card for recurring payments. */
  AddCard?: boolean;
  Setup?: Record<string, MembershipType>;
  /** The words that make up the full name of a type. */
  Options?: Record<string, Record<string, { readonly Label?: string }>>;
  MembershipYear?: Record<string, MembershipYear>;
  /** How long before the end a renewal is offered; the first entry counts. */
  MembershipRenewal?: Record<string, { NoOfDays: number; Popup: boolean }>;
}

export interface MembershipType {
  Name: string;
  IsActive: boolean;
  PaymentOptions?: Partial<Record<PaymentOption, MembershipPrice>>;
  /** Keys of the words in `Options`. */
  Tier1?: string;
  Tier2?: string;
  Tier3?: string;
  Tier4?: string;
}

interface MembershipPrice {
  IsActive: boolean;
  /** 0 where the type isn't sold this way. */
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

/** A type that is on sale, as pages and services hand it on. */
export interface MembershipSetupEntry extends MembershipEnd {
  readonly SetupKey: string;
  readonly Name: string;
  /** "Family-All sports" */
  readonly SetupName?: string;
  readonly TimePayments: readonly TimePayment[];
  /** The first one's fees and disclaimer count. */
  readonly MembershipYear?: readonly MembershipYear[];
  /** How many members one choice must include, and how many it may. */
  readonly MinNoOfMember?: number | string;
  readonly MaxNoOfMember?: number | string;
  readonly Description?: Readonly<Record<string, DescriptionSection>>;
  /** Whose payment methods it takes; "_blank" for a type that belongs to no activity. */
  readonly ActivityCode?: string;
}

/** A way to pay for a type, with its price and what the venue takes off. */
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

/** When memberships end, in the words that the membership pages and services use. */
export interface MembershipEnd {
  readonly OptionName?: string;
  /** The last month of the club's year: "Mar". Otherwise for people to read. */
  readonly CreatedDate?: string;
}

export function membershipSetupPath({ parentClubKey, clubKey }: VenueKeys): string {
  return `Membership/MembershipSetup/${parentClubKey}/${clubKey}`;
}

/** The types on sale, in the order of their keys. */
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
  const words = Object.assign({}, ...Object.values(asRecords(setup.Options))) as Partial<
    Record<string, { readonly Label?: string }>
  >;
  const labels = [Tier1, Tier2, Tier3, Tier4].map((tier) => asText(words[tier ?? '']?.Label));
  return labels.filter(Boolean).join('-');
}

/** When the venue's memberships end. */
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

/** The price of a type for one way of paying; none where it isn't sold that way. */
export function membershipPrice(
  type: MembershipType,
  option: PaymentOption,
): MembershipPrice | undefined {
  const price = type.PaymentOptions?.[option];
  return price?.IsActive === true && decimal(price.Price)?.eq(0) === false ? price : undefined;
}
