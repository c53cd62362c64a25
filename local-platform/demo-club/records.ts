import type { Json, Storable } from '../database/record-tree.ts';

/** Records by their paths. */
export type DemoRecords = Readonly<Record<string, Storable>>;

export function combineRecords(parts: readonly DemoRecords[]): DemoRecords {
  return Object.assign({}, ...parts);
}

/** A record that the app reads, with the fields that only the platform's other programs use. */
export type Stored<AppRecord> = AppRecord & Readonly<Record<string, Json>>;

/** Gives each row its own key, as the database does for lists. The rows keep their order. */
export function listOf<Row extends Storable>(
  name: string,
  rows: readonly Row[],
): Record<string, Row> {
  return Object.fromEntries(rows.map((row, index) => [numberedKey(name, index + 1), row]));
}

export function numberedKey(name: string, number: number): string {
  const start = `-Demo${name}`;
  return start + String(number).padStart(20 - start.length, '0');
}
