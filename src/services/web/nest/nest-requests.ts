import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { WebRequests } from '../web-requests.ts';

/** The body of most nest responses, including those that report an error. */
export interface NestResponse<T = unknown> {
  /** 200 for success. Can differ from the HTTP status. */
  readonly status: number;
  /** "SUCCESS" for a successful payment or booking. */
  readonly type?: string;
  readonly data: T;
  /** For the member. */
  readonly message?: string;
}

/**
 * Requests to the platform's nest service. There is a class for the endpoints under each first part
 * of their paths: `/session/…` is in `NestSession`.
 */
@Injectable({ providedIn: 'root' })
export class NestRequests {
  private readonly web = inject(WebRequests);
  private readonly address = clubSettings.nestURL;

  get<T>(path: string, query: Readonly<Record<string, string>> = {}): Promise<T> {
    // Not every service decodes "+" as a space.
    const parameters = new URLSearchParams(query).toString().replaceAll('+', '%20');
    return this.web.get(this.address + path + (parameters && `?${parameters}`));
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

  /** For endpoints that don't respond with JSON. */
  async postForm(path: string, form: object): Promise<void> {
    await this.web.postFormForText(this.address + path, form);
  }
}
