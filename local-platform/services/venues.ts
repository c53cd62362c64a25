/*
 * Turns the venue records stored under a club into a list of those whose `IsEnable` is exactly
 * `true`.
 */
import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, type Fields } from './fields.ts';

/** The club's active venues, with their keys. */
export function venuesOf(
  database: RecordTree,
  parentClub: string,
): (Fields & { readonly ClubKey: string })[] {
  const venues = fieldsOf(parentClub && database.read(`Club/Type2/${parentClub}`));
  // `ClubKey` comes after the spread, so the key of the record wins over a field with the same
  // name.
  return Object.entries(venues)
    .map(([ClubKey, venue]) => ({ ...fieldsOf(venue), ClubKey }))
    .filter(({ IsEnable }: Fields) => IsEnable === true);
}
