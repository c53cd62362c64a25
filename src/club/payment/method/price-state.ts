import { type Amount, decimal } from '../../money/money.ts';

/**
 * - "loading": the amount or a charge hasn't loaded yet.
 * - "missing": the club has set no price, or a text such as "on request".
 * - "free": nothing to pay, so no card is needed.
 * - "payable": the member can pay.
 */
export type PriceState = 'loading' | 'missing' | 'free' | 'payable';

/** An undefined `amount` hasn't loaded yet. Any other value without a number is no price. */
export function priceState(amount: Amount, surcharge: Amount): PriceState {
  if (amount === undefined || surcharge === undefined) return 'loading';
  const price = decimal(amount);
  if (!price) return 'missing';
  return price.plus(decimal(surcharge) ?? 0).gt(0) ? 'payable' : 'free';
}
