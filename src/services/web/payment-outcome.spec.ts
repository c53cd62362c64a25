import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { NestRequests } from './nest/nest-requests.ts';
import { paymentOutcome, type PaymentOutcome } from './payment-outcome.ts';

const full = 'The group is full';
const json = (status: number, body: object) => Response.json(body, { status });

it.each<{ when: string; response: unknown; outcome: PaymentOutcome }>([
  {
    when: 'the service reports a success',
    response: { status: '200', type: 'SUCCESS' },
    outcome: { kind: 'taken' },
  },
  {
    when: 'the service gives a reason',
    response: { status: 200, type: 'FAILED', message: full },
    outcome: { kind: 'refused', message: full },
  },
  {
    when: 'the service gives a reason with an error status',
    response: json(500, { message: full }),
    outcome: { kind: 'refused', message: full },
  },
  {
    when: 'the request was invalid',
    response: new Response('', { status: 404 }),
    outcome: { kind: 'refused', message: undefined },
  },
  {
    when: 'a gateway timed out',
    response: new Response('<h1>Gateway Timeout</h1>', { status: 504 }),
    outcome: { kind: 'unknown' },
  },
  { when: 'the response is empty', response: new Response(''), outcome: { kind: 'unknown' } },
  {
    when: 'the connection was lost',
    response: new TypeError('Failed to fetch'),
    outcome: { kind: 'unknown' },
  },
  {
    when: 'the service took too long',
    response: new DOMException('The operation timed out', 'TimeoutError'),
    outcome: { kind: 'unknown' },
  },
])('reports a payment as $outcome.kind if $when', async ({ response, outcome }) => {
  allowLoggedError('The payment was not confirmed');
  mockRequests({ 'POST /nest/pay': response });
  const pay = TestBed.inject(NestRequests).post<never>('/pay', {});
  expect(await paymentOutcome(pay)).toEqual(outcome);
});
