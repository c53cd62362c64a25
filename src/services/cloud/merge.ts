import { joinPath } from './join-path.ts';

/**
 * Fields to write into a record, which can be new. Each field is replaced completely, or removed if
 * it's null. Other fields stay.
 */
export interface Merge {
  readonly path: string;
  readonly fields: object;
}

/** If two merges write the same field, the later one wins. */
export function valuesByPath(merges: readonly Merge[]): Record<string, unknown> {
  return Object.fromEntries(
    merges.flatMap(({ path, fields }) =>
      Object.entries(fields).map(([name, value]) => [fieldPath(path, name), value]),
    ),
  );
}

function fieldPath(path: string, name: string): string {
  // Without a name, the value would replace the whole record.
  if (!joinPath(name)) throw new Error(`A field of ${path} has no name`);
  return joinPath(path, name);
}
