import type { WithKey } from './database.ts';

/** What the fields of a record should be. */
export type FieldParsers<T> = { readonly [Field in keyof T]?: (value: unknown) => T[Field] };

/**
 * The record with these fields as what they should be. People and older programs have written into
 * the club's database, which takes anything: a number for a text, a list for a map. Name the fields
 * that the app takes apart or goes through; a missing one stays missing.
 *
 *     parseRecord(session, { Days: asText, Installment: asRecords })
 */
export function parseRecord<T extends object>(record: T, parsers: FieldParsers<T>): T {
  const fields = Object.entries<((value: unknown) => unknown) | undefined>(parsers)
    .filter(([field]) => record[field as keyof T] !== undefined)
    .map(([field, read]) => [field, read?.(record[field as keyof T])]);
  return { ...record, ...(Object.fromEntries(fields) as Partial<T>) };
}

/** "1705" for a number and "Tue,Thu" for a list of texts; empty for what says nothing. */
export function asText(value: unknown): string {
  if (typeof value === 'object')
    return Object.values(value ?? {})
      .map(asText)
      .join(',');
  return `${value ?? ''}`;
}

/** Records by their keys. What is no record drops out, as the gaps do that a list can have. */
export function asRecords<T extends object>(value: unknown): Record<string, T> {
  const children = typeof value === 'object' ? Object.entries(value ?? {}) : [];
  return Object.fromEntries(
    children.filter((child): child is [string, T] => typeof (child[1] ?? '') === 'object'),
  );
}

/** Records by their keys, as a list in the order of these. */
export function asList<T extends object>(value: unknown): WithKey<T>[] {
  return Object.entries(asRecords<T>(value)).map(([$key, record]) => ({ ...record, $key }));
}
