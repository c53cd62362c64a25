/*
 * Turns an HTTP request into a call of one endpoint function, and the function's result back into
 * an HTTP response. The first path segment picks the service, and the method with the rest of the
 * path picks the endpoint. A fault that a test has switched on is answered before that lookup, so
 * the endpoint doesn't run. Endpoints return either a status and body, which go out as JSON, or a
 * finished `Response`.
 */
import type { FaultInjection } from '../fault-injection.ts';
import type { Endpoint, Endpoints, ServiceContext, ServiceResponse } from './endpoint.ts';
import { readForm } from './form-body.ts';

/** Passes requests to the web services. Returns undefined for all other paths. */
export class ServiceRouter {
  private readonly services: Readonly<Record<string, Endpoints>>;
  private readonly context: ServiceContext;
  private readonly faults: FaultInjection;

  constructor(
    services: Readonly<Record<string, Endpoints>>,
    context: ServiceContext,
    faults: FaultInjection,
  ) {
    this.services = services;
    this.context = context;
    this.faults = faults;
  }

  async handle(request: Request): Promise<Response | undefined> {
    const { pathname, searchParams } = new URL(request.url);
    // `/nest/session/x` gives the service `nest` and the path `/session/x`. `/graphql` alone gives
    // the path `/`.
    const [, service = '', path = '/'] = /^\/([^/]+)(\/.*)?$/.exec(pathname) ?? [];
    if (!Object.hasOwn(this.services, service)) return undefined;

    const name = `${request.method} ${pathname}`;
    // Faults are keyed by the full path with the service, unlike the endpoint address below, which
    // leaves the service out.
    const failure = this.faults.current.failing[name];
    if (failure)
      return jsonResponse(errorResponse(failure, `${name} fails because a test asks for it`));

    const match = findEndpoint(this.services[service]!, `${request.method} ${path}`);
    const response = match
      ? await match.endpoint(
          {
            path,
            pathParams: match.pathParams,
            query: searchParams,
            body: await readBody(request),
            headers: Object.fromEntries(request.headers),
          },
          this.context,
        )
      : errorResponse(501, `${name} isn't implemented yet`);
    if (response instanceof Response) return response;
    if (response.status === 501) console.warn(`501 ${name}: ${JSON.stringify(response.body)}`);
    return jsonResponse(response);
  }
}

/** Prefers an exact match. Otherwise, the endpoint's last one or two parts can be stars. */
function findEndpoint(
  endpoints: Endpoints,
  address: string,
): { readonly endpoint: Endpoint; readonly pathParams: readonly string[] } | undefined {
  const parts = address.split('/');
  for (const starCount of [0, 1, 2]) {
    const fixed = parts.slice(0, parts.length - starCount);
    const pathParams = parts.slice(fixed.length);
    const endpoint = endpoints[[...fixed, ...pathParams.map(() => '*')].join('/')];
    if (endpoint && pathParams.every(Boolean)) return { endpoint, pathParams };
  }
  return undefined;
}

async function readBody(request: Request): Promise<unknown> {
  const text = await request.text();
  const type = request.headers.get('Content-Type') ?? '';
  // Compares only the start, because a charset may follow the type.
  if (type.startsWith('application/x-www-form-urlencoded')) return readForm(text);
  return text ? JSON.parse(text) : undefined;
}

/** The services share this format for errors. */
function errorResponse(status: number, message: string): ServiceResponse {
  return { status, body: { status, type: 'ERROR', data: null, message } };
}

function jsonResponse({ status = 200, body }: ServiceResponse): Response {
  return Response.json(body, { status });
}
