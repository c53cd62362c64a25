/*
 * Turns a position into a directions address and opens it in the in-app browser.
 */
import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { InAppBrowser } from '../../phone/in-app-browser.ts';

export interface MapPosition {
  readonly latitude: number | string;
  readonly longitude: number | string;
}

/** Opens the directions to a location, in the map service from the settings. */
@Injectable({ providedIn: 'root' })
export class Directions {
  private readonly browser = inject(InAppBrowser);

  open(position: MapPosition): void {
    this.browser.open(directionsAddress(position), 'Directions');
  }
}

export function directionsAddress({ latitude, longitude }: MapPosition): string {
  // Latitude comes first: 51.5 and -0.12 add "?q=51.5,-0.12" to the address from the settings.
  // Coordinates given as texts are inserted unchanged.
  return `${clubSettings.maps.directionsURL}?q=${latitude},${longitude}`;
}
