/** An undefined field counts as missing. */
export function deepEqual(one: unknown, other: unknown): boolean {
  // `Object.is` treats NaN as equal to itself. Null compared with a record also ends here, as
  // false.
  if (!isRecord(one) || !isRecord(other)) return Object.is(one, other);
  return (
    Object.keys(one).every((field) => deepEqual(one[field], other[field])) &&
    Object.keys(other).every((field) => field in one || other[field] === undefined)
  );
}

/**
 * Arrays pass too, and are compared index by index.
 */
function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null;
}
