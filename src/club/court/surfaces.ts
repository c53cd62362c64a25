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

/** What the slot service calls the court's surface; no value for one that it doesn't know. */
export function surfaceKey({ SurfaceCode, Surface = '' }: Court): string | undefined {
  return Number(SurfaceCode) ? `${SurfaceCode}` : codes[Surface.trim().toLowerCase()];
}

/** A choice of courts by the key that the slot service takes. */
interface CourtGroup {
  readonly value: string;
  readonly label: string;
}

export const allCourts: CourtGroup = { value: 'all', label: 'All' };

/** Everything, then the surfaces, then each court. Tables have no surface. */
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
