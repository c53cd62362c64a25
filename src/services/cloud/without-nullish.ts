/** Removes null and undefined fields at any depth. The database doesn't accept undefined ones. */
export function withoutNullish<T extends object>(record: T): Partial<T> {
  const filled = Object.entries(record)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? withoutNullish(value) : value]);
  return Object.fromEntries(filled) as Partial<T>;
}

/** Whether no field is null or undefined. Empty texts count as values. */
export function hasAllValues(record: object): boolean {
  return Object.values(record).every((value) => value !== undefined && value !== null);
}
