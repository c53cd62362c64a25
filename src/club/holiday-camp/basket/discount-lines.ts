import { asText } from '../../../services/cloud/parse-record.ts';
import {
  type Amount,
  asMoney,
  difference,
  type Money,
  moneyText,
  normalisedAmount,
  orZero,
  sumOf,
  zeroOrMore,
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
  let left = orZero(amount);
  return discounts.map((discount) => {
    const { deducted, ...applied } = deduction(left, discount);
    left = difference(left, deducted);
    return {
      Label: asText(discount.DiscountName),
      ...applied,
      DiscountAmount: moneyText(deducted),
      Fee: moneyText(left),
    };
  });
}

/**
 * If a discount has both a fixed amount and a percentage, the smaller deduction counts. If they are
 * equal, the fixed amount does.
 */
function deduction(
  fee: Money,
  { AbsoluteValue, PercentageValue }: CampDiscount,
): Pick<DiscountLine, 'DiscountType' | 'ValueOfDeduction'> & { readonly deducted: Money } {
  const [absolute, relative] = [figureIn(AbsoluteValue), figureIn(PercentageValue)];
  const [sum, percentage] = [asMoney(absolute), asMoney(relative)];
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
    deducted: atMost(fee, orZero(sum)),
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
  const total = sumOf(places.map(({ AmountToShow }) => AmountToShow));
  const lines = places.flatMap(({ DiscountDetails }) => DiscountDetails);
  const discount = sumOf(lines.map(({ DiscountAmount }) => DiscountAmount));
  // Because of rounding, the discounts can be a penny higher than the total.
  const toPay = zeroOrMore(difference(total, discount));
  return { total: moneyText(total), discount: moneyText(discount), toPay: moneyText(toPay) };
}

/** What is left to pay after the discounts. Undefined if the amount isn't a number. */
export function discountedPrice(
  amount: Amount,
  discounts: readonly CampDiscount[],
): string | undefined {
  if (!asMoney(amount)) return undefined;
  const place = { AmountToShow: amount, DiscountDetails: discountLines(amount, discounts) };
  return campTotals([place]).toPay;
}

/** The figure at the start of a text: "12.50" for "£12,50 off". Empty if there is none. */
function figureIn(value: Amount): string {
  return normalisedAmount(/^\s*\p{Sc}?\s*([\d.,]*\d)/u.exec(asText(value))?.[1]);
}

function atMost(limit: Money, amount: Money): Money {
  return amount.gt(limit) ? limit : amount;
}

/** "0.5" for ".5" */
function withZero(figure: string): string {
  return figure.replace(/^\./, '0.');
}
