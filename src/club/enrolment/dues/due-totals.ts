import { differenceText, totalText } from '../../money/money.ts';
import { chosenInstallments, type SelectedDue } from './selected-dues.ts';

/** Amounts as "12.50". */
export interface DueTotals {
  /** Before the discounts. */
  readonly full: string;
  readonly discount: string;
  readonly payable: string;
}

/** What the chosen dues come to. */
export function dueTotals(dues: readonly SelectedDue[]): DueTotals {
  const amounts = dues.filter(({ IsSelected }) => IsSelected).flatMap(amountsOf);
  return totals(
    totalText(amounts.map(({ full }) => full)),
    totalText(amounts.map(({ payable }) => payable)),
  );
}

/** An installment session costs its own price only when it is paid as a whole. */
function amountsOf(due: SelectedDue) {
  return due.PaymentOption === 104 && !due.ApplyFullSessionAmount
    ? chosenInstallments(due).map(({ TotalFeesAmount, AmountDue }) => ({
        full: TotalFeesAmount,
        payable: AmountDue,
      }))
    : [{ full: due.Fee, payable: due.SessionFee }];
}

export function totals(full: string, payable: string): DueTotals {
  return { full, discount: differenceText(full, payable), payable };
}
