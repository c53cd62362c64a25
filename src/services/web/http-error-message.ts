import type { NestResponse } from './nest/nest-requests.ts';
import { HttpError } from './web-requests.ts';

/** What a web service says to the member about its refusal; none for a lost connection. */
export function httpErrorMessage(failure: unknown): string | undefined {
  if (!(failure instanceof HttpError)) return undefined;
  const answer = failure.answer as Partial<NestResponse> | null;
  return typeof answer?.message === 'string' ? answer.message : undefined;
}
