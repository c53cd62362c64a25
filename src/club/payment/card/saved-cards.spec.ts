/*
 * Runs SavedCards against mocked platform answers, keyed by method and URL. The tests follow a
 * member from finding or creating the customer id, through reading the card list in the shapes it
 * can arrive in, to adding a card. Each one sets up its answers before it injects the service.
 * Failures differ by operation: a failed list must reject, while a failed addition must come back
 * as an outcome.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { SavedCards } from './saved-cards.ts';

const nest = clubSettings.nestURL;
const find = `GET ${nest}/qvkids/stripememberId?stripeConnectedAccountId=account&parentKey=sam`;
const create = `POST ${nest}/qvkids/useraccount`;
const list = `GET ${nest}/stripeconnect/cards?accountID=account&custmerID=customer`;
const add = `POST ${nest}/stripeconnect/addcard`;

const sam = { parentMemberKey: 'sam', activityKey: 'tennis', parentClubKey: 'pc', clubKey: 'rs' };
const card = { id: 'one', last4: '4242' };

it.each([
  {
    when: 'the member has one',
    responses: [{ ID: 'customer' }],
    customer: 'customer',
    requests: 1,
  },
  {
    when: 'one was just created',
    responses: [null, { ID: 'customer' }],
    customer: 'customer',
    requests: 3,
  },
  {
    when: 'none could be created',
    responses: [{ ID: '' }, null],
    customer: undefined,
    requests: 3,
  },
])('returns the customer id when $when: $customer', async ({ responses, customer, requests }) => {
  // A copy, because `shift` below empties the array and would otherwise change the table row
  // itself.
  const next = [...responses];
  const sent = mockRequests({
    // A getter, so that each read takes the next answer from the queue. A fixed value would give
    // the lookup after the creation the same data as the one before it.
    get [find]() {
      return { status: 200, data: next.shift() };
    },
    [create]: { status: 200 },
  });
  expect(await TestBed.inject(SavedCards).findOrCreateCustomer('account', sam)).toBe(customer);
  expect(sent).toHaveLength(requests);
  // The order is lookup, creation, second lookup, so the creation is at index 1. It passes the
  // member on unchanged.
  if (requests > 1) expect(sent[1]).toEqual({ endpoint: create, body: sam });
});

it.each([
  { from: 'a nested list', data: { data: [card] }, cards: [card] },
  { from: 'a plain list', data: [card], cards: [card] },
  { from: 'a response without a list', data: {}, cards: [] },
  { from: 'a response without data', data: null, cards: [] },
])('reads the saved cards from $from', async ({ data, cards }) => {
  mockRequests({ [list]: { status: 200, data } });
  expect(await TestBed.inject(SavedCards).list('account', 'customer')).toEqual(cards);
});

it('fails instead of returning an empty list when the platform reports an error', async () => {
  // Without the status, null data would read as "no cards", as in the last row above. The thrown
  // text is longer, and `toThrow` only looks for this part of it.
  mockRequests({ [list]: { status: 500, data: null, message: 'Not now' } });
  await expect(TestBed.inject(SavedCards).list('account', 'customer')).rejects.toThrow('Not now');
});

it.each([
  { when: 'the platform saves it', response: { status: 200 }, outcome: { kind: 'added' } },
  {
    when: 'the platform gives a reason',
    response: { status: 400, message: 'Declined' },
    outcome: { kind: 'refused', message: 'Declined' },
  },
  {
    when: 'the reason comes with an HTTP error',
    response: Response.json({ message: 'Declined' }, { status: 400 }),
    outcome: { kind: 'refused', message: 'Declined' },
  },
  {
    when: 'the connection is lost',
    response: new TypeError('Failed to fetch'),
    outcome: { kind: 'refused', message: undefined },
  },
])('returns "$outcome.kind" for a new card when $when', async ({ response, outcome }) => {
  // `add` logs this text when the request itself fails, and then returns "refused" instead of
  // rejecting.
  allowLoggedError('The card was not saved');
  mockRequests({ [add]: response });
  const newCard = { custmerId: 'customer', accountId: 'account', source: 'token' };
  expect(await TestBed.inject(SavedCards).add(newCard)).toEqual(outcome);
});
