import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import type { Household } from '../member/household.ts';
import type { Person } from '../member/person-record.ts';
import type { MembershipAssigned, MembershipMonth } from './membership-record.ts';
import type { MembershipSetupEntry } from './membership-setup.ts';

/** One of the family as the membership pages hand them on, with the membership that they hold now. */
export interface MemberWithMembership extends Omit<Person, 'Password' | 'FamilyMember'> {
  /** Key of the person's own record. */
  MemberKey: string;
  key: string;
  /** First, middle and last name with a blank between them, also where there is no middle name. */
  DisplayName: string;
  IsSelect: boolean;
  membership?: CurrentMembership;
  /** All who were given the membership together. */
  primaryMembershipGroup?: readonly GroupMember[];
  /** A card pays the membership month by month. */
  isSubsCreated?: boolean;
  showPending?: boolean;
  /** The type of the membership, once a page has asked for it. */
  Setup?: MembershipSetupEntry;
}

/** Whoever holds a membership. */
export type MembershipHolder = MemberWithMembership & {
  readonly membership: CurrentMembership;
};

/** A membership as pages show it and hand it on. */
export interface CurrentMembership extends Partial<
  Omit<MembershipAssigned, 'Validity' | 'Subscriptions'>
> {
  /** Key of the record. */
  readonly MembershipAssignedKey: string;
  /** "31 Mar 2027" */
  readonly Validity?: string;
  readonly subsDetail?: { readonly subsOn?: boolean };
  readonly Subscriptions?: { readonly SubscriptionDetails?: NamedMonths };
}

/** The months of a monthly membership, each with its key and its name: "Mar-2027". */
export type NamedMonths = Readonly<
  Record<string, MembershipMonth & { readonly Key: string; readonly Date?: string }>
>;

export interface GroupMember {
  readonly memberKey: string;
  /** Key of this member's own record of the membership. */
  readonly membershipAssignKey: string;
  /** None for somebody who isn't of this family. */
  readonly memberDetails?: MemberWithMembership;
}

/** Somebody whom a monthly membership is chosen or paid for. */
export interface SelectedMember {
  readonly memberkey: string;
  /** Empty as long as it is only chosen. */
  readonly membershipAssignedKey: string;
}

/**
 * The signed-in person, then the children, as new records: the pages below still show the old ones.
 * Mails about a child go to the parent.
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
