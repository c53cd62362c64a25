/*
 * Streams a parent club's venues and fills in missing positions along the way. `live` passes each
 * list from the database to `locate`, which emits it at once and lets `Geocoder` search for the
 * incomplete ones. `Geocoder` also saves what it finds below the same path, so the database can
 * emit a fuller list, which runs through `locate` again.
 */
import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of, startWith, switchMap } from 'rxjs';
import type { WithKey } from '../../services/cloud/database.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { NestEvents } from '../../services/web/nest/nest-events.ts';
import { NestLocation } from '../../services/web/nest/nest-location.ts';
import { Geocoder, type GeocodeSearch, hasCoordinates } from './geocoder.ts';
import { type Venue, Venues, venuesPath } from './venue.ts';

/** The service that looks up positions. The one for events doesn't take a city or country. */
export type VenueSearch = 'location' | 'events';

/** The club's venues with their positions. */
@Injectable({ providedIn: 'root' })
export class LocatedVenues {
  private readonly events = inject(NestEvents);
  private readonly location = inject(NestLocation);
  private readonly geocoder = inject(Geocoder);
  private readonly venues = inject(Venues);

  private readonly searches: Readonly<Record<VenueSearch, GeocodeSearch>> = {
    // The two services wrap their answers differently: this one has the list in `data`, the other
    // returns it directly.
    location: async (places) => (await this.location.geocode(places)).data,
    events: (places) =>
      this.events.geocode(places.map(({ city: _, country: __, ...place }) => place)),
  };

  /** All venues, even disabled ones. */
  live(parentClubKey: string, search: VenueSearch = 'location'): Observable<WithKey<Venue>[]> {
    // A newer list replaces a search still under way, so late results can't bring back outdated
    // venues.
    return this.venues
      .live(parentClubKey)
      .pipe(switchMap((venues) => this.locate(parentClubKey, venues, search)));
  }

  /**
   * Emits the venues at once, and again when missing positions have been found. Venues that had
   * none come last.
   */
  locate(
    parentClubKey: string,
    venues: readonly WithKey<Venue>[],
    search: VenueSearch = 'location',
  ): Observable<WithKey<Venue>[]> {
    const unlocated = venues.filter((venue) => !hasCoordinates(venue));
    if (!unlocated.length) return of([...venues]);
    const inOrder = [...venues.filter(hasCoordinates), ...unlocated];
    // `defer` starts a new search for each subscription; a bare promise would hand a retry the
    // same failure. `startWith` comes after the retry, so the list is there before the search ends
    // and isn't repeated by a retry.
    return defer(() =>
      this.geocoder.lookUp(
        venuesPath(parentClubKey),
        unlocated.map(addressOf),
        this.searches[search],
      ),
    ).pipe(
      map((found) => inOrder.map((venue) => ({ ...venue, ...found.get(venue.$key) }))),
      retryOnRevisit(),
      startWith(inOrder),
    );
  }
}

function addressOf(venue: WithKey<Venue>) {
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
