import { TestBed } from '@angular/core/testing';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { mockRequests } from '../../testing/mock-requests.ts';
import { NestRequests } from './nest/nest-requests.ts';
import { paymentOutcome, type PaymentOutcome } from './payment-outcome.ts';

const full = 'The group is full';
const json = (status: number, body: object) => Response.json(body, { status });

it.each<{ when: string; answer: unknown; outcome: PaymentOutcome }>([
  {
    when: 'the service says so',
    answer: { status: '200', type: 'SUCCESS' },
    outcome: { kind: 'taken' },
  },
  {
    when: 'the service says why not',
    answer: { status: 200, type: 'FAILED', message: full },
    outcome: { kind: 'refused', message: full },
  },
  {
    when: 'it does so with a failing status',
    answer: json(500, { message: full }),
    outcome: { kind: 'refused', message: full },
  },
  {
    when: 'the request was wrong',
    answer: new Response('', { status: 404 }),
    outcome: { kind: 'refused', message: undefined },
  },
  {
    when: 'a gateway gave up on the service',
    answer: new Response('<h1>Gateway Timeout</h1>', { status: 504 }),
    outcome: { kind: 'unknown' },
  },
  { when: 'the answer is empty', answer: new Response(''), outcome: { kind: 'unknown' } },
  {
    when: 'the connection was lost',
    answer: new TypeError('Failed to fetch'),
    outcome: { kind: 'unknown' },
  },
])('is $outcome.kind when $when', async ({ answer, outcome }) => {
  allowLoggedError('The payment was not confirmed');
  mockRequests({ 'POST /nest/pay': answer });
  const pay = TestBed.inject(NestRequests).post<never>('/pay', {});
  expect(await paymentOutcome(pay)).toEqual(outcome);
});
