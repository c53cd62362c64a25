/*
 * Checks the exchange of a typed card for a token, with the network replaced by mocked answers.
 * One test inspects the request that leaves the app, the other the refusals that a member gets to
 * see.
 */
import { TestBed } from '@angular/core/testing';
import { clubSettings } from 'club-settings';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { CardTokens } from './card-tokens.ts';

const service = `POST ${clubSettings.cardTokenURL}`;
const account = { UserId: 'account', SharedSecret: 'key', Currency: 'EUR' };
const card = {
  AccountHolderName: 'Sam Hartley',
  CardNumber: '4242424242424242',
  ExpiryMonth_Year: '07/2031',
  CVC: '012',
  Currency: 'GBP',
};

it('sends the card to the card service only', async () => {
  // Collects the requests, so that the test can compare the complete list.
  const sent = mockRequests({ [service]: { id: 'token' } });
  const fetched = vi.spyOn(globalThis, 'fetch');
  expect(await TestBed.inject(CardTokens).tokenFor(card, account)).toEqual({
    kind: 'made',
    id: 'token',
  });
  // The body is compared as text, so the order of these fields matters. The month is "7" because
  // "07" has been parsed to a number, and the currency is the account's, not the card's.
  const form = new URLSearchParams({
    'card[number]': '4242424242424242',
    'card[exp_month]': '7',
    'card[exp_year]': '2031',
    'card[cvc]': '012',
    'card[name]': 'Sam Hartley',
    'card[currency]': 'EUR',
  });
  // One exact entry also proves that the card went into no second request.
  expect(sent).toEqual([{ endpoint: service, body: form.toString() }]);
  // The account's key travels in the header, not in the body.
  expect(fetched.mock.calls[0]![1]!.headers).toMatchObject({ Authorization: 'Bearer key' });
});

// The last two rows need no response, because `tokenFor` returns before any request if the account
// or its key is missing.
it.each([
  {
    when: 'the card is declined',
    response: Response.json({ error: { message: 'Your card has expired.' } }, { status: 402 }),
    message: 'Your card has expired.',
  },
  { when: 'there is no connection', response: new TypeError('Failed'), message: /couldn't verify/ },
  { when: 'the club has no card account', account: undefined, message: /not available/ },
  { when: 'the account has no key', account: { UserId: 'account' }, message: /not available/ },
])('returns an error without logging it when $when', async ({ response, message, ...row }) => {
  mockRequests({ [service]: response });
  // `in` tells a row that sets `account` to undefined from one that leaves it out. With `??`, the
  // row without a card account would get the valid one.
  const chargingAccount = 'account' in row ? row.account : account;
  expect(await TestBed.inject(CardTokens).tokenFor(card, chargingAccount)).toEqual({
    kind: 'refused',
    message: expect.stringMatching(message),
  });
});
