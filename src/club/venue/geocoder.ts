import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { MapPosition } from '../../services/maps/directions.ts';
import type { PlaceAddress, PlaceDetails } from '../../services/web/nest/nest-location.ts';

/** Where a place lies, as records hold it. Without both angles it has no position. */
export interface MapCoordinates {
  readonly MapLatitude?: number | string;
  readonly MapLongitude?: number | string;
}

/** Asks a service of the platform where places lie, and gives what counts of its answer. */
export type GeocodeSearch = (places: readonly PlaceAddress[]) => Promise<unknown>;

/** Finds out where places lie whose records don't say it. */
@Injectable({ providedIn: 'root' })
export class Geocoder {
  private readonly firebase = inject(FirebaseService);

  /**
   * Gives the positions by key, without the places that can't be found. They are kept in the
   * places' records, which lie at this path, so that nobody asks again.
   */
  async lookUp(
    path: string,
    places: readonly PlaceAddress[],
    search: GeocodeSearch,
  ): Promise<ReadonlyMap<string, MapCoordinates>> {
    const found = positionsIn(await search(places), places);
    this.keep(path, found).catch((error: unknown) =>
      console.error('A position was not kept', error),
    );
    return found;
  }

  /** The club may have entered a position itself by now, and knows better. */
  private async keep(path: string, found: ReadonlyMap<string, MapCoordinates>): Promise<void> {
    await this.firebase.synced();
    const merges = await Promise.all(
      [...found].map(async ([key, fields]) => {
        const place = { path: `${path}/${key}`, fields };
        const present = await this.firebase.getPropValue<MapCoordinates>(place.path);
        return hasCoordinates(present ?? {}) ? [] : [place];
      }),
    );
    // Together: whoever follows the records hears of it once.
    if (merges.flat().length) await this.firebase.updateTogether(merges.flat());
  }
}

export function hasCoordinates<Place extends MapCoordinates>(
  place: Place,
): place is Place & Required<MapCoordinates> {
  return [place.MapLatitude, place.MapLongitude].every((angle) => `${angle ?? ''}` !== '');
}

/** For a map, and for the way there. */
export function mapPosition(place: MapCoordinates): MapPosition | undefined {
  return hasCoordinates(place)
    ? { latitude: place.MapLatitude, longitude: place.MapLongitude }
    : undefined;
}

function positionsIn(answer: unknown, asked: readonly PlaceAddress[]): Map<string, MapCoordinates> {
  const details: readonly (PlaceDetails | null)[] = Array.isArray(answer) ? answer : [];
  const positions = details.map((place): [string, MapCoordinates] => {
    const { lat, lng } = place?.MapDetails?.location ?? {};
    return [place?.clubKey ?? '', { MapLatitude: lat, MapLongitude: lng }];
  });
  const keys = asked.map(({ clubKey }) => clubKey);
  return new Map(positions.filter(([key, place]) => keys.includes(key) && hasCoordinates(place)));
}
