import {
  asMoney,
  difference,
  type Money,
  moneyText,
  sumOf,
  zeroOrMore,
} from '../../money/money.ts';
import { type CheckoutItem, chosenInstallments } from './checkout-items.ts';

/** Amounts as "12.50". */
export interface CheckoutTotals {
  /** Before the discounts. */
  readonly full: string;
  readonly discount: string;
  readonly payable: string;
}

/** The totals of the selected items. */
export function checkoutTotals(items: readonly CheckoutItem[]): CheckoutTotals {
  const amounts = items.filter(({ IsSelected }) => IsSelected).flatMap(amountsOf);
  return totals(
    sumOf(amounts.map(({ full }) => full)),
    sumOf(amounts.map(({ payable }) => payable)),
  );
}

/**
 * Whether the club has set a price for all selected items. Others have a text such as "on request",
 * which counts as zero in the totals.
 */
export function areAllPriced(items: readonly CheckoutItem[]): boolean {
  const amounts = items.filter(({ IsSelected }) => IsSelected).flatMap(amountsOf);
  return amounts.every(({ payable }) => asMoney(payable));
}

/** An installment session has a price of its own, which only applies if it is paid as a whole. */
function amountsOf(item: CheckoutItem) {
  return item.PaymentOption === 104 && !item.ApplyFullSessionAmount
    ? chosenInstallments(item).map(({ TotalFeesAmount, AmountDue }) => ({
        full: TotalFeesAmount,
        payable: AmountDue,
      }))
    : [{ full: item.Fee, payable: item.SessionFee }];
}

/** `discounted` can be below zero if a discount is higher than the price. */
export function totals(full: Money, discounted: Money): CheckoutTotals {
  const payable = zeroOrMore(discounted);
  return {
    full: moneyText(full),
    discount: moneyText(difference(full, payable)),
    payable: moneyText(payable),
  };
}
