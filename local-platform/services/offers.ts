import { today } from '../../src/services/calendar/calendar-day.ts';
import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, textOf, type Fields } from './fields.ts';
import { venuesOf } from './venues.ts';

/** Something that the club offers on certain dates, with its key. */
export type Offer = Fields & { readonly Key: string };

/** A venue of the club where members can take part in something now. */
interface OpenVenue {
  readonly key: string;
  readonly name: string;
  /** The sessions that members see, until their last day. */
  readonly sessions: readonly Offer[];
}

export function openVenues(database: RecordTree, parentClub: string): readonly OpenVenue[] {
  return venuesOf(database, parentClub).map(({ ClubKey, ClubName }) => ({
    key: ClubKey,
    name: textOf(ClubName),
    sessions: Object.values(fieldsOf(database.read(`Session/${parentClub}/${ClubKey}`)))
      .flatMap((coach) => listed(fieldsOf(coach)['Group']))
      .filter(isOpen)
      .filter(({ GroupStatus }) => ['', '1', 'public'].includes(textOf(GroupStatus))),
  }));
}

/** The school sessions or holiday camps of the club that are not over. */
export function currentOffers(
  database: RecordTree,
  kind: 'SchoolSession' | 'HolidayCamp',
  parentClub: string,
): readonly Offer[] {
  return listed(database.read(`${kind}/${parentClub}`)).filter(isOpen);
}

function listed(records: unknown): Offer[] {
  return Object.entries(fieldsOf(records)).map(([Key, record]) => ({ ...fieldsOf(record), Key }));
}

function isOpen({ IsActive, IsEnable, EndDate }: Fields): boolean {
  return IsActive === true && IsEnable !== false && textOf(EndDate) >= today();
}
