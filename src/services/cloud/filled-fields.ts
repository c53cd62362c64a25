/** The record without its fields that hold no value, which the database would refuse. */
export function filledFields<T extends object>(record: T): Partial<T> {
  const filled = Object.entries(record).filter(([, value]) => value !== undefined && value !== null);
  return Object.fromEntries(filled) as Partial<T>;
}
