import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { MapPosition } from '../../services/maps/directions.ts';
import { DrawnMap } from './drawn-map.ts';

/**
 * Shows where a place lies; it fills its box. The map's code comes when the first map is scrolled
 * into view. Without a connection, or in a build without maps, the box stays empty.
 */
@Component({
  selector: 'club-map',
  imports: [DrawnMap],
  template: `
    @if (hasMaps) {
      @defer (on viewport) {
        <club-drawn-map [position]="position()" />
      } @placeholder {
        <span></span>
      }
    }
  `,
  styles: `
    :host,
    span {
      display: block;
      height: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceMap {
  readonly position = input.required<MapPosition>();
  protected readonly hasMaps = clubSettings.maps.tileURL !== '';
}
