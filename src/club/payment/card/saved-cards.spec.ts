import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { SavedCards } from './saved-cards.ts';

const nest = clubSettings.production.nestURL;
const lookUp = `GET ${nest}/qvkids/stripememberId?stripeConnectedAccountId=account&parentKey=sam`;
const create = `POST ${nest}/qvkids/useraccount`;
const list = `GET ${nest}/stripeconnect/cards?accountID=account&custmerID=customer`;
const add = `POST ${nest}/stripeconnect/addcard`;

const sam = { parentMemberKey: 'sam', activityKey: 'tennis', parentClubKey: 'pc', clubKey: 'rs' };
const card = { id: 'one', last4: '4242' };

it.each([
  { when: 'the member has one', answers: [{ ID: 'customer' }], customer: 'customer', asked: 1 },
  { when: 'one is made', answers: [null, { ID: 'customer' }], customer: 'customer', asked: 3 },
  { when: 'none could be made', answers: [{ ID: '' }, null], customer: undefined, asked: 3 },
])('finds $customer when $when', async ({ answers, customer, asked }) => {
  const next = [...answers];
  const sent = mockRequests({
    get [lookUp]() {
      return { status: 200, data: next.shift() };
    },
    [create]: { status: 200 },
  });
  expect(await TestBed.inject(SavedCards).customerAt('account', sam)).toBe(customer);
  expect(sent).toHaveLength(asked);
  if (asked > 1) expect(sent[1]).toEqual({ endpoint: create, body: sam });
});

it.each([
  { where: 'in the data', data: { data: [card] }, cards: [card] },
  { where: 'as the data', data: [card], cards: [card] },
  { where: 'nowhere', data: {}, cards: [] },
  { where: 'not even with data', data: null, cards: [] },
])('reads cards that lie $where', async ({ data, cards }) => {
  mockRequests({ [list]: { status: 200, data } });
  expect(await TestBed.inject(SavedCards).list('account', 'customer')).toEqual(cards);
});

it('does not take a refusal for an empty list', async () => {
  mockRequests({ [list]: { status: 500, data: null, message: 'Not now' } });
  await expect(TestBed.inject(SavedCards).list('account', 'customer')).rejects.toThrow('Not now');
});

it.each([
  { when: 'it says so', answer: { status: 200 }, outcome: { kind: 'added' } },
  {
    when: 'it says why not',
    answer: { status: 400, message: 'Declined' },
    outcome: { kind: 'refused', message: 'Declined' },
  },
  {
    when: 'it does so with a failing status',
    answer: Response.json({ message: 'Declined' }, { status: 400 }),
    outcome: { kind: 'refused', message: 'Declined' },
  },
  {
    when: 'the connection was lost',
    answer: new TypeError('Failed to fetch'),
    outcome: { kind: 'refused', message: undefined },
  },
])('a card is $outcome.kind by the platform when $when', async ({ answer, outcome }) => {
  allowLoggedError('The card was not saved');
  mockRequests({ [add]: answer });
  const asked = { custmerId: 'customer', accountId: 'account', source: 'token' };
  expect(await TestBed.inject(SavedCards).add(asked)).toEqual(outcome);
});
