import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';

export type VenueKeys = Pick<PersonKeys, 'parentClubKey' | 'clubKey'>;

/** In display order, spelt as in the records. */
export const membershipPaymentOptions = ['Monthly', 'Quaterly', 'Yearly'] as const;

export type PaymentOption = (typeof membershipPaymentOptions)[number];

export function paymentOptionText<Option extends PaymentOption | undefined>(option: Option) {
  return option === 'Quaterly' ? 'Quarterly' : option;
}

/** The months of a monthly membership. Each key is a time in that month, in epoch milliseconds. */
export type SubscribedMonths = Readonly<Record<string, MembershipMonth>>;

export interface MembershipMonth {
  readonly IsPaid?: boolean;
  /** "N/A" until the month has been paid. */
  readonly TransactionDate?: string | number;
}

/** One member's membership. The platform's services record its payments here. */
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
  /** Only set on a cancelled monthly membership. Any value means cancelled, even `false`. */
  IsCancelled?: unknown;
  /** Only for monthly memberships. */
  Subscriptions?: { SubscriptionDetails?: SubscribedMonths };
  /** The same for everyone who shares the membership. */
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

/** A membership with the keys of its venue, its member and its record. */
export interface HeldMembership extends MembershipAssigned {
  ParentClubKey: string;
  /** The venue that sold it. It isn't always the member's own. */
  ClubKey: string;
  MemberKey: string;
  Key: string;
}

interface WithVenue {
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
}

export function venueOf({ ParentClubKey = '', ClubKey = '' }: WithVenue): VenueKeys {
  return { parentClubKey: ParentClubKey, clubKey: ClubKey };
}

/**
 * The venues where a family's memberships can be: the club can move a child to another venue than
 * the parent's. A shared membership is at the same venue for everyone. So look for each member's
 * memberships at all of these.
 */
export function familyVenues(family: readonly WithVenue[]): VenueKeys[] {
  const venues = family
    .map(venueOf)
    .filter(({ parentClubKey, clubKey }) => parentClubKey && clubKey);
  return [...new Map(venues.map((venue) => [venue.clubKey, venue])).values()];
}

export function assignedMembershipsPath(
  { parentClubKey, clubKey }: VenueKeys,
  memberKey: string,
): string {
  return `Membership/MembershipAssigned/${parentClubKey}/${clubKey}/${memberKey}`;
}

/** A membership is valid until the end of its last day. */
export function hasEnded(
  { Validity }: Partial<Pick<MembershipAssigned, 'Validity'>>,
  today: CalendarDay,
): boolean {
  return Validity !== undefined && daysBetween(today, Validity) < 0;
}

export function isPaid({ IsPaid }: { readonly IsPaid?: unknown }): boolean {
  return ![undefined, null, false, 'false'].includes(IsPaid as null);
}
