import { asRecords } from '../../services/cloud/parse-record.ts';
import { recordsWithKeys } from '../../services/lists/keyed-records.ts';
import type { Child } from './child/child-record.ts';
import type { Person } from './person-record.ts';

/** A child as the pages about the family hand it on. */
export interface HouseholdChild extends Omit<Child, 'Password'> {
  /** Key of the child's own record. */
  Key: string;
  /** The child's name in the kids' app, if it has a login there. */
  userId?: string;
}

/** The signed-in person with the children, as the pages about the family hand them on. */
export interface Household extends Omit<Person, 'Password' | 'FamilyMember'> {
  $key: string;
  /** Everybody under the person's record, also where that is a child's. */
  FamilyMember: readonly HouseholdChild[];
  ChildMember: readonly HouseholdChild[];
}

/** Nobody's password leaves the records. */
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
