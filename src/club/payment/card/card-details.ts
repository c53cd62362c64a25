import type { Card } from '../../../phone/card-plugin.ts';
import type { Check } from '../../../services/forms/checks.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';

/** A card as the member types it. It is only sent to the card service, and never stored. */
export interface CardDetails {
  readonly AccountHolderName: string;
  readonly CardNumber: string;
  /** "12/2027" */
  readonly ExpiryMonth_Year: string;
  readonly CVC: string;
  /** Used if the account that charges the card doesn't name a currency. */
  readonly Currency: string;
}

export const emptyCard: CardDetails = {
  AccountHolderName: '',
  CardNumber: '',
  ExpiryMonth_Year: '',
  CVC: '',
  Currency: 'GBP',
};

/** Finds missing fields. The card service validates everything else. */
export function cardChecks(card: CardDetails): readonly Check<keyof CardDetails>[] {
  const missing = 'Please enter all fields';
  return [
    ['AccountHolderName', missing, () => card.AccountHolderName],
    ['CardNumber', missing, () => card.CardNumber],
    ['ExpiryMonth_Year', missing, () => /^\d\d.\d\d/.test(card.ExpiryMonth_Year)],
    ['CVC', missing, () => card.CVC],
  ];
}

/** Converts the card for the card service, which also accepts years with two digits. */
export function cardForService(card: CardDetails, accountCurrency?: string): Card {
  const { AccountHolderName, CardNumber, ExpiryMonth_Year, CVC, Currency, ...rest } = card;
  rest satisfies NoFieldsLeft;
  return {
    number: CardNumber,
    expMonth: Number.parseInt(ExpiryMonth_Year.slice(0, 2)),
    expYear: Number.parseInt(ExpiryMonth_Year.slice(3, 7)),
    cvc: CVC,
    name: AccountHolderName,
    currency: accountCurrency ?? Currency,
  };
}
