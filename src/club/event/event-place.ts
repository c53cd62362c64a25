import type { PlacePosition } from '../venue/place-positions.ts';

/** Where an event is held, as the club has written it. */
export interface EventPlace extends PlacePosition {
  readonly City?: string;
  readonly Address1?: string;
  readonly Address2?: string;
  readonly PostCode?: string;
}

export function placesPath(parentClubKey: string): string {
  return `Location/${parentClubKey}`;
}
