/*
 * Lists the located venues of a given parent club, each with a map, its address and a way to ask
 * for directions. The key comes in as an input and selects the live read `records`, from which
 * `venues` derives the cards. A request from a card goes straight to `Directions` with that
 * venue's position.
 */
import { Component, computed, inject, input } from '@angular/core';
import { LocatedVenues } from '../../../club/venue/located-venues.ts';
import { venueCard } from '../../../club/venue/venue-card.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Directions } from '../../../services/maps/directions.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LocationCard } from '../../../widgets/map/location-card.ts';

/** The club's venues, each with a map and directions. */
@Component({
  selector: 'club-venue-maps',
  imports: [ListStatus, LocationCard],
  template: `
    <ul class="list">
      @for (venue of venues(); track venue.key) {
        <li class="card">
          <club-location-card
            [position]="venue.position"
            [name]="venue.name"
            [address]="venue.town"
            (directionsRequested)="directions.open(venue.position!)"
          >
            <br />
            {{ venue.address }}
          </club-location-card>
        </li>
      }
    </ul>
    <club-list-status [of]="records" [rows]="venues()" heading="No venues" icon="place" />
  `,
  styles: `
    club-location-card {
      height: 100%;
      --map-width: calc(100% * 7 / 12);
      --map-height: 132px;
    }
  `,
})
export class VenueMaps {
  /**
   * Angular throws if a required input is read before it is set, so use it inside reactive
   * functions, as `records` does, and not directly in a field initialiser.
   */
  readonly parentClubKey = input.required<string>();

  private readonly locatedVenues = inject(LocatedVenues);
  /**
   * The `!` in the template only quiets the type check: a card must ask for directions only if its
   * venue has a position.
   */
  protected readonly directions = inject(Directions);

  protected readonly records = liveRead(() => this.locatedVenues.live(this.parentClubKey()));
  /**
   * Gives no cards while nothing has arrived; the status widget still gets `records`, to tell
   * waiting from empty.
   */
  protected readonly venues = computed(() => (this.records() ?? []).map(venueCard));
}
