import { differenceText, totalText } from '../../money/money.ts';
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
    totalText(amounts.map(({ full }) => full)),
    totalText(amounts.map(({ payable }) => payable)),
  );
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

export function totals(full: string, payable: string): CheckoutTotals {
  return { full, discount: differenceText(full, payable), payable };
}
