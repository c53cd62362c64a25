import { inject, Injectable } from '@angular/core';
import type { Listed } from '../../services/cloud/database-door.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { NestLocation, type PlaceDetails } from '../../services/web/nest/nest-location.ts';
import { type Venue, venuesPath } from './venue.ts';

type Position = Pick<Venue, 'MapLatitude' | 'MapLongitude'>;

/** Finds out where on the map the club's venues lie. */
@Injectable({ providedIn: 'root' })
export class VenuePositions {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestLocation);

  /**
   * Gives the positions by venue key that the records lack, and writes them there, so that nobody
   * asks again. An address that can't be found stays without one.
   */
  async missing(
    parentClubKey: string,
    venues: readonly Listed<Venue>[],
  ): Promise<ReadonlyMap<string, Position>> {
    const unlocated = venues.filter((venue) => !hasPosition(venue));
    if (!unlocated.length) return new Map();
    const { data } = await this.nest.placeDetails(unlocated.map(addressOf));
    const found = (data ?? []).map(positionOf).filter(([, position]) => hasPosition(position));
    for (const [clubKey, position] of found) {
      this.firebase
        .update(clubKey, venuesPath(parentClubKey), position)
        .catch((refusal: unknown) => console.error('A position was not kept', refusal));
    }
    return new Map(found);
  }
}

/** Whose record has no position comes last. */
export function locatedFirst<Place extends Position>(venues: readonly Place[]): Place[] {
  return [...venues.filter(hasPosition), ...venues.filter((venue) => !hasPosition(venue))];
}

export function hasPosition<Place extends Position>(
  place: Place,
): place is Place & Required<Position> {
  return [place.MapLatitude, place.MapLongitude].every((angle) => `${angle ?? ''}` !== '');
}

function addressOf(venue: Listed<Venue>) {
  return {
    clubKey: venue.$key,
    clubName: venue.ClubName,
    firstLineAddress: venue.FirstLineAddress,
    postCode: venue.PostCode,
    state: venue.State,
    city: venue.City,
    country: venue.CountryName,
  };
}

function positionOf({ clubKey, MapDetails }: PlaceDetails): [clubKey: string, Position] {
  const { lat, lng } = MapDetails?.location ?? {};
  return [clubKey, { MapLatitude: lat, MapLongitude: lng }];
}
