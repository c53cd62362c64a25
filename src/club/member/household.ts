import { asRecords } from '../../services/cloud/parse-record.ts';
import { recordsWithKeys } from '../../services/lists/keyed-records.ts';
import type { Child } from './child/child-record.ts';
import type { Person } from './person-record.ts';

/** A child as the family pages pass it on. */
export interface HouseholdChild extends Omit<Child, 'Password'> {
  /** Key of the child's own record. */
  Key: string;
  /** User id for the kids' app, if the child has a login. */
  userId?: string;
}

/** The signed-in member with their children, as the family pages pass them on. */
export interface Household extends Omit<Person, 'Password' | 'FamilyMember'> {
  $key: string;
  /** Everyone in the member's `FamilyMember` record. */
  FamilyMember: readonly HouseholdChild[];
  /** The same people, but empty if the signed-in member is a child. */
  ChildMember: readonly HouseholdChild[];
}

/** Leaves out all passwords, because pages pass the result on. */
export function householdOf(memberKey: string, person: Person): Household {
  const FamilyMember = recordsWithKeys(asRecords<Child>(person.FamilyMember)).map(withoutPassword);
  return {
    ...withoutPassword(person),
    $key: memberKey,
    FamilyMember,
    ChildMember: (person.IsChild ?? false) === false ? FamilyMember : [],
  };
}

function withoutPassword<T extends { Password?: string }>(record: T): Omit<T, 'Password'> {
  const { Password: _, ...rest } = record;
  return rest;
}
