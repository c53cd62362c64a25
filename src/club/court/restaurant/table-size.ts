/** How a table is drawn. */
export type TableSize = 'small' | 'middle' | 'large';

/** No value for seats that no picture shows. */
export function tableSize(seats: unknown): TableSize | undefined {
  const count = Number(seats);
  if (count === 2) return 'small';
  if (count === 4) return 'middle';
  return count >= 6 ? 'large' : undefined;
}
