import { joinPath } from './join-path.ts';

/**
 * Fields for one node, of a record that may be new. Each named field is replaced whole, or removed
 * where its value is null; the others stay.
 */
export interface Merge {
  readonly path: string;
  readonly fields: object;
}

/** The values of all merges by their paths. Of two for the same path the later one holds. */
export function valuesByPath(merges: readonly Merge[]): Record<string, unknown> {
  return Object.fromEntries(
    merges.flatMap(({ path, fields }) =>
      Object.entries(fields).map(([name, value]) => [fieldPath(path, name), value]),
    ),
  );
}

function fieldPath(path: string, name: string): string {
  // Its path would be that of the node, which would lose all other fields.
  if (!joinPath(name)) throw new Error(`A field of ${path} has no name`);
  return joinPath(path, name);
}
