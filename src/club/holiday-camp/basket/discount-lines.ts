import Big from 'big.js';
import { asText } from '../../../services/cloud/parse-record.ts';
import { type Amount, decimal, differenceText, totalText } from '../../money/money.ts';
import type { DiscountLine } from '../../payment/dues/discounts.ts';
import type { CampDiscount } from '../camp-record.ts';

/**
 * What each discount takes off an amount, one after another: the next one goes on from what is left.
 * None takes off more than that.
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

/** Of a sum and a percentage the one counts that takes less off; the sum when both take the same. */
function deduction(
  fee: Big,
  { AbsoluteValue, PercentageValue }: CampDiscount,
): Pick<DiscountLine, 'DiscountType' | 'ValueOfDeduction'> & { readonly deducted: Big } {
  const sum = leadingNumber(AbsoluteValue);
  const percentage = leadingNumber(PercentageValue);
  const share = percentage && atMost(fee, fee.times(percentage).div(100));
  if (share && !(sum && atMost(fee, sum).lte(share))) {
    return {
      DiscountType: 'Percentage',
      ValueOfDeduction: `${withZero(PercentageValue)} %`,
      deducted: share,
    };
  }
  return {
    DiscountType: 'Absolute',
    ValueOfDeduction: sum ? withZero(AbsoluteValue) : '0',
    deducted: atMost(fee, sum ?? new Big(0)),
  };
}

/** What is paid now, with everything that its discounts take off: "81.00" of "100.00". */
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
  // Rounded halves can add up to a penny more than there was.
  const toPay = new Big(discount).gt(total) ? '0.00' : differenceText(total, discount);
  return { total, discount, toPay };
}

/** The number at the start of a text, such as "10 %"; no value where there is none. */
function leadingNumber(value: Amount): Big | undefined {
  return decimal(/^\s*(\d+(\.\d+)?|\.\d+)/.exec(asText(value))?.[1]);
}

function atMost(limit: Big, amount: Big): Big {
  return amount.gt(limit) ? limit : amount;
}

/** "0.5" for ".5" */
function withZero(value: Amount): string {
  return asText(value).replace(/^\./, '0.');
}
