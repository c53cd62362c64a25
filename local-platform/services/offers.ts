/*
 * Finds what a parent club currently offers, either as sessions grouped by venue or as a flat list
 * of school sessions or camps. Both ways turn keyed records into lists with `withKeys` and filter
 * them with `isOpen`, so the same rule decides what counts as current.
 */
import { today } from '../../src/services/calendar/calendar-day.ts';
import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, textOf, type Fields } from './fields.ts';
import { venuesOf } from './venues.ts';

/** The record of a session, school session or camp, with its key. */
export type Offer = Fields & { readonly Key: string };

interface OpenVenue {
  readonly key: string;
  readonly name: string;
  /** The public sessions that haven't finished. */
  readonly sessions: readonly Offer[];
}

export function openVenues(database: RecordTree, parentClub: string): readonly OpenVenue[] {
  // Sessions are stored per coach under `Group`, so the coaches' groups are flattened into one
  // list for the venue. An empty status counts as public, like '1' and 'public'.
  return venuesOf(database, parentClub).map(({ ClubKey, ClubName }) => ({
    key: ClubKey,
    name: textOf(ClubName),
    sessions: Object.values(fieldsOf(database.read(`Session/${parentClub}/${ClubKey}`)))
      .flatMap((coach) => withKeys(fieldsOf(coach)['Group']))
      .filter(isOpen)
      .filter(({ GroupStatus }) => ['', '1', 'public'].includes(textOf(GroupStatus))),
  }));
}

export function currentOffers(
  database: RecordTree,
  kind: 'SchoolSession' | 'HolidayCamp',
  parentClub: string,
): readonly Offer[] {
  return withKeys(database.read(`${kind}/${parentClub}`)).filter(isOpen);
}

function withKeys(records: unknown): Offer[] {
  // `Key` is set last, so the record's real key wins over a stored field of that name.
  return Object.entries(fieldsOf(records)).map(([Key, record]) => ({ ...fieldsOf(record), Key }));
}

function isOpen({ IsActive, IsEnable, EndDate }: Fields): boolean {
  // `IsActive` has to be exactly true, but a missing `IsEnable` is accepted. Dates are compared as
  // text, and an offer that ends today is still open.
  return IsActive === true && IsEnable !== false && textOf(EndDate) >= today();
}
