import { Component, computed, inject, input, output } from '@angular/core';
import { venueCard } from '../../../club/venue/venue-card.ts';
import type { Venue } from '../../../club/venue/venue.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { LiveRead } from '../../../services/cloud/live-read.ts';
import { Directions, type MapPosition } from '../../../services/maps/directions.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LocationMap } from '../../../widgets/map/location-map.ts';

/**
 * The club's venues. A tap on a map opens directions. A tap on an address shows the venue's
 * sessions.
 */
@Component({
  selector: 'club-venue-screen',
  imports: [ListStatus, LocationMap],
  templateUrl: './venue-screen.html',
  styleUrl: './venue-screen.css',
})
export class VenueScreen {
  /** The read of the venues, for the status below the list. */
  readonly of = input.required<LiveRead<unknown>>();
  readonly venues = input.required<readonly WithKey<Venue>[]>();
  /** The key of the venue whose sessions should show. */
  readonly chosen = output<string>();

  private readonly directions = inject(Directions);

  protected readonly cards = computed(() => this.venues().map(venueCard));

  protected getDirection(position: MapPosition): void {
    this.directions.open(position);
  }
}
