import type { PersonKeys } from '../member/person-record.ts';
import type { PaymentOption } from './membership-record.ts';

/** What memberships a venue sells, and for how long. Its administrators write it. */
export interface MembershipSetup {
  /** Whether members are asked to keep a card for recurring payments. */
  AddCard?: boolean;
  Setup?: Record<string, MembershipType>;
  MembershipYear?: Record<string, MembershipYear>;
  /** How long before the end a renewal is offered; the first entry counts. */
  MembershipRenewal?: Record<string, { NoOfDays: number; Popup: boolean }>;
}

export interface MembershipType {
  Name: string;
  IsActive: boolean;
  PaymentOptions?: Partial<Record<PaymentOption, MembershipPrice>>;
}

export interface MembershipPrice {
  IsActive: boolean;
  /** 0 where the type isn't sold this way. */
  Price: number | string;
  DiscountAbsolute: number | string;
  DiscountPercentage: number | string;
}

export interface MembershipYear {
  Option: 'FinancialYear' | 'TwelvemonthrollingMonthBefore' | 'TwelvemonthrollingAtThatMonth';
  IsActive: boolean;
  EndMonth?: string;
  ExpireDate?: string;
  AdminFees?: number | string;
  Disclaimer?: string;
}

export function membershipSetupPath({ parentClubKey, clubKey }: PersonKeys): string {
  return `Membership/MembershipSetup/${parentClubKey}/${clubKey}`;
}

/** When the venue's memberships end, in the words that the membership pages and services use. */
export function membershipEnd({ MembershipYear = {} }: MembershipSetup): {
  OptionName?: string;
  CreatedDate?: string;
} {
  const year = Object.values(MembershipYear).findLast(({ IsActive }) => IsActive === true);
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
  return price?.IsActive === true && Number(price.Price) !== 0 ? price : undefined;
}
