import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';

/** The venue whose memberships are meant. */
export type VenueKeys = Pick<PersonKeys, 'parentClubKey' | 'clubKey'>;

/** In the order in which they are offered. The records spell them so. */
export const membershipPaymentOptions = ['Monthly', 'Quaterly', 'Yearly'] as const;

export type PaymentOption = (typeof membershipPaymentOptions)[number];

/** The months of a monthly membership by epoch milliseconds that fall in them. */
export type SubscribedMonths = Readonly<Record<string, MembershipMonth>>;

export interface MembershipMonth {
  readonly IsPaid?: boolean;
  /** "N/A" as long as nothing was paid. */
  readonly TransactionDate?: string | number;
}

/** One membership of one member. The platform's services keep its payments up to date. */
export interface MembershipAssigned {
  DisplayName: string;
  MembershipName: string;
  IsActive: boolean;
  /** Some services write the text "false". */
  IsPaid: boolean | 'false';
  PaymentOptions: PaymentOption;
  /** The price of one payment period. */
  Amount: Amount;
  /** Added once, to the first payment. */
  AdminFees?: Amount;
  SetupKey: string;
  SetupName?: string;
  /** When it ends, in epoch milliseconds. */
  Validity: number;
  IsRenewed: 'NotRenewed' | 'RenewedPending' | 'RenewedPaid';
  /** On a monthly one that was cancelled, whatever it holds. */
  IsCancelled?: unknown;
  /** On a monthly one. */
  Subscriptions?: { SubscriptionDetails?: SubscribedMonths };
  /** The same on all that were chosen together. */
  primaryMembershipKey: number;
  CreationDate: number;
  Updationdate: number;
  IsChild: boolean;
  /** Empty for an adult. */
  ParentKey: string;
  EmailID?: string;
  DOB?: string;
  Gender?: string;
  PhoneNumber?: string;
}

/** A membership with the keys that its record lies under. */
export interface HeldMembership extends MembershipAssigned {
  MemberKey: string;
  Key: string;
}

/** The venue that a member or a purchase belongs to. */
export function venueOf({
  ParentClubKey = '',
  ClubKey = '',
}: {
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
}): VenueKeys {
  return { parentClubKey: ParentClubKey, clubKey: ClubKey };
}

export function assignedMembershipsPath(
  { parentClubKey, clubKey }: VenueKeys,
  memberKey: string,
): string {
  return `Membership/MembershipAssigned/${parentClubKey}/${clubKey}/${memberKey}`;
}

export function isPaid({ IsPaid }: { readonly IsPaid?: unknown }): boolean {
  return ![undefined, null, false, 'false'].includes(IsPaid as null);
}
