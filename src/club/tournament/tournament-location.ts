import { inject, Injectable } from '@angular/core';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Directions, type MapPosition } from '../../services/maps/directions.ts';
import type { TournamentLocation } from './tournament-record.ts';

/** Undefined unless the club has entered both coordinates. */
export function positionOf(location: TournamentLocation): MapPosition | undefined {
  const { MapLatitude: latitude = 0, MapLongitude: longitude = 0 } = location;
  return Number(latitude) && Number(longitude) ? { latitude, longitude } : undefined;
}

/** "Reading, RV1 2AB" */
export function addressOf({ City, PostCode }: TournamentLocation): string {
  return [City, PostCode].filter(Boolean).join(', ');
}

/** Opens directions to a tournament. */
@Injectable({ providedIn: 'root' })
export class TournamentDirections {
  private readonly browser = inject(InAppBrowser);
  private readonly directions = inject(Directions);

  /** A location can have coordinates, a web page that shows it, both or neither. */
  show(location: TournamentLocation, prefers: 'position' | 'page'): void {
    const position = positionOf(location);
    if (location.Url && (prefers === 'page' || !position)) this.browser.open(location.Url);
    else if (position) this.directions.open(position);
  }
}
