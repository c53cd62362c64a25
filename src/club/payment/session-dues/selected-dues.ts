import type { DiscountLine } from '../discounts.ts';
import type { InstallmentToPay, PaymentRow } from '../payment-rows.ts';

/** A due as the payment selection hands it on: what is to be paid, and at which price. */
export type SelectedDue = PaymentRow & {
  /** To be paid now. The other rows travel along. */
  readonly IsSelected?: boolean;
  /** The member can't change the choice. */
  readonly IsDisabled?: boolean;
  /** The discounts that `SessionFee` has had, in their order. */
  readonly Discount?: readonly DiscountLine[];
  /** An installment session whose active installments are all paid at once, at the full price. */
  readonly ApplyFullSessionAmount?: boolean;
};

export interface SelectedInstallment extends InstallmentToPay {
  /** The discounts that `AmountDue` has had. */
  readonly Discount?: readonly DiscountLine[];
  readonly ShowDiscountLabel?: boolean;
}

/** The installments of a due that this payment pays. */
export function chosenInstallments(due: SelectedDue): readonly SelectedInstallment[] {
  if (due.PaymentOption !== 104) return [];
  return due.Installment.filter(
    (installment) =>
      installment.IsActive === true &&
      installment.IsAvailable === true &&
      installment.IsSelected === true &&
      installment.AmountPayStatus === 'Due',
  );
}
