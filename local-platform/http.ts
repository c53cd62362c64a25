import { once } from 'node:events';
import type {
  IncomingHttpHeaders,
  IncomingMessage,
  RequestListener,
  Server,
  ServerResponse,
} from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { pipeline } from 'node:stream/promises';
import { createGzip } from 'node:zlib';
import { StartupError } from './startup-error.ts';

/** Returns undefined for requests that the next handler should take. */
type Handler = (request: Request) => Response | undefined | Promise<Response | undefined>;

/** Returns the origin for browsers. Other machines can't connect to a loopback address. */
export async function listen(server: Server, port: number): Promise<string> {
  server.listen(port, '127.0.0.1');
  try {
    await once(server, 'listening');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    throw new StartupError(
      `Port ${port} is in use. Choose another, for example: PORT=${port + 1} npm start`,
    );
  }
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}

const localNames = ['localhost', '127.0.0.1'];

/**
 * False for requests from other websites. Any website that a developer visits could otherwise read
 * and change the records. Some give this machine a name of their own, which is then in `Host`.
 */
export function isLocalRequest({ host, origin }: IncomingHttpHeaders): boolean {
  return [`http://${host}`, origin ?? 'http://localhost'].every(
    (address) => URL.canParse(address) && localNames.includes(new URL(address).hostname),
  );
}

/** Serves Node's requests with handlers that use the standard `Request` and `Response`. */
export function serve(handlers: readonly Handler[]): RequestListener {
  return async (incoming, outgoing) => {
    try {
      const response = isLocalRequest(incoming.headers)
        ? await firstResponse(handlers, await readRequest(incoming))
        : new Response('Please use "localhost" in the address.', { status: 403 });
      await send(response, outgoing, `${incoming.headers['accept-encoding']}`.includes('gzip'));
    } catch (error) {
      // Some of the response was sent, so the browser has most likely closed the connection.
      if (outgoing.headersSent) return;
      console.error(`${incoming.method} ${incoming.url} failed:`, error);
      outgoing.writeHead(500).end();
    }
  };
}

async function readRequest(incoming: IncomingMessage): Promise<Request> {
  const { method, url, headers } = incoming;
  const hasBody = method !== 'GET' && method !== 'HEAD';
  return new Request(`http://localhost${url}`, {
    method,
    headers: headers as Record<string, string>,
    body: hasBody ? new Uint8Array(await buffer(incoming)) : null,
  });
}

async function firstResponse(handlers: readonly Handler[], request: Request): Promise<Response> {
  for (const handler of handlers) {
    const response = await handler(request);
    if (response) return response;
  }
  return new Response("There's nothing at this address.", { status: 404 });
}

/** Compresses JSON, as the cloud does. Large records reach phones much faster. */
async function send(response: Response, outgoing: ServerResponse, isGzipAccepted: boolean) {
  // `Response.error()` simulates a lost connection.
  if (response.type === 'error') {
    outgoing.destroy();
    return;
  }
  const isCompressed =
    isGzipAccepted && `${response.headers.get('Content-Type')}`.startsWith('application/json');
  if (isCompressed) response.headers.set('Content-Encoding', 'gzip');
  outgoing.writeHead(response.status, Object.fromEntries(response.headers));
  if (response.body && isCompressed) await pipeline(response.body, createGzip(), outgoing);
  else if (response.body) await pipeline(response.body, outgoing);
  else outgoing.end();
}
