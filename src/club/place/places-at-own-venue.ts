import { asRecords } from '../../services/cloud/parse-record.ts';
import type { PersonWithPlaces } from './family-places.ts';

/** Where the person's own copy of a place is stored. */
export interface PlaceLocation {
  /** The person's own venue. Undefined if the copy is at the signed-in member's venue. */
  readonly MemberClubKey?: string;
}

/** The other kinds of places are always stored at the signed-in member's venue. */
const kinds = ['Session', 'SchoolSession'] as const;

/**
 * Adds the places that are stored at a child's own venue, when the parent belongs to another one.
 * If the same place is at both venues, the active one counts.
 */
export function withPlacesAtOwnVenue(
  record: PersonWithPlaces | null,
  clubKey: string,
  atOwnVenue: PersonWithPlaces | null,
): PersonWithPlaces | null {
  if (!atOwnVenue) return record;
  const { FirstName, LastName } = atOwnVenue;
  const places = kinds.map((kind) => {
    const here = asRecords<{ readonly IsActive?: boolean }>(record?.[kind]);
    const added = Object.entries(asRecords<object>(atOwnVenue[kind]))
      .filter(([key]) => here[key]?.IsActive !== true)
      .map(([key, place]) => [key, { ...place, MemberClubKey: clubKey } satisfies PlaceLocation]);
    return [kind, { ...here, ...Object.fromEntries(added) }];
  });
  return { ...(record ?? { FirstName, LastName }), ...Object.fromEntries(places) };
}
