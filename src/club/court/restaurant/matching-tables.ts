import type { Court } from '../court-record.ts';

export const ALL_AREAS = 'All';

export function areasOf(tables: readonly Pick<Court, 'Floor'>[]): string[] {
  const floors = tables.map(({ Floor }) => Floor ?? '').filter(Boolean);
  return [...new Set([ALL_AREAS, ...floors])];
}

/** The tables in the area with enough seats. "Bar" also finds those in "Barbecue". */
export function matchingTables<Table extends Pick<Court, 'Floor' | 'Capcity'>>(
  tables: readonly Table[],
  area: string,
  seats: number,
): Table[] {
  const wanted = area.toLowerCase();
  return tables.filter(
    ({ Floor, Capcity }) =>
      (wanted === ALL_AREAS.toLowerCase() || Floor?.toLowerCase().includes(wanted)) &&
      Number(Capcity) >= seats,
  );
}
