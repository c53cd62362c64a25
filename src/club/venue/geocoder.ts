import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { MapPosition } from '../../services/maps/directions.ts';
import type { GeocodeAddress, GeocodeResult } from '../../services/web/nest/nest-location.ts';

/** A place's position, as records store it. It only counts if both values are filled. */
export interface MapCoordinates {
  readonly MapLatitude?: number | string;
  readonly MapLongitude?: number | string;
}

/**
 * Asks one of the platform's services for positions. Returns the list in its response, unchecked.
 */
export type GeocodeSearch = (places: readonly GeocodeAddress[]) => Promise<unknown>;

/** Looks up the positions of places whose records have none. */
@Injectable({ providedIn: 'root' })
export class Geocoder {
  private readonly firebase = inject(FirebaseService);

  /**
   * Returns positions by key, without the places that weren't found. Also saves them in the records
   * below `path`, so that nobody has to look them up again.
   */
  async lookUp(
    path: string,
    places: readonly GeocodeAddress[],
    search: GeocodeSearch,
  ): Promise<ReadonlyMap<string, MapCoordinates>> {
    const found = positionsIn(await search(places), places);
    this.save(path, found).catch((error: unknown) =>
      console.error("Couldn't save the positions", error),
    );
    return found;
  }

  /**
   * Skips places whose position the club has entered during the search. That one is more reliable.
   */
  private async save(path: string, found: ReadonlyMap<string, MapCoordinates>): Promise<void> {
    await this.firebase.synced();
    const merges = await Promise.all(
      [...found].map(async ([key, fields]) => {
        const place = { path: `${path}/${key}`, fields };
        const current = await this.firebase.getPropValue<MapCoordinates>(place.path);
        return hasCoordinates(current ?? {}) ? [] : [place];
      }),
    );
    // One write, so that live reads only emit once.
    if (merges.flat().length) await this.firebase.updateTogether(merges.flat());
  }
}

export function hasCoordinates<Place extends MapCoordinates>(
  place: Place,
): place is Place & Required<MapCoordinates> {
  return [place.MapLatitude, place.MapLongitude].every((value) => `${value ?? ''}` !== '');
}

export function mapPosition(place: MapCoordinates): MapPosition | undefined {
  return hasCoordinates(place)
    ? { latitude: place.MapLatitude, longitude: place.MapLongitude }
    : undefined;
}

function positionsIn(
  response: unknown,
  places: readonly GeocodeAddress[],
): Map<string, MapCoordinates> {
  const details: readonly (GeocodeResult | null)[] = Array.isArray(response) ? response : [];
  const positions = details.map((place): [string, MapCoordinates] => {
    const { lat, lng } = place?.MapDetails?.location ?? {};
    return [place?.clubKey ?? '', { MapLatitude: lat, MapLongitude: lng }];
  });
  const keys = places.map(({ clubKey }) => clubKey);
  return new Map(positions.filter(([key, place]) => keys.includes(key) && hasCoordinates(place)));
}
