import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, textOf } from './fields.ts';

export function clubName(database: RecordTree, parentClub: string): string {
  return textOf(database.read(`ParentClub/Type2/${parentClub}/ParentClubName`)) || 'Your club';
}

/** The person's name; the key itself when the club doesn't know the person. */
export function memberName(database: RecordTree, parentClub: string, member: string): string {
  const venues = Object.keys(fieldsOf(database.read(`Member/${parentClub}`)));
  const roots = [
    ...venues.map((venue) => `Member/${parentClub}/${venue}`),
    `SchoolMember/${parentClub}`,
    `HolidayCampMember/${parentClub}`,
  ];
  for (const root of roots) {
    const { FirstName, LastName } = fieldsOf(database.read(`${root}/${member}`));
    if (FirstName || LastName) return `${textOf(FirstName)} ${textOf(LastName)}`.trim();
  }
  return member;
}
