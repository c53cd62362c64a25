import { inject, Injectable } from '@angular/core';
import { from, map, type Observable, of, startWith, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { NestLocation } from '../../services/web/nest/nest-location.ts';
import { Geocoder, hasCoordinates, type MapCoordinates } from '../venue/geocoder.ts';
import { type EventLocation, locationsPath } from './event-location.ts';
import type { ListedEvent } from './listed-event.ts';

type EventAtPlace = Pick<
  ListedEvent,
  'Location' | 'LocationKey' | 'MapLatitude' | 'MapLongitude' | 'ParentClubKey'
>;

/** Finds out where events are held. */
@Injectable({ providedIn: 'root' })
export class EventLocations {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestLocation);
  private readonly geocoder = inject(Geocoder);

  /**
   * What the event doesn't say itself. A position that the club hasn't either is looked up and kept
   * there, so that nobody asks again.
   */
  of(event: EventAtPlace): Observable<EventLocation> {
    // Without a key the position would be written over all places of the club.
    if (hasCoordinates(event) || !event.LocationKey || !event.ParentClubKey) return of({});
    const path = `${locationsPath(event.ParentClubKey)}/${event.LocationKey}`;
    return this.firebase.live<EventLocation>(path).pipe(
      take(1),
      switchMap((record) => {
        const { City, Address1, Address2, PostCode, ...place } = record ?? {};
        const address = { City, Address1, Address2, PostCode };
        if (hasCoordinates(place)) {
          const { MapLatitude, MapLongitude } = place;
          return of({ ...address, MapLatitude, MapLongitude });
        }
        const found = from(this.findPosition(event));
        return found.pipe(
          map((position) => ({ ...address, ...position })),
          startWith(address),
        );
      }),
    );
  }

  private async findPosition(event: EventAtPlace): Promise<MapCoordinates> {
    const { Location = '', LocationKey = '', ParentClubKey } = event;
    const place = { clubKey: LocationKey, clubName: Location };
    const address = { ...place, firstLineAddress: '', postCode: '', state: '' };
    try {
      const path = locationsPath(ParentClubKey);
      const found = await this.geocoder.lookUp(path, [address], async (places) => {
        const { status, type, data } = await this.nest.placeDetails(places);
        return Number(status) === 200 && type === 'SUCCESS' ? data : [];
      });
      return found.get(LocationKey) ?? {};
    } catch (failure) {
      console.error('A place was not found', failure);
      return {};
    }
  }
}
