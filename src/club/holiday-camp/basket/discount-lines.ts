import Big from 'big.js';
import { asText } from '../../../services/cloud/parse-record.ts';
import {
  type Amount,
  decimal,
  differenceText,
  normalisedAmount,
  totalText,
} from '../../money/money.ts';
import type { DiscountLine } from '../../payment/amounts/discounts.ts';
import type { CampDiscount } from '../camp-record.ts';

/**
 * Applies the discounts one after another, each to what is left after the previous one. The price
 * never goes below zero.
 */
export function discountLines(
  amount: Amount,
  discounts: readonly CampDiscount[],
): readonly DiscountLine[] {
  let left = decimal(amount) ?? new Big(0);
  return discounts.map((discount) => {
    const { deducted, ...applied } = deduction(left, discount);
    const DiscountAmount = deducted.toFixed(2);
    const Fee = left.minus(deducted).toFixed(2);
    left = new Big(Fee);
    return { Label: asText(discount.DiscountName), ...applied, DiscountAmount, Fee };
  });
}

/**
 * If a discount has both a fixed amount and a percentage, the smaller deduction counts. If they are
 * equal, the fixed amount does.
 */
function deduction(
  fee: Big,
  { AbsoluteValue, PercentageValue }: CampDiscount,
): Pick<DiscountLine, 'DiscountType' | 'ValueOfDeduction'> & { readonly deducted: Big } {
  const [absolute, relative] = [figureIn(AbsoluteValue), figureIn(PercentageValue)];
  const [sum, percentage] = [decimal(absolute), decimal(relative)];
  const share = percentage && atMost(fee, fee.times(percentage).div(100));
  if (share && !(sum && atMost(fee, sum).lte(share))) {
    return {
      DiscountType: 'Percentage',
      ValueOfDeduction: `${withZero(relative)} %`,
      deducted: share,
    };
  }
  return {
    DiscountType: 'Absolute',
    ValueOfDeduction: sum ? withZero(absolute) : '0',
    deducted: atMost(fee, sum ?? new Big(0)),
  };
}

interface CampTotals {
  readonly total: string;
  readonly discount: string;
  readonly toPay: string;
}

interface PricedCamp {
  readonly AmountToShow?: Amount;
  readonly DiscountDetails: readonly DiscountLine[];
}

export function campTotals(places: readonly PricedCamp[]): CampTotals {
  const total = totalText(places.map(({ AmountToShow }) => AmountToShow));
  const lines = places.flatMap(({ DiscountDetails }) => DiscountDetails);
  const discount = totalText(lines.map(({ DiscountAmount }) => DiscountAmount));
  // Because of rounding, the discounts can be a penny higher than the total.
  const toPay = new Big(discount).gt(total) ? '0.00' : differenceText(total, discount);
  return { total, discount, toPay };
}

/** What is left to pay after the discounts. Undefined if the amount isn't a number. */
export function discountedPrice(
  amount: Amount,
  discounts: readonly CampDiscount[],
): string | undefined {
  if (!decimal(amount)) return undefined;
  const place = { AmountToShow: amount, DiscountDetails: discountLines(amount, discounts) };
  return campTotals([place]).toPay;
}

/** The figure at the start of a text: "12.50" for "£12,50 off". Empty if there is none. */
function figureIn(value: Amount): string {
  return normalisedAmount(/^\s*\p{Sc}?\s*([\d.,]*\d)/u.exec(asText(value))?.[1]);
}

function atMost(limit: Big, amount: Big): Big {
  return amount.gt(limit) ? limit : amount;
}

/** "0.5" for ".5" */
function withZero(figure: string): string {
  return figure.replace(/^\./, '0.');
}
