import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { MapPosition } from '../../services/maps/directions.ts';
import { Icon } from '../icon/icon.ts';
import { LeafletMap } from './leaflet-map.ts';

/**
 * A map that fills its container. Its code loads when the first map is scrolled into view. An icon
 * shows until the map has loaded. It stays if the phone is offline, if the build has no maps or if
 * the position is unknown.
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
