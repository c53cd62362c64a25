/** The record without the fields, at any depth, that hold no value: the database would refuse them. */
export function withoutNullish<T extends object>(record: T): Partial<T> {
  const filled = Object.entries(record)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? withoutNullish(value) : value]);
  return Object.fromEntries(filled) as Partial<T>;
}

/** Whether each field holds a value, also an empty text. */
export function hasAllValues(record: object): boolean {
  return Object.values(record).every((value) => value !== undefined && value !== null);
}
