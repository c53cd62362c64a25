import { asRecords } from '../../services/cloud/parse-record.ts';
import type { PersonWithPlaces } from './family-places.ts';

/** Where the person's own copy of a place is stored. */
export interface PlaceLocation {
  /** The person's own venue. Undefined if the copy is at the signed-in member's venue. */
  readonly MemberClubKey?: string;
}

type Place = { readonly IsActive?: boolean } | null | undefined;

/** The parts of a person's record that contain their places. */
const kinds = ['Session', 'SchoolSession', 'HolidayCamp', 'Tournament'] as const;
export type PlaceKind = (typeof kinds)[number];

/**
 * Adds the places that are stored at a child's own venue, when the parent belongs to another one.
 * Everything else comes from the child's own record, because the one beside the parent may hold
 * only places.
 */
export function withPlacesAtOwnVenue(
  besideParent: PersonWithPlaces | null,
  clubKey: string,
  atOwnVenue: PersonWithPlaces | null,
): PersonWithPlaces | null {
  if (!atOwnVenue) return besideParent;
  const places = kinds.map((kind) => {
    const here = asRecords<object>(besideParent?.[kind]);
    const added = Object.entries(asRecords<object>(atOwnVenue[kind]))
      .filter(([key, place]) => isAtOwnVenue(here[key], place))
      .map(([key, place]) => [key, { ...place, MemberClubKey: clubKey } satisfies PlaceLocation]);
    return [kind, { ...here, ...Object.fromEntries(added) }];
  });
  return { ...atOwnVenue, ...Object.fromEntries(places) };
}

/** If the same place is at both venues, the active one counts. */
export function isAtOwnVenue(besideParent: Place, atOwnVenue: Place): boolean {
  return Boolean(atOwnVenue) && besideParent?.IsActive !== true;
}
