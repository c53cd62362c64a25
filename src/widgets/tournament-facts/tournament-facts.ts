/*
 * Prepares what the template shows of one tournament. The times, the map's position and the
 * address all derive from `of` and follow it when it changes, while the date text and the list of
 * facts come ready-made from the parent. Directions are left to an injected service.
 */
import { Component, computed, inject, input } from '@angular/core';
import {
  addressOf,
  positionOf,
  TournamentDirections,
} from '../../club/tournament/tournament-location.ts';
import { timesText } from '../../club/tournament/tournament-record.ts';
import type { ListedTournament } from '../../club/tournament/tournaments.ts';
import { Icon } from '../icon/icon.ts';
import { LocationCard } from '../map/location-card.ts';

/** The map's position if the club hasn't entered the location's. */
const defaultPosition = { latitude: 1.4046821, longitude: 103.8403383 };

/**
 * The details of a tournament: what, when and where. Projected content appears below the club's
 * contact details.
 */
@Component({
  selector: 'club-tournament-facts',
  imports: [Icon, LocationCard],
  templateUrl: './tournament-facts.html',
  styles: `
    :host {
      display: contents;
    }

    .line .muted {
      display: block;
    }

    dl {
      margin: 12px 0;
    }

    .chips {
      flex-wrap: wrap;
      margin: 12px 0 0;
      padding: 0;
      overflow: visible;
    }

    .chips:empty {
      display: none;
    }
  `,
})
export class TournamentFacts {
  readonly of = input.required<ListedTournament>();
  /** The date or dates. */
  readonly when = input<string>();
  readonly facts = input.required<readonly { readonly name: string; readonly value?: string }[]>();

  private readonly directions = inject(TournamentDirections);

  protected readonly times = computed(() => timesText(this.of()));
  /**
   * Falls back only if there is no position at all. The map thus has a position to show in either
   * case.
   */
  protected readonly position = computed(() => positionOf(this.of().Location) ?? defaultPosition);
  protected readonly address = computed(() => addressOf(this.of().Location));

  protected getDirection(): void {
    // Passes the tournament's location and not `position`, so that the map's default position
    // isn't handed over as the destination.
    this.directions.show(this.of().Location, 'page');
  }
}
