import { asMoney } from '../../../src/club/money/money.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf } from '../fields.ts';

/**
 * Formats the amount as "£12.50". If it isn't an amount, or without a valid currency code, returns
 * it unchanged.
 */
export function price(amount: string, currency: string): string {
  const money = asMoney(amount);
  if (!money || !/^[a-z]{3}$/i.test(currency)) return amount;
  return new Intl.NumberFormat('en-GB', { style: 'currency', currency }).format(money.toNumber());
}

/** The code of the club's currency: "GBP". */
export function clubCurrency(database: RecordTree, parentClub: string): string {
  const [currency] = Object.values(fieldsOf(database.read(`Currency/Type2/${parentClub}`)));
  return textOf(fieldsOf(currency)['CurrencyCode']);
}
