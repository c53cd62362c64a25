import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { Venue } from '../../../club/venue/venue.ts';
import { venueCard } from '../../../club/venue/venue-card.ts';
import type { Listed } from '../../../services/cloud/database-door.ts';
import type { LiveRead } from '../../../services/cloud/live-read.ts';
import { Directions, type MapPosition } from '../../../services/maps/directions.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PlaceMap } from '../../../widgets/map/place-map.ts';

/** The club's venues on the map. A tap on a map shows the way, one beside it the venue's sessions. */
@Component({
  selector: 'club-venue-screen',
  imports: [EmptyList, PlaceMap],
  templateUrl: './venue-screen.html',
  styleUrl: './venue-screen.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VenueScreen {
  /** The read of the venues. */
  readonly of = input.required<LiveRead<unknown>>();
  readonly venues = input.required<readonly Listed<Venue>[]>();
  /** The key of the venue whose sessions are asked for. */
  readonly chosen = output<string>();

  private readonly directions = inject(Directions);

  protected readonly places = computed(() => this.venues().map(venueCard));

  protected getDirection(position: MapPosition): void {
    this.directions.open(position);
  }
}
