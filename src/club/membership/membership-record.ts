import type { PersonKeys } from '../member/person-record.ts';

export type PaymentOption = 'Monthly' | 'Quaterly' | 'Yearly';

/** One membership of one member. The platform's services keep its payments up to date. */
export interface MembershipAssigned {
  DisplayName: string;
  MembershipName: string;
  IsActive: boolean;
  /** Some services write the text "false". */
  IsPaid: boolean | 'false';
  PaymentOptions: PaymentOption;
  /** The price of one payment period. */
  Amount: number | string;
  AdminFees?: number | string;
  SetupKey: string;
  SetupName?: string;
  /** When it ends, in epoch milliseconds. */
  Validity: number;
  IsRenewed: 'NotRenewed' | 'RenewedPending' | 'RenewedPaid';
  /** On a monthly one that was cancelled, whatever it holds. */
  IsCancelled?: unknown;
  /** The months of a monthly one, by epoch milliseconds. */
  Subscriptions?: { SubscriptionDetails?: Record<string, { IsPaid: boolean }> };
  /** The same on all that were chosen together. */
  primaryMembershipKey: number;
  CreationDate: number;
  Updationdate: number;
  IsChild: boolean;
  /** Empty for an adult. */
  ParentKey: string;
  EmailID: string;
  DOB: string;
  Gender: string;
  PhoneNumber: string;
}

/** A membership with the keys that its record lies under. */
export interface HeldMembership extends MembershipAssigned {
  MemberKey: string;
  Key: string;
}

export function assignedMembershipsPath(
  { parentClubKey, clubKey }: PersonKeys,
  memberKey: string,
): string {
  return `Membership/MembershipAssigned/${parentClubKey}/${clubKey}/${memberKey}`;
}

export function isPaid({ IsPaid }: Pick<MembershipAssigned, 'IsPaid'>): boolean {
  return IsPaid === true;
}
