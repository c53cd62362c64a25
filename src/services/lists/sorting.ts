/** Sorts in ascending order. Equal records keep their order. */
export function sortedByField<T extends object>(records: readonly T[], field: keyof T): T[] {
  return [...records].sort((one, other) => compareValues(one[field], other[field]));
}

/**
 * Numbers that are stored as text compare character by character: "100.00" comes before "25.00".
 * Other texts compare by the rules of the member's language.
 */
function compareValues(one: unknown, other: unknown): number {
  if (!isNumeric(one) && !isNumeric(other)) return String(one).localeCompare(String(other));
  const [first, second] = [one as number, other as number];
  return first > second ? 1 : first < second ? -1 : 0;
}

function isNumeric(value: unknown): boolean {
  return !Number.isNaN(Number(value));
}

const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** Sorts by the first day of texts such as "Mon,Thu". Leaves out records with other texts. */
export function sortedByFirstDay<T extends { readonly Days: string }>(records: readonly T[]): T[] {
  return WEEK.flatMap((day) => records.filter(({ Days }) => Days.split(',')[0] === day));
}
