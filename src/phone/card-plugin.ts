export interface Card {
  readonly number: string;
  readonly expMonth: number;
  readonly expYear: number;
  readonly cvc: string;
  readonly name: string;
  /** The currency of the payment: "GBP". */
  readonly currency?: string;
}

/** A token to use in place of the card's details, or an error message for the member. */
export type CardToken =
  | { readonly kind: 'made'; readonly id: string }
  | { readonly kind: 'refused'; readonly message: string };

type Fail = (message: string) => void;

/** The methods of the phone's Stripe plugin that the app uses. */
interface StripePlugin {
  setPublishableKey(key: string, done: () => void, fail: Fail): void;
  createCardToken(card: Card, done: (token: { readonly id: string }) => void, fail: Fail): void;
}

interface Shell {
  readonly cordova?: { readonly plugins?: { readonly stripe?: StripePlugin } };
}

/**
 * Creates a card token with the phone's plugin for the card service. `accountKey` belongs to the
 * account that will charge the card. Undefined in browsers and on phones without the plugin.
 */
export function cardPlugin(): ((accountKey: string, card: Card) => Promise<CardToken>) | undefined {
  const plugin = (globalThis as Shell).cordova?.plugins?.stripe;
  return (
    plugin &&
    ((accountKey, card) =>
      new Promise((resolve) => {
        const fail = (message: string) => resolve({ kind: 'refused', message });
        const createToken = () =>
          plugin.createCardToken(card, ({ id }) => resolve({ kind: 'made', id }), fail);
        plugin.setPublishableKey(accountKey, createToken, fail);
      }))
  );
}
