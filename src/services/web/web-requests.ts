import { Injectable } from '@angular/core';
import { formEncoded } from './form-encoding.ts';

/** A web service answered with a failing status. Its answer, when it could be read, says why. */
export class HttpError extends Error {
  readonly status: number;
  readonly answer: unknown;

  constructor(url: string, status: number, answer: unknown) {
    super(`${url} answered ${status}`);
    this.status = status;
    this.answer = answer;
  }
}

type Headers = Readonly<Record<string, string>>;

/**
 * Requests to the platform's web services. They have no time-out and are never repeated by
 * themselves: a repeated payment could charge twice.
 */
@Injectable({ providedIn: 'root' })
export class WebRequests {
  async get<T>(url: string): Promise<T> {
    return readJson(await send(url, { method: 'GET' })) as T;
  }

  async post<T>(url: string, body: unknown, headers?: Headers): Promise<T> {
    return readJson(await send(url, withJson('POST', body, headers))) as T;
  }

  /** For a service whose answer says no more than that it has come. */
  async tell(url: string, body: unknown): Promise<void> {
    await send(url, withJson('POST', body));
  }

  async put<T>(url: string, body: unknown): Promise<T> {
    return readJson(await send(url, withJson('PUT', body))) as T;
  }

  /** Some services confirm it with a word that is no JSON. */
  async delete<T>(url: string): Promise<T> {
    return jsonOrText(await send(url, { method: 'DELETE' })) as T;
  }

  /** For a service that answers a form with JSON. */
  async submitForm<T>(url: string, form: object, headers?: Headers): Promise<T> {
    return readJson(await this.postFormForText(url, form, headers)) as T;
  }

  /** Gives the answer's text: not every service that takes forms answers with JSON. */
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
   * Whether a request that failed without an answer has reached its service all the same: a browser
   * hides the answers of a service that doesn't name this page's address, and fails as it does
   * without a connection. Only asks whether the service is there, and repeats nothing.
   */
  async isReachableDespiteCors(url: string): Promise<boolean> {
    const { origin } = new URL(url, document.baseURI);
    if (origin === location.origin) return false;
    const question = { method: 'HEAD', mode: 'no-cors', cache: 'no-store' } as const;
    return fetch(origin, question).then(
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
  const response = await fetch(url, request);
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
