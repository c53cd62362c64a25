import { type AnyAmount, asMoney, percentage } from '../../money/money.ts';
import { type DiscountEntry, discountLine } from '../../payment/amounts/discounts.ts';

/**
 * The discount for paying several months at once. Undefined if there is none for that many months.
 */
export function monthlyDiscount(
  entries: readonly DiscountEntry[],
  months: number,
  amount: AnyAmount,
): string | undefined {
  const code = months >= 12 ? '102' : months >= 6 ? '101' : months >= 3 ? '100' : undefined;
  const entry = entries.findLast(({ DiscountCode }) => String(DiscountCode) === code);
  const grants = [asMoney(entry?.AbsoluteValue), percentage(entry?.PercentageValue)].some((value) =>
    value?.gt(0),
  );
  return entry && grants ? discountLine(amount, entry)?.DiscountAmount : undefined;
}
