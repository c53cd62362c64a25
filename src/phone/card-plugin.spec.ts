/*
 * Runs `cardPlugin` against a fake Cordova global and checks a made token, a refusal and a missing
 * plugin. The fake records its calls in order and answers at once through the callbacks that it
 * gets.
 */
import { cardPlugin } from './card-plugin.ts';

const card = { number: '4242', expMonth: 7, expYear: 2031, cvc: '012', name: 'Sam Hartley' };

it("gets a card token from the phone's plugin, with the account's key", async () => {
  const calls: unknown[] = [];
  const stripe = {
    setPublishableKey: (key: string, done: () => void) => {
      calls.push(key);
      // The token is requested from this callback, so without the call the promise would never
      // settle.
      done();
    },
    createCardToken: (
      details: typeof card,
      done: (token: object) => void,
      fail: (message: string) => void,
    ) => {
      calls.push(details);
      if (details.cvc) done({ id: 'token' });
      else fail('The code is missing');
    },
  };
  vi.stubGlobal('cordova', { plugins: { stripe } });
  expect(await cardPlugin()!('key', card)).toEqual({ kind: 'made', id: 'token' });
  // The order matters: the key has to be set before the token is created.
  expect(calls).toEqual(['key', card]);
  expect(await cardPlugin()!('key', { ...card, cvc: '' })).toEqual({
    kind: 'refused',
    message: 'The code is missing',
  });
});

it.each([{ cordova: undefined }, { cordova: { plugins: {} } }])(
  'has no plugin if Cordova is $cordova',
  ({ cordova }) => {
    vi.stubGlobal('cordova', cordova);
    expect(cardPlugin()).toBeUndefined();
  },
);
