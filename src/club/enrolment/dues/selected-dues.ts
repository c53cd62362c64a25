import type { DiscountLine } from '../../payment/dues/discounts.ts';
import type {
  InstallmentPaymentRow,
  InstallmentToPay,
  MonthlyPaymentRow,
  TermPaymentRow,
  WeeklyPaymentRow,
} from './payment-rows.ts';

/** A due as the payment selection hands it on: whether it is to be paid, and at which price. */
export type SelectedDue = (
  TermPaymentRow | MonthlyPaymentRow | WeeklyPaymentRow | SelectedInstallmentDue
) & {
  /** To be paid now. The other dues travel along. */
  readonly IsSelected?: boolean;
  /** The member can't change the choice. */
  readonly IsDisabled?: boolean;
  /** The discounts that `SessionFee` has had, in their order. */
  readonly Discount?: readonly DiscountLine[];
  /** An installment session whose active installments are all paid at once, at the full price. */
  readonly ApplyFullSessionAmount?: boolean;
};

interface SelectedInstallmentDue extends InstallmentPaymentRow {
  readonly Installment: readonly SelectedInstallment[];
}

export interface SelectedInstallment extends InstallmentToPay {
  /** The discounts that `AmountDue` has had. */
  readonly Discount?: readonly DiscountLine[];
  readonly ShowDiscountLabel?: boolean;
}

/** Those that the member can still pay. */
export function openInstallments(due: SelectedDue): readonly SelectedInstallment[] {
  return due.PaymentOption === 104 ? due.Installment.filter(isOpen) : [];
}

/** Those that this payment pays. */
export function chosenInstallments(due: SelectedDue): readonly SelectedInstallment[] {
  return openInstallments(due).filter(({ IsSelected }) => IsSelected === true);
}

/** A tap on a due: it is chosen or given up, an installment session with all that is open of it. */
export function toggled(due: SelectedDue): SelectedDue {
  if (due.IsDisabled) return due;
  const IsSelected = !due.IsSelected;
  return due.PaymentOption === 104
    ? withInstallments(due, () => IsSelected)
    : { ...due, IsSelected };
}

/** A tap on one installment. Its session is paid as long as one of them is chosen. */
export function withInstallmentToggled(due: SelectedDue, key: string): SelectedDue {
  if (due.PaymentOption !== 104) return due;
  return withInstallments(due, ({ Key, IsSelected }) =>
    Key === key ? !IsSelected : IsSelected === true,
  );
}

/** The due with another choice among its open installments. */
export function withInstallments(
  due: SelectedDue & SelectedInstallmentDue,
  isChosen: (installment: SelectedInstallment) => boolean,
): SelectedDue {
  const Installment = due.Installment.map((installment) => ({
    ...installment,
    IsSelected: isOpen(installment) && isChosen(installment),
  }));
  const chosen = Installment.filter(({ IsSelected }) => IsSelected);
  const active = Installment.filter(({ IsActive }) => IsActive === true);
  return {
    ...due,
    Installment,
    IsSelected: chosen.length > 0,
    ApplyFullSessionAmount: active.length === chosen.length,
  };
}

function isOpen({ IsActive, IsAvailable, AmountPayStatus }: SelectedInstallment): boolean {
  return IsActive === true && IsAvailable === true && AmountPayStatus === 'Due';
}
