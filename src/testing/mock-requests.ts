export interface SentRequest {
  /** "POST /nest/superadmin/device" */
  readonly endpoint: string;
  /** A JSON body as the value it held, a form as its text. */
  readonly body: unknown;
}

/**
 * Answers every web request of a test from a table by endpoint: with a value as JSON, with a
 * `Response`, or with an `Error` for a request that fails. Gives the list that the requests go to.
 */
export function mockRequests(answers: Readonly<Record<string, unknown>>): readonly SentRequest[] {
  const sent: SentRequest[] = [];
  globalThis.fetch = async (address, request = {}) => {
    const endpoint = `${request.method ?? 'GET'} ${String(address)}`;
    sent.push({ endpoint, body: bodyOf(request) });
    if (!Object.hasOwn(answers, endpoint)) return new Response('', { status: 501 });
    const answer = answers[endpoint];
    if (answer instanceof Error) throw answer;
    return answer instanceof Response ? answer.clone() : Response.json(answer);
  };
  return sent;
}

/** An action of the e-mail service, such as "CourtBookingMail". */
export function emailEndpoint(name: string): string {
  return `POST /email/umbraco/surface/CorvantisSurface/${name}`;
}

/** Where the e-mail service takes what it pushes to the phones of the staff. */
export const staffPushEndpoint = emailEndpoint('CreatePlatformEndpointAndPushNotification/');

/** The fields of a form that was sent. */
export function formOf(request: SentRequest | undefined): Record<string, string> {
  return Object.fromEntries(new URLSearchParams(request?.body as string | undefined));
}

/** The fields of every form that went to the endpoint. */
export function formsTo(sent: readonly SentRequest[], endpoint: string): Record<string, string>[] {
  return sent.filter((request) => request.endpoint === endpoint).map(formOf);
}

function bodyOf({ headers, body }: RequestInit): unknown {
  if (typeof body !== 'string') return undefined;
  const isJson = new Headers(headers).get('content-type')?.includes('json');
  return isJson ? JSON.parse(body) : body;
}
