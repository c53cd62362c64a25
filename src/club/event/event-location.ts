import type { MapCoordinates } from '../venue/geocoder.ts';

/** The location of an event, as the club has entered it. */
export interface EventLocation extends MapCoordinates {
  readonly City?: string;
  readonly Address1?: string;
  readonly Address2?: string;
  readonly PostCode?: string;
}

export function locationsPath(parentClubKey: string): string {
  return `Location/${parentClubKey}`;
}
