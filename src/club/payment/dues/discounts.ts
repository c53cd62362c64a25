import Big from 'big.js';
import { type Amount, decimal } from '../../money/money.ts';

/** A discount as a club, an activity or a session grants it. */
export interface DiscountEntry {
  DiscountCode?: string | number;
  DiscountName?: string;
  AbsoluteValue?: Amount;
  /** In per cent. */
  PercentageValue?: Amount;
  IsActive?: boolean;
}

/** One discount taken off an amount. */
export interface DiscountLine {
  readonly Label: string;
  /** What is left after it, not rounded: the next discount goes on from there. */
  readonly Fee: string;
  /** As the club has set it: "5", or "10 %". */
  readonly ValueOfDeduction: string;
  /** What it takes off. */
  readonly DiscountAmount: string;
  readonly DiscountType: 'Absolute' | 'Percentage';
}

/**
 * Takes a discount off an amount. An entry that names both a sum and a percentage deducts the
 * smaller of the two. No value for an entry that names neither.
 */
export function discountLine(amount: Amount, entry: DiscountEntry): DiscountLine | undefined {
  const base = decimal(amount);
  if (!base) return undefined;
  const sum = granted(entry.AbsoluteValue);
  const percentage = granted(entry.PercentageValue);
  const share = percentage && base.times(percentage).div(100);
  if (sum && (!share || sum.lt(share))) {
    return line(entry, base, sum, 'Absolute', figure(entry.AbsoluteValue));
  }
  return share && line(entry, base, share, 'Percentage', `${figure(entry.PercentageValue)} %`);
}

/** What would make a price higher is no discount. */
function granted(value: Amount): Big | undefined {
  const discount = decimal(figure(value));
  return discount?.gte(0) ? discount : undefined;
}

/** The figure as the club has typed it, "5.00", without the sign of "£5.00" or "10%". */
function figure(value: Amount): string {
  return `${value ?? ''}`.replace(/[\p{Sc}%\s]/gu, '');
}

function line(
  entry: DiscountEntry,
  base: Big,
  deducted: Big,
  DiscountType: DiscountLine['DiscountType'],
  ValueOfDeduction: string,
): DiscountLine {
  // A small price can be less than what the club takes off.
  const taken = deducted.gt(base) ? base : deducted;
  return {
    Label: entry.DiscountName ?? '',
    Fee: base.minus(taken).toString(),
    ValueOfDeduction,
    DiscountAmount: taken.toFixed(2),
    DiscountType,
  };
}

/** How a discount reads on a card: "less10%", or "less £5". */
export function deductionText(valueOfDeduction: string, currencySymbol: string): string {
  const [value, ...unit] = valueOfDeduction.split(' ');
  return unit.includes('%') ? `less${value}%` : `less ${currencySymbol}${value}`;
}
