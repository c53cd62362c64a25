/** A card as the card service takes it. */
export interface Card {
  readonly number: string;
  readonly expMonth: number;
  readonly expYear: number;
  readonly cvc: string;
  readonly name: string;
  /** What the card will be charged in: "GBP". */
  readonly currency?: string;
}

/** What stands for a card from then on, or why the card is not taken, for the member to read. */
export type CardToken =
  | { readonly kind: 'made'; readonly id: string }
  | { readonly kind: 'refused'; readonly message: string };

type Fail = (message: string) => void;

/** The part of the phone's plug-in that the app uses. */
interface PlugIn {
  setPublishableKey(key: string, done: () => void, fail: Fail): void;
  createCardToken(card: Card, done: (token: { readonly id: string }) => void, fail: Fail): void;
}

interface Shell {
  readonly cordova?: { readonly plugins?: { readonly stripe?: PlugIn } };
}

/**
 * Hands cards to the card service from the phone itself, under the key of the account that will
 * charge them. Without a value the phone has no plug-in for it, as a browser has none.
 */
export function cardPlugin(): ((accountKey: string, card: Card) => Promise<CardToken>) | undefined {
  const plugIn = (globalThis as Shell).cordova?.plugins?.stripe;
  return (
    plugIn &&
    ((accountKey, card) =>
      new Promise((resolve) => {
        const refuse = (message: string) => resolve({ kind: 'refused', message });
        const make = () =>
          plugIn.createCardToken(card, ({ id }) => resolve({ kind: 'made', id }), refuse);
        plugIn.setPublishableKey(accountKey, make, refuse);
      }))
  );
}
