import { once } from 'node:events';
import type { IncomingMessage, RequestListener, Server, ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { pipeline } from 'node:stream/promises';
import { createGzip } from 'node:zlib';
import { StartupError } from './startup-error.ts';

/** Answers the requests that are its own, and leaves the others to the next one. */
type Answerer = (request: Request) => Response | undefined | Promise<Response | undefined>;

/** Listens on the loopback address only and gives the address that browsers use. */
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

/** Lets answerers that know only standard requests and responses serve those of Node. */
export function serve(answerers: readonly Answerer[]): RequestListener {
  return async (incoming, outgoing) => {
    try {
      const answer = await firstAnswer(answerers, await readRequest(incoming));
      await send(answer, outgoing, `${incoming.headers['accept-encoding']}`.includes('gzip'));
    } catch (error) {
      // A browser that goes away in the middle of an answer is no fault.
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

async function firstAnswer(answerers: readonly Answerer[], request: Request): Promise<Response> {
  for (const answerer of answerers) {
    const answer = await answerer(request);
    if (answer) return answer;
  }
  return new Response("There's nothing at this address.", { status: 404 });
}

/** Records are packed on their way, as the cloud does it: a phone gets them in a fraction of the time. */
async function send(answer: Response, outgoing: ServerResponse, isGzipAccepted: boolean) {
  if (answer.type === 'error') {
    outgoing.destroy();
    return;
  }
  const isPacked =
    isGzipAccepted && `${answer.headers.get('Content-Type')}`.startsWith('application/json');
  if (isPacked) answer.headers.set('Content-Encoding', 'gzip');
  outgoing.writeHead(answer.status, Object.fromEntries(answer.headers));
  if (answer.body && isPacked) await pipeline(answer.body, createGzip(), outgoing);
  else if (answer.body) await pipeline(answer.body, outgoing);
  else outgoing.end();
}
