import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { LocatedVenues } from '../../../club/venue/located-venues.ts';
import { venueCard } from '../../../club/venue/venue-card.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Directions } from '../../../services/maps/directions.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { WayToPlace } from '../../../widgets/map/way-to-place.ts';

/** The club's venues, each with the way there. */
@Component({
  selector: 'club-venue-maps',
  imports: [EmptyList, WayToPlace],
  template: `
    <ul class="list">
      @for (venue of venues(); track venue.key) {
        <li class="card">
          <club-way-to-place
            [position]="venue.position"
            [name]="venue.name"
            [address]="venue.town"
            (wayAsked)="directions.open(venue.position!)"
          >
            <br />
            {{ venue.address }}
          </club-way-to-place>
        </li>
      }
    </ul>
    <club-empty-list [of]="records" [rows]="venues()" heading="No venues" icon="place" />
  `,
  styles: `
    club-way-to-place {
      height: 100%;
      --map-width: calc(100% * 7 / 12);
      --map-height: 132px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VenueMaps {
  readonly parentClubKey = input.required<string>();

  private readonly locatedVenues = inject(LocatedVenues);
  protected readonly directions = inject(Directions);

  protected readonly records = liveRead(() => this.locatedVenues.live(this.parentClubKey()));
  protected readonly venues = computed(() => (this.records() ?? []).map(venueCard));
}
