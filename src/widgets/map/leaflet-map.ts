/*
 * Draws a Leaflet map into the component's own element after the first render, then lets an effect
 * move the view and the marker with `position`. The class `show-map` is set once a tile has
 * loaded. Destroying the component also removes the map.
 */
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

/** The zoom level at which streets show. */
const STREET_ZOOM = 12;

/** A map of the area around a position. It can't be moved. */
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
  /** True as soon as the first tile has loaded. */
  protected readonly isDrawn = signal(false);

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    // An effect needs an injection context, and the render callback below has none, so the
    // injector is kept for it.
    const injector = inject(Injector);
    afterNextRender(() => {
      const leafletMap = map(element, {
        zoomControl: false,
        dragging: false,
        keyboard: false,
        touchZoom: false,
        doubleClickZoom: false,
        scrollWheelZoom: false,
        boxZoom: false,
      });
      destroyRef.onDestroy(() => leafletMap.remove());
      const { tileURL, tileKey, attribution } = clubSettings.maps;
      leafletMap.attributionControl.setPrefix(false);
      // Only the key is filled in here. Leaflet fills in the zoom level and the tile's column and
      // row for each tile.
      tileLayer(tileURL.replace('{key}', tileKey), { attribution })
        .once('tileload', () => this.isDrawn.set(true))
        .addTo(leafletMap);
      // [0, 0] is a placeholder until the effect first runs.
      const marker = circleMarker([0, 0], { className: 'place', radius: 8 }).addTo(leafletMap);
      effect(
        () => {
          // Reading the position here makes the effect run again when it changes. Coordinates may
          // be texts, so they become numbers first.
          const { latitude, longitude } = this.position();
          const center: LatLngTuple = [Number(latitude), Number(longitude)];
          leafletMap.setView(center, STREET_ZOOM, { animate: false });
          marker.setLatLng(center);
        },
        { injector },
      );
    });
  }
}
