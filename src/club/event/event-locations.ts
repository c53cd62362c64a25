/*
 * Supplies the address and position that an event's own record lacks. `of` answers with an empty
 * object if the event has a position or lacks a key, and otherwise reads the club's record once.
 * If that has no position either, the address goes out first, and a second value follows when
 * `findPosition` has asked the geocoder. A failed lookup ends as an empty position, so the address
 * stays usable.
 */
import { inject, Injectable } from '@angular/core';
import { from, map, type Observable, of, startWith, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { NestLocation } from '../../services/web/nest/nest-location.ts';
import { Geocoder, hasCoordinates, type MapCoordinates } from '../venue/geocoder.ts';
import { type EventLocation, locationsPath } from './event-location.ts';
import type { ListedEvent } from './listed-event.ts';

type EventWithLocation = Pick<
  ListedEvent,
  'Location' | 'LocationKey' | 'MapLatitude' | 'MapLongitude' | 'ParentClubKey'
>;

/** Finds the addresses and map positions of events. */
@Injectable({ providedIn: 'root' })
export class EventLocations {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestLocation);
  private readonly geocoder = inject(Geocoder);

  /**
   * The details that the event's own record lacks. If the club doesn't have the position either,
   * it's looked up once and saved for everyone.
   */
  of(event: EventWithLocation): Observable<EventLocation> {
    // Without a key, the position would overwrite all locations of the club.
    if (hasCoordinates(event) || !event.LocationKey || !event.ParentClubKey) return of({});
    const path = `${locationsPath(event.ParentClubKey)}/${event.LocationKey}`;
    // Another value from the database would make `switchMap` drop the running lookup and start a
    // new one, so only the first counts.
    return this.firebase.live<EventLocation>(path).pipe(
      take(1),
      switchMap((record) => {
        const { City, Address1, Address2, PostCode, ...location } = record ?? {};
        const address = { City, Address1, Address2, PostCode };
        if (hasCoordinates(location)) {
          const { MapLatitude, MapLongitude } = location;
          return of({ ...address, MapLatitude, MapLongitude });
        }
        const found = from(this.findPosition(event));
        // Each value replaces the one before, so the second repeats the address. If no position
        // was found, the same address comes twice.
        return found.pipe(
          map((position) => ({ ...address, ...position })),
          startWith(address),
        );
      }),
    );
  }

  private async findPosition(event: EventWithLocation): Promise<MapCoordinates> {
    const { Location = '', LocationKey = '', ParentClubKey } = event;
    // The geocoder works with venues, so the location's key serves as `clubKey`. The result is
    // fetched by the same key below.
    const venue = { clubKey: LocationKey, clubName: Location };
    const address = { ...venue, firstLineAddress: '', postCode: '', state: '' };
    try {
      const path = locationsPath(ParentClubKey);
      const found = await this.geocoder.lookUp(path, [address], async (places) => {
        const { status, type, data } = await this.nest.geocode(places);
        // `Number` accepts both 200 and "200". Any other answer gives an empty list instead of an
        // error.
        return Number(status) === 200 && type === 'SUCCESS' ? data : [];
      });
      return found.get(LocationKey) ?? {};
    } catch (failure) {
      console.error("A location wasn't found", failure);
      return {};
    }
  }
}
