import Big from 'big.js';
import {
  type Amount,
  type AnyAmount,
  asMoney,
  normalisedAmount,
  percentage,
  shownAmount,
} from '../../money/money.ts';

/** A discount in the record of a club, an activity or a session. */
export interface DiscountEntry {
  DiscountCode?: string | number;
  DiscountName?: string;
  AbsoluteValue?: Amount;
  /** "10" means 10%. */
  PercentageValue?: Amount;
  IsActive?: boolean;
}

/** One discount taken off an amount. */
export interface DiscountLine {
  readonly Label: string;
  /** The price after the discount. It isn't rounded, because the next discount applies to it. */
  readonly Fee: string;
  /** As the club has set it: "5", or "10 %". */
  readonly ValueOfDeduction: string;
  /** The amount deducted. */
  readonly DiscountAmount: string;
  readonly DiscountType: 'Absolute' | 'Percentage';
}

/**
 * Applies a discount to an amount. If it has both a fixed amount and a percentage, the smaller
 * deduction counts. Returns undefined if it has neither, or if there is no amount.
 */
export function discountLine(amount: AnyAmount, entry: DiscountEntry): DiscountLine | undefined {
  const base = asMoney(amount);
  if (!base) return undefined;
  const sum = granted(asMoney(entry.AbsoluteValue));
  const percent = granted(percentage(entry.PercentageValue));
  const share = percent && base.times(percent).div(100);
  if (sum && (!share || sum.lt(share))) {
    return line(entry, base, sum, 'Absolute', normalisedAmount(entry.AbsoluteValue));
  }
  return share && line(entry, base, share, 'Percentage', `${percentText(entry)} %`);
}

/** Ignores negative discounts, which would raise the price. */
function granted(discount: Big | undefined): Big | undefined {
  return discount?.gte(0) ? discount : undefined;
}

/** Keeps the number of decimals: "10.0%" becomes "10.0". */
function percentText({ PercentageValue }: DiscountEntry): string {
  return normalisedAmount(`${PercentageValue ?? ''}`.replace('%', ''));
}

function line(
  entry: DiscountEntry,
  base: Big,
  deducted: Big,
  DiscountType: DiscountLine['DiscountType'],
  ValueOfDeduction: string,
): DiscountLine {
  // The discount can be higher than the price.
  const taken = deducted.gt(base) ? base : deducted;
  return {
    Label: entry.DiscountName ?? '',
    Fee: base.minus(taken).toString(),
    ValueOfDeduction,
    DiscountAmount: taken.toFixed(2),
    DiscountType,
  };
}

/** Text for a card: "less 10%", or "less £5.00". */
export function deductionText(valueOfDeduction: string, currencySymbol: string): string {
  const [value, ...unit] = valueOfDeduction.split(' ');
  return unit.includes('%') ? `less ${value}%` : `less ${shownAmount(value, currencySymbol)}`;
}
