/*
 * Shows a card with a map and a name for each located venue of the member's parent club. `records`
 * holds the live read and `venues` the cards made from it. The status widget gets both: the read
 * for its state, and the cards as its rows. The member is taken once, when the page is created.
 */
import { Component, computed, inject } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { LocatedVenues } from '../../../club/venue/located-venues.ts';
import { venueCard } from '../../../club/venue/venue-card.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LocationMap } from '../../../widgets/map/location-map.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The club's venues on maps. */
@Component({
  selector: 'club-location',
  imports: [ListStatus, LocationMap, PageHeader],
  template: `
    <club-page-header heading="Location" />
    <main>
      <ul class="list">
        @for (venue of venues(); track venue.key) {
          <li class="card">
            <club-location-map [position]="venue.position" />
            <h2>{{ venue.name }}</h2>
          </li>
        }
      </ul>
      <club-list-status [of]="records" [rows]="venues()" heading="No venues" icon="place" />
    </main>
  `,
  styles: `
    .card {
      padding: 0;
      overflow: hidden;
    }

    club-location-map {
      height: 180px;
    }

    h2 {
      margin: 14px;
    }
  `,
})
export class LocationPage {
  private readonly locatedVenues = inject(LocatedVenues);
  private readonly member = inject(SignedInMember).person();

  /**
   * Without a member the function returns before it asks for venues.
   */
  protected readonly records = liveRead(
    () => this.member && this.locatedVenues.live(this.member.parentClubKey, 'events'),
  );
  /**
   * Falls back to no cards while nothing has arrived. `map` also hands `venueCard` the index and
   * the array, which matters if that function ever takes a second parameter.
   */
  protected readonly venues = computed(() => (this.records() ?? []).map(venueCard));
}
