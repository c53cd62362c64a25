/** Milliseconds. Without a limit, a lost response would block the app for ever. */
const REQUEST_TIMEOUT = 60_000;

/**
 * Rejects if the response takes too long. The outcome is unknown then: the service may still have
 * done what it was asked.
 */
export function fetchWithTimeout(address: RequestInfo | URL, request?: RequestInit) {
  return fetch(address, { ...request, signal: AbortSignal.timeout(REQUEST_TIMEOUT) });
}
