export interface SentRequest {
  /** "POST /nest/superadmin/device" */
  readonly endpoint: string;
  /** Parsed if it is JSON. A form is text. */
  readonly body: unknown;
}

/**
 * Mocks all web requests. `responses` has a value to send as JSON, a `Response` or an `Error` for
 * each endpoint, or a promise of one. Other endpoints respond with status 501. Returns a list that
 * each request is added to.
 */
export function mockRequests(responses: Readonly<Record<string, unknown>>): readonly SentRequest[] {
  const sent: SentRequest[] = [];
  globalThis.fetch = async (address, request = {}) => {
    const endpoint = `${request.method ?? 'GET'} ${String(address)}`;
    sent.push({ endpoint, body: bodyOf(request) });
    if (!Object.hasOwn(responses, endpoint)) return new Response('', { status: 501 });
    const prepared = responses[endpoint];
    const response = prepared instanceof Promise ? await prepared : prepared;
    if (response instanceof Error) throw response;
    return response instanceof Response ? response.clone() : Response.json(response);
  };
  return sent;
}

/** `name` is an action of the email service: "CourtBookingMail" */
export function emailEndpoint(name: string): string {
  return `POST /email/umbraco/surface/CorvantisSurface/${name}`;
}

/** The email service also sends push notifications to the club's staff. */
export const staffPushEndpoint = emailEndpoint('CreatePlatformEndpointAndPushNotification/');

/** Parses the form in a request. */
export function parseForm(request: SentRequest | undefined): Record<string, string> {
  return Object.fromEntries(new URLSearchParams(request?.body as string | undefined));
}

/** Parses all forms that were sent to the endpoint. */
export function parseFormsTo(
  sent: readonly SentRequest[],
  endpoint: string,
): Record<string, string>[] {
  return sent.filter((request) => request.endpoint === endpoint).map(parseForm);
}

function bodyOf({ headers, body }: RequestInit): unknown {
  if (typeof body !== 'string') return undefined;
  const isJson = new Headers(headers).get('content-type')?.includes('json');
  return isJson ? JSON.parse(body) : body;
}
