/** A web request that waits for the test to call `respond`. */
export interface PendingRequest {
  /** The last part of the path. */
  readonly path: string;
  readonly query: URLSearchParams;
  /** Responds with this data, like the nest service. */
  readonly respond: (data: unknown) => void;
}

/**
 * Use this if the order of responses matters: the test responds to each request itself. Paths in
 * `immediate` get their data immediately. Returns a list that each request is added to.
 */
export function mockPendingRequests(
  immediate: Readonly<Record<string, unknown>> = {},
): readonly PendingRequest[] {
  const requests: PendingRequest[] = [];
  globalThis.fetch = (address) =>
    new Promise((resolve) => {
      const { pathname, searchParams: query } = new URL(String(address), document.baseURI);
      const path = pathname.split('/').pop()!;
      const respond = (data: unknown) => resolve(Response.json({ status: 200, data }));
      requests.push({ path, query, respond });
      if (path in immediate) respond(immediate[path]);
    });
  return requests;
}
