/** How a table is drawn. */
export type TableSize = 'small' | 'middle' | 'large';

/** Undefined if there is no drawing for this number of seats. */
export function tableSize(seats: unknown): TableSize | undefined {
  const count = Number(seats);
  if (count === 2) return 'small';
  if (count === 4) return 'middle';
  return count >= 6 ? 'large' : undefined;
}
