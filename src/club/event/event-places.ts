/*
 * Completes events that have no position with the address and position from the club's record.
 * `of` emits once if the record has the position, and otherwise twice: the address at once, then
 * the address with whatever `findPosition` got from the web service. `findPosition` writes a
 * position to the same record that `of` reads, so a later call can find it there.
 */
import { inject, Injectable } from '@angular/core';
import { from, map, type Observable, of, startWith, switchMap, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { NestLocation } from '../../services/web/nest/nest-location.ts';
import { hasPosition } from '../venue/venue-positions.ts';
import { type EventPlace, placesPath } from './event-place.ts';
import type { EventPosition } from './event-record.ts';
import type { ListedEvent } from './listed-event.ts';

type EventAtPlace = Pick<
  ListedEvent,
  'Location' | 'LocationKey' | 'MapLatitude' | 'MapLongitude' | 'ParentClubKey'
>;

/** Finds out where events are held. */
@Injectable({ providedIn: 'root' })
export class EventPlaces {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestLocation);

  /**
   * What the event doesn't say itself. A position that the club hasn't either is looked up and kept
   * there, so that nobody asks again.
   */
  of(event: EventAtPlace): Observable<EventPlace> {
    // Without a key the position would be written over all places of the club.
    if (hasPosition(event) || !event.LocationKey || !event.ParentClubKey) return of({});
    const path = `${placesPath(event.ParentClubKey)}/${event.LocationKey}`;
    return this.firebase.live<EventPlace>(path).pipe(
      take(1),
      switchMap((record) => {
        // A missing record gives four undefined address fields and an empty `place`, so it's
        // treated like a record without a position.
        const { City, Address1, Address2, PostCode, ...place } = record ?? {};
        const address = { City, Address1, Address2, PostCode };
        if (hasPosition(place)) {
          // `place` holds everything else in the record, so only these two fields are passed on.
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

  private async findPosition(event: EventAtPlace): Promise<EventPosition> {
    const { Location = '', LocationKey = '', ParentClubKey } = event;
    try {
      const { status, type, data } = await this.nest.placeDetails([
        { clubKey: LocationKey, clubName: Location, firstLineAddress: '', postCode: '', state: '' },
      ]);
      // One place was sent, so only the first result matters. A gap anywhere in the answer leaves
      // the values undefined for the check below.
      const { lat, lng } = data?.[0]?.MapDetails?.location ?? {};
      const position = { MapLatitude: lat, MapLongitude: lng };
      if (Number(status) !== 200 || type !== 'SUCCESS' || !hasPosition(position)) return {};
      // The write isn't awaited, so the position is returned even if saving is refused. That's
      // also why it has its own `catch`: the surrounding `try` wouldn't see the rejection.
      this.firebase
        .update(LocationKey, placesPath(ParentClubKey), position)
        .catch((refusal: unknown) => console.error('A position was not kept', refusal));
      return position;
    } catch (failure) {
      console.error('A place was not found', failure);
      return {};
    }
  }
}
