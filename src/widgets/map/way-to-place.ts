/*
 * Puts a small map and the words for a place into one button. The component has no output of its
 * own: a click on the button bubbles up to the host element, where the parent listens for it.
 * "Directions to" comes before the name, so that the button's label also says what a tap is for.
 * The icon and the map share one grid cell, which keeps the icon in view as long as the map's box
 * is empty.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { MapPosition } from '../../services/maps/directions.ts';
import { Icon } from '../icon/icon.ts';
import { PlaceMap } from './place-map.ts';

/**
 * Where something is held, on a small map and in words. Whoever shows it opens the way there:
 * `<club-way-to-place [position]="position" [name]="name" [address]="address" (click)="…" />`.
 */
@Component({
  selector: 'club-way-to-place',
  imports: [Icon, PlaceMap],
  template: `
    <button type="button">
      <span class="map">
        <club-icon name="place" />
        <club-map [position]="position()" />
      </span>
      <span class="unseen">Directions to</span>
      <span class="words">
        <b>{{ name() }}</b>
        {{ address() }}
      </span>
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      display: flex;
      gap: 12px;
      align-items: center;
      width: 100%;
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink-soft);
      font: inherit;
      font-size: var(--small);
      text-align: start;
      cursor: pointer;
    }

    button:focus-visible {
      outline-offset: -3px;
    }

    /* The map lies over the icon, which stands for it until it is drawn. */
    .map {
      display: grid;
      flex: 0 0 38%;
      place-items: center;
      height: 84px;
      background: var(--action-soft);
      color: var(--action);
    }

    .map > * {
      grid-area: 1 / 1;
    }

    club-map {
      place-self: stretch;
    }

    .words {
      flex: 1;
      min-width: 0;
      padding: 8px 14px 8px 0;
    }

    b {
      display: block;
      color: var(--ink);
      font-weight: 600;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WayToPlace {
  /**
   * Can't be undefined, unlike the position of `LocationCard`, and the button is never disabled. A
   * parent without a position has to leave this component out.
   */
  readonly position = input.required<MapPosition>();
  /**
   * Without a name or an address, its place in the button stays empty.
   */
  readonly name = input<string>();
  readonly address = input<string>();
}
