import type { DiscountLine } from '../../payment/dues/discounts.ts';
import type {
  InstallmentPaymentRow,
  InstallmentToPay,
  MonthlyPaymentRow,
  TermPaymentRow,
  WeeklyPaymentRow,
} from './payment-rows.ts';

/** A due as the payment selection hands it on: whether it is to be paid, and at which price. */
export type CheckoutItem = (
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
export function openInstallments(item: CheckoutItem): readonly SelectedInstallment[] {
  return item.PaymentOption === 104 ? item.Installment.filter(isOpen) : [];
}

/** Those that this payment pays. */
export function chosenInstallments(item: CheckoutItem): readonly SelectedInstallment[] {
  return openInstallments(item).filter(({ IsSelected }) => IsSelected === true);
}

/** A tap on a due: it is chosen or given up, an installment session with all that is open of it. */
export function toggled(item: CheckoutItem): CheckoutItem {
  if (item.IsDisabled) return item;
  const IsSelected = !item.IsSelected;
  return item.PaymentOption === 104
    ? withInstallments(item, () => IsSelected)
    : { ...item, IsSelected };
}

/** A tap on one installment. Its session is paid as long as one of them is chosen. */
export function withInstallmentToggled(item: CheckoutItem, key: string): CheckoutItem {
  if (item.PaymentOption !== 104) return item;
  return withInstallments(item, ({ Key, IsSelected }) =>
    Key === key ? !IsSelected : IsSelected === true,
  );
}

/** The due with another choice among its open installments. */
export function withInstallments(
  due: CheckoutItem & SelectedInstallmentDue,
  isChosen: (installment: SelectedInstallment) => boolean,
): CheckoutItem {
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
