import type { NestResponse } from './nest/nest-requests.ts';
import { HttpError } from './web-requests.ts';

/** The service's error message for the member, if there is one. A lost connection has none. */
export function httpErrorMessage(failure: unknown): string | undefined {
  if (!(failure instanceof HttpError)) return undefined;
  const response = failure.body as Partial<NestResponse> | null;
  return typeof response?.message === 'string' ? response.message : undefined;
}
