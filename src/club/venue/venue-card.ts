import type { Listed } from '../../services/cloud/database-door.ts';
import { text } from '../../services/cloud/read-record.ts';
import type { MapPosition } from '../../services/maps/directions.ts';
import { mapPosition } from './place-positions.ts';
import type { Venue } from './venue.ts';

/** What a list shows of a venue. */
interface VenueCard {
  readonly key: string;
  readonly name: string;
  /** "Reading, United Kingdom" */
  readonly town: string;
  /** "1 Riverside Walk, RV1 2AB" */
  readonly address: string;
  readonly position?: MapPosition;
}

export function venueCard(venue: Listed<Venue>): VenueCard {
  return {
    key: venue.$key,
    name: text(venue.ClubName),
    town: listed(venue.City, venue.CountryName),
    address: listed(venue.FirstLineAddress, venue.PostCode),
    position: mapPosition(venue),
  };
}

function listed(...parts: readonly unknown[]): string {
  return parts.map(text).filter(Boolean).join(', ');
}
