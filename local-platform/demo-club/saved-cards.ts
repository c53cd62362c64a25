import { cardCustomerPath } from '../../src/club/kids-app/card-customer.ts';
import { cardAccount } from '../services/cards/card-account.ts';
import { cardDetails, customerPath, savedCardsPath } from '../services/cards/card-store.ts';
import { demoKeys } from './keys.ts';
import { type DemoRecords, listOf } from './records.ts';

const customer = 'customer-sam';

/** The cards that a member has saved: one that pays, one that doesn't, and one with a long name. */
export function savedCards(): DemoRecords {
  return {
    [customerPath(cardAccount.UserId, demoKeys.sam)]: customer,
    [cardCustomerPath(demoKeys.sam, cardAccount.UserId)]: { ID: customer },
    [savedCardsPath(customer)]: listOf('SavedCard', [
      cardDetails('1111', 'Sam Hartley'),
      cardDetails('2222', 'Sam Hartley'),
      cardDetails('3333', 'Anastasia-Rosalind Hartley-Featherstonehaugh'),
    ]),
  };
}
