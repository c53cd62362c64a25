/*
 * Turns a venue record into the texts and the map position that a list shows, leaving out empty
 * parts of the town and address.
 */
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { MapPosition } from '../../services/maps/directions.ts';
import { mapPosition } from './geocoder.ts';
import type { Venue } from './venue.ts';

/** What a list shows of a venue. */
interface VenueCard {
  readonly key: string;
  readonly name: string;
  /** "Reading, United Kingdom" */
  readonly town: string;
  /** "1 Riverside Walk, RV1 2AB" */
  readonly address: string;
  /**
   * Undefined unless the record has both coordinates; 0 counts as one.
   */
  readonly position?: MapPosition;
}

export function venueCard(venue: WithKey<Venue>): VenueCard {
  return {
    key: venue.$key,
    name: asText(venue.ClubName),
    town: joined(venue.City, venue.CountryName),
    address: joined(venue.FirstLineAddress, venue.PostCode),
    position: mapPosition(venue),
  };
}

function joined(...parts: readonly unknown[]): string {
  // Empty texts are dropped before joining, so they leave no stray comma.
  return parts.map(asText).filter(Boolean).join(', ');
}
