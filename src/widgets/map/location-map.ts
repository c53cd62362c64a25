import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { MapPosition } from '../../services/maps/directions.ts';
import { Icon } from '../icon/icon.ts';
import { LeafletMap } from './leaflet-map.ts';

/**
 * Shows where a place lies; it fills its box. The map's code comes when the first map is scrolled
 * into view. Until it is drawn an icon stands for it, and so it stays without a connection, in a
 * build without maps, and where nobody knows the position.
 */
@Component({
  selector: 'club-location-map',
  imports: [Icon, LeafletMap],
  template: `
    <club-icon name="place" />
    @if (hasMaps && position(); as position) {
      @defer (on viewport) {
        <club-leaflet-map [position]="position" />
      } @placeholder {
        <span></span>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      background: var(--action-soft);
      color: var(--action);
    }

    :host > * {
      grid-area: 1 / 1;
    }

    span,
    club-leaflet-map {
      place-self: stretch;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LocationMap {
  readonly position = input.required<MapPosition | undefined>();
  protected readonly hasMaps = clubSettings.maps.tileURL !== '';
}
