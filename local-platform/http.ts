import { once } from 'node:events';
import type { IncomingMessage, RequestListener, Server, ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { pipeline } from 'node:stream/promises';
import { CannotStart } from './cannot-start.ts';

/** Answers the requests that are its own, and leaves the others to the next one. */
type Answerer = (request: Request) => Response | undefined | Promise<Response | undefined>;

/** Listens on the loopback address only and gives the address that browsers use. */
export async function listen(server: Server, port: number): Promise<string> {
  server.listen(port, '127.0.0.1');
  try {
    await once(server, 'listening');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    throw new CannotStart(
      `Port ${port} is taken. Set PORT to another one, for example PORT=${port + 1}.`,
    );
  }
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}

/** Lets answerers that know only standard requests and responses serve those of Node. */
export function serve(answerers: readonly Answerer[]): RequestListener {
  return async (incoming, outgoing) => {
    try {
      await send(await firstAnswer(answerers, await readRequest(incoming)), outgoing);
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
  return new Response('There is nothing at this address.', { status: 404 });
}

async function send(answer: Response, outgoing: ServerResponse): Promise<void> {
  if (answer.type === 'error') {
    outgoing.destroy();
    return;
  }
  outgoing.writeHead(answer.status, Object.fromEntries(answer.headers));
  if (answer.body) await pipeline(answer.body, outgoing);
  else outgoing.end();
}
