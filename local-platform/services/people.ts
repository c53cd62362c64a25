import type { PersonWithPlaces } from '../../src/club/place/family-places.ts';
import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, textOf } from './fields.ts';

export function clubName(database: RecordTree, parentClub: string): string {
  return textOf(database.read(`ParentClub/Type2/${parentClub}/ParentClubName`)) || 'Your club';
}

/** Returns the key if there's no such member. */
export function memberName(database: RecordTree, parentClub: string, member: string): string {
  const { FirstName, LastName } = getPerson(database, parentClub, member);
  return `${textOf(FirstName)} ${textOf(LastName)}`.trim() || member;
}

/** The name and email address for an invoice and its receipt. */
export function contactOf(database: RecordTree, parentClub: string, member: string) {
  const { EmailID } = getPerson(database, parentClub, member);
  return { name: memberName(database, parentClub, member), email: textOf(EmailID) };
}

/** Parents pay for their children. Everyone else pays for themselves. */
export function payerFor(database: RecordTree, parentClub: string, member: string): string {
  return textOf(getPerson(database, parentClub, member).ParentKey) || member;
}

/** Empty for school and holiday-camp members, who have no venue. */
export function venueOf(database: RecordTree, parentClub: string, member: string): string {
  return textOf(getPerson(database, parentClub, member).ClubKey);
}

/** School and holiday-camp members aren't, although their records have `IsEnable` too. */
export function isClubMember(database: RecordTree, parentClub: string, member: string): boolean {
  const { IsEnable } = getPerson(database, parentClub, member);
  return IsEnable === true && venueOf(database, parentClub, member) !== '';
}

/** The records of the member and their children. */
export function familyRecordsOf(
  database: RecordTree,
  parentClub: string,
  member: string,
): Partial<PersonWithPlaces>[] {
  const person = getPerson(database, parentClub, member);
  const children = Object.keys(person.FamilyMember ?? {});
  return [person, ...children.map((child) => getPerson(database, parentClub, child))];
}

/** Returns no fields if there's no such member. */
export function getPerson(
  database: RecordTree,
  parentClub: string,
  member: string,
): Partial<PersonWithPlaces> {
  const path = findPersonPath(database, parentClub, member);
  return (path && database.read<PersonWithPlaces>(path)) || {};
}

/** Undefined if there's no such member. */
export function findPersonPath(
  database: RecordTree,
  parentClub: string,
  member: string,
): string | undefined {
  const venues = Object.keys(fieldsOf(database.read(`Member/${parentClub}`)));
  const roots = [
    ...venues.map((venue) => `Member/${parentClub}/${venue}`),
    `SchoolMember/${parentClub}`,
    `HolidayCampMember/${parentClub}`,
  ];
  return roots
    .map((root) => `${root}/${member}`)
    .find((path) => database.read(`${path}/FirstName`) || database.read(`${path}/LastName`));
}
