import type { ServiceAnswer } from '../endpoint.ts';

/** The form of every answer of the nest service. */
export function done(data: unknown, message = ''): ServiceAnswer {
  return { body: { status: 200, type: 'SUCCESS', data, message } };
}

export function refused(message: string): ServiceAnswer {
  return { status: 400, body: { status: 400, type: 'ERROR', data: null, message } };
}
