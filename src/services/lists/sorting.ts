/** The records in ascending order of a field; equal ones keep their order. */
export function sortedByField<T extends object>(records: readonly T[], field: keyof T): T[] {
  return [...records].sort((one, other) => compareValues(one[field], other[field]));
}

/**
 * Numbers, also those written as text, compare as they are stored: two texts character by
 * character, so that "100.00" comes before "25.00". Other texts compare as people sort names.
 */
function compareValues(one: unknown, other: unknown): number {
  if (!readsAsNumber(one) && !readsAsNumber(other)) return `${one}`.localeCompare(`${other}`);
  const [first, second] = [one as number, other as number];
  return first > second ? 1 : first < second ? -1 : 0;
}

function readsAsNumber(value: unknown): boolean {
  return !Number.isNaN(Number(value));
}

const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** From Monday to Sunday by the first of each record's days, "Mon,Thu"; other texts drop out. */
export function sortedByFirstDay<T extends { readonly Days: string }>(records: readonly T[]): T[] {
  return WEEK.flatMap((day) => records.filter(({ Days }) => Days.split(',')[0] === day));
}
