/**
 * The rows of all records: `build` gives one, several or none for each. A record so odd that it can't
 * be built costs its own rows, with a line in the log, and never the list.
 */
export function safeFlatMap<From, Row extends object>(
  from: readonly From[],
  build: (record: From) => Row | readonly Row[],
): Row[] {
  return from.flatMap((record) => {
    try {
      return build(record);
    } catch (error) {
      console.error('A record is left out', error);
      return [];
    }
  });
}
