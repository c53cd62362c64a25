import type { MapCoordinates } from '../venue/geocoder.ts';

/** Where an event is held, as the club has written it. */
export interface EventLocation extends MapCoordinates {
  readonly City?: string;
  readonly Address1?: string;
  readonly Address2?: string;
  readonly PostCode?: string;
}

export function locationsPath(parentClubKey: string): string {
  return `Location/${parentClubKey}`;
}
