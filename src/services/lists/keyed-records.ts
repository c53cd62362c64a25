/** A node's children as the database holds them: records by their keys. */
export type KeyedRecords<T> = Readonly<Record<string, T>>;

/** The children as a list. Each is given its key as `Key`, in place. */
export function recordsWithKeys<T extends object>(
  node: KeyedRecords<T> | null | undefined,
): (T & { Key: string })[] {
  return children(node).map(([Key, record]) => Object.assign(record, { Key }));
}

export function recordsWithoutKeys<T>(node: KeyedRecords<T> | null | undefined): T[] {
  return children(node).map(([, record]) => record);
}

function children<T>(node: KeyedRecords<T> | null | undefined): [key: string, child: T][] {
  // A record that was read from a list carries its own key among its fields.
  return Object.entries(node ?? {}).filter(([key]) => key !== '$key');
}
