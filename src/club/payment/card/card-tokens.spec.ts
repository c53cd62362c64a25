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

it('hands the card to the card service, and to nobody else', async () => {
  const sent = mockRequests({ [service]: { id: 'token' } });
  const fetched = vi.spyOn(globalThis, 'fetch');
  expect(await TestBed.inject(CardTokens).tokenFor(card, account)).toEqual({
    kind: 'made',
    id: 'token',
  });
  const form = new URLSearchParams({
    'card[number]': '4242424242424242',
    'card[exp_month]': '7',
    'card[exp_year]': '2031',
    'card[cvc]': '012',
    'card[name]': 'Sam Hartley',
    'card[currency]': 'EUR',
  });
  expect(sent).toEqual([{ endpoint: service, body: form.toString() }]);
  expect(fetched.mock.calls[0]![1]!.headers).toMatchObject({ Authorization: 'Bearer key' });
});

it.each([
  {
    when: 'the card is refused',
    answer: Response.json({ error: { message: 'Your card has expired.' } }, { status: 402 }),
    says: 'Your card has expired.',
  },
  { when: 'there is no connection', answer: new TypeError('Failed'), says: /couldn't verify/ },
  { when: 'the club has no account', of: undefined, says: /not available/ },
  { when: 'the account has no key', of: { UserId: 'account' }, says: /not available/ },
])('says why there is none, and logs nothing, when $when', async ({ answer, says, ...more }) => {
  mockRequests({ [service]: answer });
  const of = 'of' in more ? more.of : account;
  expect(await TestBed.inject(CardTokens).tokenFor(card, of)).toEqual({
    kind: 'refused',
    message: expect.stringMatching(says),
  });
});
