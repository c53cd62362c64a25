import type { FaultInjection } from '../fault-injection.ts';
import type { Endpoint, Endpoints, ServiceContext, ServiceResponse } from './endpoint.ts';
import { readForm } from './form-body.ts';

/** Answers requests to the web services; others get no answer here. */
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
    const [, service = '', path = '/'] = /^\/([^/]+)(\/.*)?$/.exec(pathname) ?? [];
    if (!Object.hasOwn(this.services, service)) return undefined;

    const name = `${request.method} ${pathname}`;
    const failure = this.faults.current.failing[name];
    if (failure) return sent(refusal(failure, `${name} fails because a test wants it to`));

    const found = endpointAt(this.services[service]!, `${request.method} ${path}`);
    const response = found
      ? await found.endpoint(
          {
            path,
            pathParams: found.stars,
            query: searchParams,
            body: await readBody(request),
            headers: Object.fromEntries(request.headers),
          },
          this.context,
        )
      : refusal(501, `${name} isn't implemented yet`);
    if (response instanceof Response) return response;
    if (response.status === 501) console.warn(`501 ${name}: ${JSON.stringify(response.body)}`);
    return sent(response);
  }
}

/** The endpoint of exactly this address, or the one whose last part or two may be anything. */
function endpointAt(
  endpoints: Endpoints,
  address: string,
): { readonly endpoint: Endpoint; readonly stars: readonly string[] } | undefined {
  const parts = address.split('/');
  for (const free of [0, 1, 2]) {
    const fixed = parts.slice(0, parts.length - free);
    const stars = parts.slice(fixed.length);
    const endpoint = endpoints[[...fixed, ...stars.map(() => '*')].join('/')];
    if (endpoint && stars.every(Boolean)) return { endpoint, stars };
  }
  return undefined;
}

async function readBody(request: Request): Promise<unknown> {
  const text = await request.text();
  const type = request.headers.get('Content-Type') ?? '';
  if (type.startsWith('application/x-www-form-urlencoded')) return readForm(text);
  return text ? JSON.parse(text) : undefined;
}

/** A refusal in the form that the platform's services share. */
function refusal(status: number, message: string): ServiceResponse {
  return { status, body: { status, type: 'ERROR', data: null, message } };
}

function sent({ status = 200, body }: ServiceResponse): Response {
  return Response.json(body, { status });
}
