/** A web request that waits until the test answers it. */
export interface PendingRequest {
  /** The last part of its address. */
  readonly path: string;
  readonly query: URLSearchParams;
  /** As the nest service does. */
  readonly answer: (data: unknown) => void;
}

/**
 * Leaves it to the test which answer comes first. Gives the list that the requests go to; those that
 * the table names by their path are answered at once.
 */
export function mockPendingRequests(
  atOnce: Readonly<Record<string, unknown>> = {},
): readonly PendingRequest[] {
  const asked: PendingRequest[] = [];
  globalThis.fetch = (address) =>
    new Promise((resolve) => {
      const { pathname, searchParams: query } = new URL(String(address), document.baseURI);
      const path = pathname.split('/').pop()!;
      const answer = (data: unknown) => resolve(Response.json({ status: 200, data }));
      asked.push({ path, query, answer });
      if (path in atOnce) answer(atOnce[path]);
    });
  return asked;
}
