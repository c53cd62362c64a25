/*
 * Builds a still map from plain images. A resize observer stores the size of the element, the
 * tiles are computed from that size and the position, and the template puts one image at each
 * tile's offset. An image that fails to load hides itself, which leaves the background and the
 * icon.
 */
import { Component, computed, DestroyRef, ElementRef, inject, input, signal } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { MapPosition } from '../../services/maps/directions.ts';
import { Icon } from '../icon/icon.ts';
import { type MapTile, tilesAround, ZOOM } from './map-tiles.ts';

/**
 * A map that fills its container, with an icon at the position. Only the icon shows if the phone is
 * offline, if the build has no maps or if the position is unknown.
 */
@Component({
  selector: 'club-location-map',
  imports: [Icon],
  host: { 'aria-hidden': 'true' },
  template: `
    @for (tile of tiles(); track $index) {
      <img
        #image
        alt=""
        width="256"
        height="256"
        loading="lazy"
        (error)="image.hidden = true"
        [src]="addressOf(tile)"
        [style.left.px]="tile.left"
        [style.top.px]="tile.top"
      />
    }
    <club-icon name="place" />
    @if (tiles().length) {
      <small [innerHTML]="attribution"></small>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      place-items: center;
      overflow: clip;
      background: var(--action-soft);
      color: var(--action);
    }

    img {
      position: absolute;
      max-width: none;
    }

    club-icon {
      position: relative;
    }

    img ~ club-icon {
      width: 1.625rem;
      padding: 3px;
      border: 2px solid #fff;
      border-radius: 50%;
      background: var(--action);
      color: #fff;
    }

    small {
      position: absolute;
      right: 0;
      bottom: 0;
      background: #fffc;
      color: #333;
      font-size: 0.625rem;
    }
  `,
})
export class LocationMap {
  readonly position = input.required<MapPosition | undefined>();

  protected readonly attribution = clubSettings.maps.attribution;
  /**
   * Stays at zero until the observer first reports, soon after it starts to observe.
   */
  private readonly size = signal({ width: 0, height: 0 });
  /**
   * A width of 0 means not measured yet, so there are no tiles, and without tiles the template
   * leaves out the attribution. A box 300 pixels wide needs two or three columns, depending on
   * where its left edge falls within a tile.
   */
  protected readonly tiles = computed(() => {
    const [position, { width, height }] = [this.position(), this.size()];
    return clubSettings.maps.tileURL && position && width
      ? tilesAround(position, width, height)
      : [];
  });

  /**
   * Each placeholder is replaced once. For column 2046 and row 1361, `{z}/{x}/{y}` becomes
   * `12/2046/1361`.
   */
  protected readonly addressOf = ({ x, y }: MapTile) =>
    clubSettings.maps.tileURL
      .replace('{z}', `${ZOOM}`)
      .replace('{x}', `${x}`)
      .replace('{y}', `${y}`)
      .replace('{key}', clubSettings.maps.tileKey);

  constructor() {
    // With a single observed element, a report always has an entry.
    const resized = new ResizeObserver(([entry]) => this.size.set(entry!.contentRect));
    resized.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => resized.disconnect());
  }
}
