import type { ServiceResponse } from '../endpoint.ts';

/** All responses of the nest service have this format. */
export function ok(data: unknown, message = ''): ServiceResponse {
  return { body: { status: 200, type: 'SUCCESS', data, message } };
}

export function badRequest(message: string): ServiceResponse {
  return { status: 400, body: { status: 400, type: 'ERROR', data: null, message } };
}
