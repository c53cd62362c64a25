import type { Card } from '../../../phone/card-plugin.ts';
import type { Check } from '../../../services/forms/checks.ts';

/** A card as the member types it. It goes to the card service alone and is stored nowhere. */
export interface CardDetails {
  readonly AccountHolderName: string;
  readonly CardNumber: string;
  /** "12/2027" */
  readonly ExpiryMonth_Year: string;
  readonly CVC: string;
  /** What the card will be charged in, unless the account says otherwise. */
  readonly Currency: string;
}

export const emptyCard: CardDetails = {
  AccountHolderName: '',
  CardNumber: '',
  ExpiryMonth_Year: '',
  CVC: '',
  Currency: 'GBP',
};

/** What keeps the card from going to the card service, which checks all the rest itself. */
export function cardChecks(card: CardDetails): readonly Check<keyof CardDetails>[] {
  const missing = 'Please enter all fields';
  return [
    ['AccountHolderName', missing, () => card.AccountHolderName],
    ['CardNumber', missing, () => card.CardNumber],
    ['ExpiryMonth_Year', missing, () => /^\d\d.\d\d/.test(card.ExpiryMonth_Year)],
    ['CVC', missing, () => card.CVC],
  ];
}

/** The card for the card service. A short year stays one: it knows what that means. */
export function cardForService(card: CardDetails, accountCurrency?: string): Card {
  const { AccountHolderName, CardNumber, ExpiryMonth_Year, CVC, Currency } = card;
  return {
    number: CardNumber,
    expMonth: Number.parseInt(ExpiryMonth_Year.slice(0, 2)),
    expYear: Number.parseInt(ExpiryMonth_Year.slice(3, 7)),
    cvc: CVC,
    name: AccountHolderName,
    currency: accountCurrency ?? Currency,
  };
}
