import type { WithKey } from '../../services/cloud/database.ts';
import type { Court } from './court-record.ts';

const codes: Readonly<Record<string, string>> = {
  'artificial grass': '0',
  clay: '1',
  grass: '2',
  hardcourt: '3',
  astroturf: '4',
  polymeric: '5',
  syntheticturf: '6',
  carpet: '7',
  others: '8',
  acrylic: '9',
  poraflex: '10',
  tarmac: '11',
};

/** The slot service's code for the court's surface. Undefined if it has none. */
export function surfaceKey({ SurfaceCode, Surface = '' }: Court): string | undefined {
  return Number(SurfaceCode) ? `${SurfaceCode}` : codes[Surface.trim().toLowerCase()];
}

/** A filter for courts. `value` is what the slot service expects. */
interface CourtGroup {
  readonly value: string;
  readonly label: string;
}

export const allCourts: CourtGroup = { value: 'all', label: 'All' };

/** "All", then the surfaces, then each court. Tables have no surface. */
export function courtGroups(courts: readonly WithKey<Court>[], areTables = false): CourtGroup[] {
  const groups = [allCourts];
  const add = (value: string | undefined, label: string | undefined) => {
    if (value === undefined || !label || groups.some((group) => group.label === label)) return;
    groups.push({ value, label });
  };
  if (!areTables) for (const court of courts) add(surfaceKey(court), court.Surface);
  for (const court of courts) add(court.$key, court.CourtName);
  return groups;
}
