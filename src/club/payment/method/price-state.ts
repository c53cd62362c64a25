import { type AnyAmount, asMoney, exactSum } from '../../money/money.ts';

/**
 * - "loading": the amount or a charge hasn't loaded yet.
 * - "missing": the club has set no price, or a text such as "on request".
 * - "free": nothing to pay, so no card is needed.
 * - "payable": the member can pay.
 */
export type PriceState = 'loading' | 'missing' | 'free' | 'payable';

/** An undefined `amount` hasn't loaded yet. Any other value without a number is no price. */
export function priceState(amount: AnyAmount, surcharge: AnyAmount): PriceState {
  if (amount === undefined || surcharge === undefined) return 'loading';
  if (!asMoney(amount)) return 'missing';
  return exactSum([amount, surcharge]).gt(0) ? 'payable' : 'free';
}
