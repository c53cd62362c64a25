import type { Json } from '../database/record-tree.ts';

/** What one feature puts into the demo club: each record by its path. */
export type DemoRecords = Readonly<Record<string, Json>>;

export function combineRecords(parts: readonly DemoRecords[]): DemoRecords {
  return Object.assign({}, ...parts);
}

/** A record as the app reads it, with the fields that only the platform's other applications read. */
export type Stored<AppRecord> = AppRecord & Readonly<Record<string, Json>>;

/** A list as the database keeps it: each row under a key of its own, in this order. */
export function listOf<Row extends Json>(name: string, rows: readonly Row[]): Record<string, Row> {
  return Object.fromEntries(rows.map((row, index) => [numberedKey(name, index + 1), row]));
}

export function numberedKey(name: string, number: number): string {
  const start = `-Demo${name}`;
  return start + String(number).padStart(20 - start.length, '0');
}
