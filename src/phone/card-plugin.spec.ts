import { cardPlugin } from './card-plugin.ts';

const card = { number: '4242', expMonth: 7, expYear: 2031, cvc: '012', name: 'Sam Hartley' };

it('asks the phone for a token under the key of the account', async () => {
  const asked: unknown[] = [];
  const stripe = {
    setPublishableKey: (key: string, done: () => void) => {
      asked.push(key);
      done();
    },
    createCardToken: (
      given: typeof card,
      done: (token: object) => void,
      fail: (message: string) => void,
    ) => {
      asked.push(given);
      if (given.cvc) done({ id: 'token' });
      else fail('The code is missing');
    },
  };
  vi.stubGlobal('cordova', { plugins: { stripe } });
  expect(await cardPlugin()!('key', card)).toEqual({ kind: 'made', id: 'token' });
  expect(asked).toEqual(['key', card]);
  expect(await cardPlugin()!('key', { ...card, cvc: '' })).toEqual({
    kind: 'refused',
    message: 'The code is missing',
  });
});

it.each([{ cordova: undefined }, { cordova: { plugins: {} } }])(
  'is not there in a shell such as $cordova',
  ({ cordova }) => {
    vi.stubGlobal('cordova', cordova);
    expect(cardPlugin()).toBeUndefined();
  },
);
