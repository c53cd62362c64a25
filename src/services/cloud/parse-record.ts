import type { WithKey } from './database.ts';

/** A function for each field that turns it into the right type. */
export type FieldParsers<T> = { readonly [Field in keyof T]?: (value: unknown) => T[Field] };

/**
 * Corrects the types of a record's fields. The club's database accepts any type, so it can hold a
 * number in place of a text, or a list in place of a map. List the fields that the app splits or
 * loops over. Missing fields stay missing.
 *
 *     parseRecord(session, { Days: asText, Installment: asRecords })
 */
export function parseRecord<T extends object>(record: T, parsers: FieldParsers<T>): T {
  const fields = Object.entries<((value: unknown) => unknown) | undefined>(parsers)
    .filter(([field]) => record[field as keyof T] !== undefined)
    .map(([field, parse]) => [field, parse?.(record[field as keyof T])]);
  return { ...record, ...(Object.fromEntries(fields) as Partial<T>) };
}

/** Returns "1705" for a number, "Tue,Thu" for a list, and an empty text for null or undefined. */
export function asText(value: unknown): string {
  if (typeof value === 'object')
    return Object.values(value ?? {})
      .map(asText)
      .join(',');
  return String(value ?? '');
}

/** Returns records by their keys. Leaves out other values, such as the gaps in a list. */
export function asRecords<T extends object>(value: unknown): Record<string, T> {
  const children = typeof value === 'object' ? Object.entries(value ?? {}) : [];
  return Object.fromEntries(
    children.filter((child): child is [string, T] => typeof (child[1] ?? '') === 'object'),
  );
}

/** Returns records as a list, each with its key. */
export function asList<T extends object>(value: unknown): WithKey<T>[] {
  return Object.entries(asRecords<T>(value)).map(([$key, record]) => ({ ...record, $key }));
}
