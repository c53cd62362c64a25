import { Injectable } from '@angular/core';
import { fetchWithTimeout } from './fetch-with-timeout.ts';
import { formEncoded } from './form-encoding.ts';

/** A response with an error status. */
export class HttpError extends Error {
  readonly status: number;
  /** The body: a parsed value if it is JSON, otherwise text. */
  readonly body: unknown;

  constructor(url: string, status: number, body: unknown) {
    super(`${url} responded with status ${status}`);
    this.status = status;
    this.body = body;
  }
}

type Headers = Readonly<Record<string, string>>;

/**
 * Requests to the platform's web services. There is no automatic retry, because a repeated payment
 * could charge twice.
 */
@Injectable({ providedIn: 'root' })
export class WebRequests {
  async get<T>(url: string): Promise<T> {
    return readJson(await send(url, { method: 'GET' })) as T;
  }

  async post<T>(url: string, body: unknown, headers?: Headers): Promise<T> {
    return readJson(await send(url, withJson('POST', body, headers))) as T;
  }

  /** Ignores the response's body. */
  async postIgnoringResponse(url: string, body: unknown): Promise<void> {
    await send(url, withJson('POST', body));
  }

  async put<T>(url: string, body: unknown): Promise<T> {
    return readJson(await send(url, withJson('PUT', body))) as T;
  }

  /** Some services confirm a deletion with plain text instead of JSON. */
  async delete<T>(url: string): Promise<T> {
    return jsonOrText(await send(url, { method: 'DELETE' })) as T;
  }

  /** For services that respond to a form with JSON. */
  async submitForm<T>(url: string, form: object, headers?: Headers): Promise<T> {
    return readJson(await this.postFormForText(url, form, headers)) as T;
  }

  /** For services that respond to a form with plain text. */
  postFormForText(url: string, form: object, headers?: Headers): Promise<string> {
    return send(url, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8',
        ...headers,
      },
      body: formEncoded(form),
    });
  }

  /**
   * Call this after a request that failed without a response. Without CORS headers, a request that
   * reached the service looks like a lost connection. This only checks that the service's server
   * can be reached. It doesn't repeat the request.
   */
  async isReachableDespiteCors(url: string): Promise<boolean> {
    const { origin } = new URL(url, document.baseURI);
    if (origin === location.origin) return false;
    const request = { method: 'HEAD', mode: 'no-cors', cache: 'no-store' } as const;
    return fetchWithTimeout(origin, request).then(
      () => true,
      () => false,
    );
  }
}

function withJson(method: string, body: unknown, headers = {}): RequestInit {
  return {
    method,
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  };
}

async function send(url: string, request: RequestInit): Promise<string> {
  const response = await fetchWithTimeout(url, request);
  const text = await response.text();
  if (!response.ok) throw new HttpError(url, response.status, jsonOrText(text));
  return text;
}

function readJson(text: string): unknown {
  return text === '' ? null : JSON.parse(text);
}

function jsonOrText(text: string): unknown {
  try {
    return readJson(text);
  } catch {
    return text;
  }
}
