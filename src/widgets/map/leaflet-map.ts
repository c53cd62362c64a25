import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { clubSettings } from 'club-settings';
import { circleMarker, type LatLngTuple, map, tileLayer } from 'leaflet';
import type { MapPosition } from '../../services/maps/directions.ts';

const ROADS = 12;

/** A road map around a place, for looking at. */
@Component({
  selector: 'club-leaflet-map',
  template: '',
  styleUrls: ['../../../node_modules/leaflet/dist/leaflet.css', './leaflet-map.css'],
  encapsulation: ViewEncapsulation.None,
  host: { '[class.show-map]': 'isDrawn()', 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeafletMap {
  readonly position = input.required<MapPosition>();
  /** Once there is something of the map to see. */
  protected readonly isDrawn = signal(false);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    const injector = inject(Injector);
    afterNextRender(() => {
      const drawn = map(element, {
        zoomControl: false,
        dragging: false,
        keyboard: false,
        touchZoom: false,
        doubleClickZoom: false,
        scrollWheelZoom: false,
        boxZoom: false,
      });
      destroyed.onDestroy(() => drawn.remove());
      const { tileURL, tileKey, attribution } = clubSettings.maps;
      drawn.attributionControl.setPrefix(false);
      tileLayer(tileURL.replace('{key}', tileKey), { attribution })
        .once('tileload', () => this.isDrawn.set(true))
        .addTo(drawn);
      const place = circleMarker([0, 0], { className: 'place', radius: 8 }).addTo(drawn);
      effect(
        () => {
          const { latitude, longitude } = this.position();
          const center: LatLngTuple = [Number(latitude), Number(longitude)];
          drawn.setView(center, ROADS, { animate: false });
          place.setLatLng(center);
        },
        { injector },
      );
    });
  }
}
