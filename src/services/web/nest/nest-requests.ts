import { inject, Injectable } from '@angular/core';
import { environment } from '../../settings/environment.ts';
import { WebRequests } from '../web-requests.ts';

/** How the nest service answers, also when it refuses. */
export interface NestResponse<T = unknown> {
  /** 200 when the request went through. */
  readonly status: number;
  /** "SUCCESS" when a payment or booking went through. */
  readonly type?: string;
  readonly data: T;
  /** For the member to read. */
  readonly message?: string;
}

/**
 * Requests to the platform's nest service. Its endpoints lie in classes of their own, one for each
 * first part of their paths: `/session/…` in `NestSession`.
 */
@Injectable({ providedIn: 'root' })
export class NestRequests {
  private readonly web = inject(WebRequests);
  private readonly address = environment.nestURL;

  get<T>(path: string, query: Readonly<Record<string, string>> = {}): Promise<T> {
    // A blank goes out as %20, which every service reads.
    const asked = new URLSearchParams(query).toString().replaceAll('+', '%20');
    return this.web.get(this.address + path + (asked && `?${asked}`));
  }

  post<T>(path: string, body: object): Promise<T> {
    return this.web.post(this.address + path, body);
  }

  put<T>(path: string, body: object): Promise<T> {
    return this.web.put(this.address + path, body);
  }

  delete<T>(path: string): Promise<T> {
    return this.web.delete(this.address + path);
  }

  submitForm<T>(path: string, form: object): Promise<T> {
    return this.web.submitForm(this.address + path, form);
  }

  /** For an endpoint that doesn't answer with JSON. */
  async postForm(path: string, form: object): Promise<void> {
    await this.web.postFormForText(this.address + path, form);
  }
}
