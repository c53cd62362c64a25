/*
 * Makes the map, the name, the address and the projected content one single button. The position
 * decides three things together: what the map shows, whether the button is enabled, and whether a
 * screen reader hears "Directions to" before the name. The layout depends on the card's own width
 * in rem, so a narrow card or larger text puts the words below the map.
 */
import { Component, input, output } from '@angular/core';
import type { MapPosition } from '../../services/maps/directions.ts';
import { LocationMap } from './location-map.ts';

/**
 * A location with a small map, as a whole card or a part of one. A tap emits `directionsRequested`,
 * and the page opens the directions. Without a position, it can't be tapped.
 */
@Component({
  selector: 'club-location-card',
  imports: [LocationMap],
  template: `
    <button
      type="button"
      class="unstyled"
      [disabled]="!position()"
      (click)="directionsRequested.emit()"
    >
      <club-location-map [position]="position()" />
      <span class="words">
        @if (position()) {
          <span class="visually-hidden">Directions to&ngsp;</span>
        }
        <b>{{ name() }}</b>
        {{ address() }}
        <ng-content />
      </span>
    </button>
  `,
  styles: `
    :host {
      display: grid;
      container-type: inline-size;
    }

    button {
      display: flex;
      width: 100%;
      color: var(--ink-soft);
      font-size: var(--small);
    }

    button:disabled {
      cursor: default;
    }

    button:focus-visible {
      outline-offset: -3px;
    }

    club-location-map {
      flex: 0 0 var(--map-width, 38%);
      min-height: var(--map-height, 84px);
    }

    .words {
      flex: 1;
      align-self: center;
      min-width: 0;
      padding: 8px 14px 8px 12px;
    }

    b {
      display: block;
      color: var(--ink);
      font-size: 0.9375rem;
      font-weight: 600;
    }

    /* Puts large text below the map. */
    @container (width < 14rem) {
      button {
        flex-direction: column;
      }

      club-location-map {
        flex: none;
        width: 100%;
      }

      .words {
        align-self: stretch;
      }
    }
  `,
})
export class LocationCard {
  /**
   * Required, yet it may be undefined, so a parent has to bind it even while the position is
   * unknown.
   */
  readonly position = input.required<MapPosition | undefined>();
  readonly name = input<string>();
  readonly address = input<string>();
  /**
   * Carries no position, since the parent has bound it already. A disabled button sends no click,
   * so this can't fire without one.
   */
  readonly directionsRequested = output();
}
