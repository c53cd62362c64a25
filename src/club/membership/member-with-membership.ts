import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import type { Household } from '../member/household.ts';
import type { Person } from '../member/person-record.ts';
import type { MembershipAssigned, MembershipMonth } from './membership-record.ts';
import type { MembershipSetupEntry } from './membership-setup.ts';

/** A family member with their current membership. The membership pages pass this on. */
export interface MemberWithMembership extends Omit<Person, 'Password' | 'FamilyMember'> {
  /** The venue of the membership. For someone who has none, their own venue. */
  ClubKey?: string;
  /** Key of the person's own record. */
  MemberKey: string;
  key: string;
  /** Without a middle name, there are two spaces: "Sam  Hartley". */
  DisplayName: string;
  IsSelect: boolean;
  membership?: CurrentMembership;
  /** Everyone who shares the membership. */
  primaryMembershipGroup?: readonly GroupMember[];
  /** True if a card pays for the membership every month. */
  isSubsCreated?: boolean;
  showPending?: boolean;
  /** The membership's type. Undefined until a page has loaded it. */
  Setup?: MembershipSetupEntry;
}

export type MembershipHolder = MemberWithMembership & {
  readonly membership: CurrentMembership;
};

/** A membership as the pages show it, with its dates as text. */
export interface CurrentMembership extends Partial<
  Omit<MembershipAssigned, 'Validity' | 'Subscriptions'>
> {
  readonly MembershipAssignedKey: string;
  /** "31 Mar 2027" */
  readonly Validity?: string;
  readonly subsDetail?: { readonly subsOn?: boolean };
  readonly Subscriptions?: { readonly SubscriptionDetails?: NamedMonths };
}

/** The months of a monthly membership, by their keys. `Date` is "Mar-2027". */
export type NamedMonths = Readonly<
  Record<string, MembershipMonth & { readonly Key: string; readonly Date?: string }>
>;

export interface GroupMember {
  /** The venue of this member's record. */
  readonly ClubKey: string;
  readonly memberKey: string;
  /** Key of this member's own record of the membership. */
  readonly membershipAssignKey: string;
  /** Undefined for someone outside this family. */
  readonly memberDetails?: MemberWithMembership;
}

/** A member who is getting or paying for a monthly membership. */
export interface SelectedMember {
  readonly memberkey: string;
  /** Empty until the membership has been assigned. */
  readonly membershipAssignedKey: string;
}

/**
 * The signed-in member, then the children. Emails about a child go to the parent. Returns copies,
 * because earlier pages still show the original records.
 */
export function membersOf(self: Household | undefined): MemberWithMembership[] {
  if (!self?.$key) return [];
  const { $key, EmailID, ParentClubKey, ClubKey } = self;
  const children = Object.entries(asRecords<Person & { Key?: string }>(self.FamilyMember));
  return [
    memberEntry($key, self),
    ...children.map(([key, child]) =>
      memberEntry(child.Key ?? key, { ParentClubKey, ClubKey, ...child, EmailID }),
    ),
  ];
}

function memberEntry(
  MemberKey: string,
  person: Omit<Person, 'FamilyMember'> & { FamilyMember?: unknown; ChildMember?: unknown },
): MemberWithMembership {
  const { Password: _, FamilyMember: _family, ChildMember: _children, ...fields } = person;
  const DisplayName = [person.FirstName, person.MiddleName, person.LastName].map(asText).join(' ');
  return { ...fields, MemberKey, key: MemberKey, DisplayName, IsSelect: false };
}
