import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, map, type Observable } from 'rxjs';
import { today } from '../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { ReadCache } from '../../services/cloud/read-cache.ts';
import { recordsWithoutPlaces } from '../place/records-without-places.ts';
import { Venues } from '../venue/venue.ts';
import { campsPath, type HolidayCamp } from './camp-record.ts';
import { type ListedCamp, listedCamps } from './listed-camp.ts';

const CACHE_KEY = 'HolidayCamps';

@Injectable({ providedIn: 'root' })
export class Camps {
  private readonly firebase = inject(FirebaseService);
  private readonly venues = inject(Venues);
  private readonly readCache = inject(ReadCache);

  /** The camps that members can book, without their `Member` maps. */
  listed(parentClubKey: string): Observable<ListedCamp[]> {
    const camps = recordsWithoutPlaces<HolidayCamp>(this.firebase, campsPath(parentClubKey), {
      first: 'Member',
      last: 'Member',
    });
    return this.atVenues(parentClubKey, camps.pipe(this.readCache.store(CACHE_KEY)));
  }

  /**
   * The camps from the last visit. They show until the club has answered, because a slow phone
   * needs half a second to load forty camps. Their prices can be out of date.
   */
  cached(parentClubKey: string): Observable<ListedCamp[]> {
    return this.atVenues(parentClubKey, this.readCache.cached(CACHE_KEY));
  }

  private atVenues(parentClubKey: string, camps: Observable<WithKey<HolidayCamp>[]>) {
    return combineLatest([camps, this.venues.live(parentClubKey)]).pipe(
      map(([all, venues]) => listedCamps(all, venues, today(), clubSettings.campPictureURL)),
    );
  }
}
