/** Records by their keys, as the database returns them. */
export type KeyedRecords<T> = Readonly<Record<string, T>>;

/** Adds the key to each record itself, as `Key`. */
export function recordsWithKeys<T extends object>(
  node: KeyedRecords<T> | null | undefined,
): (T & { Key: string })[] {
  return children(node).map(([Key, record]) => Object.assign(record, { Key }));
}

export function recordsWithoutKeys<T>(node: KeyedRecords<T> | null | undefined): T[] {
  return children(node).map(([, record]) => record);
}

function children<T>(node: KeyedRecords<T> | null | undefined): [key: string, child: T][] {
  // Records from a list contain their own key as a field.
  return Object.entries(node ?? {}).filter(([key]) => key !== '$key');
}
