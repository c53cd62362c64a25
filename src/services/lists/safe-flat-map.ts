/**
 * Turns records into rows. `build` returns one, several or none for each record. If it throws, that
 * record is logged and skipped, and the rest of the list still shows.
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
