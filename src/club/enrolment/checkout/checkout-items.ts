import type { Amount } from '../../money/money.ts';
import type { DiscountLine } from '../../payment/amounts/discounts.ts';
import { isDueInstallment } from '../../place/installments.ts';
import type {
  InstallmentPaymentRow,
  InstallmentToPay,
  MonthlyPaymentRow,
  TermPaymentRow,
  WeeklyPaymentRow,
} from './payment-rows.ts';

/** An amount due on the payment selection page: whether it is paid now, and at which price. */
export type CheckoutItem = (
  TermPaymentRow | MonthlyPaymentRow | WeeklyPaymentRow | InstallmentItem
) & {
  /** Whether it is paid now. The payment page gets the other items too. */
  readonly IsSelected?: boolean;
  /** Whether the member can't change `IsSelected`. */
  readonly IsDisabled?: boolean;
  /** The discounts that were taken off `SessionFee`, in order. */
  readonly Discount?: readonly DiscountLine[];
  /** Whether the family could get the sibling discount when the page opened. */
  readonly HasUnpaidSibling?: boolean;
  /** Whether all active installments are paid at once, at the session's full price. */
  readonly ApplyFullSessionAmount?: boolean;
};

interface InstallmentItem extends InstallmentPaymentRow {
  readonly Installment: readonly SelectedInstallment[];
}

export interface SelectedInstallment extends InstallmentToPay {
  /** The discounts that were taken off `AmountDue`. */
  readonly Discount?: readonly DiscountLine[];
  readonly ShowDiscountLabel?: boolean;
  /** The amount due before the discounts. Only set if there are any. */
  readonly FullAmountDue?: Amount;
}

/** Takes off no discounts, as if the page had just opened. */
export function atFullPrice(item: CheckoutItem): CheckoutItem {
  const full = { ...item, SessionFee: item.Fee, Discount: [] };
  if (full.PaymentOption !== 104) return full;
  const Installment = full.Installment.map((installment) => ({
    ...installment,
    AmountDue: fullAmountDue(installment),
    FullAmountDue: undefined,
    Discount: [],
    ShowDiscountLabel: false,
  }));
  return { ...full, Installment };
}

export function fullAmountDue({ AmountDue, FullAmountDue }: SelectedInstallment): Amount {
  return FullAmountDue ?? AmountDue;
}

/** The installments that the member can still pay. */
export function selectableInstallments(item: CheckoutItem): readonly SelectedInstallment[] {
  return item.PaymentOption === 104 ? item.Installment.filter(isDueInstallment) : [];
}

/** The installments that are paid now. */
export function chosenInstallments(item: CheckoutItem): readonly SelectedInstallment[] {
  return selectableInstallments(item).filter(({ IsSelected }) => IsSelected === true);
}

/**
 * Selects or deselects an item. An installment session is selected with all its due installments.
 */
export function toggled(item: CheckoutItem): CheckoutItem {
  if (item.IsDisabled) return item;
  const IsSelected = !item.IsSelected;
  return item.PaymentOption === 104
    ? withInstallments(item, () => IsSelected)
    : { ...item, IsSelected };
}

/** Selects or deselects one installment. The item stays selected while any installment is. */
export function withInstallmentToggled(item: CheckoutItem, key: string): CheckoutItem {
  if (item.PaymentOption !== 104) return item;
  return withInstallments(item, ({ Key, IsSelected }) =>
    Key === key ? !IsSelected : IsSelected === true,
  );
}

/** Selects those due installments for which `isChosen` is true. */
export function withInstallments(
  item: CheckoutItem & InstallmentItem,
  isChosen: (installment: SelectedInstallment) => boolean,
): CheckoutItem {
  const Installment = item.Installment.map((installment) => ({
    ...installment,
    IsSelected: isDueInstallment(installment) && isChosen(installment),
  }));
  const chosen = Installment.filter(({ IsSelected }) => IsSelected);
  const active = Installment.filter(({ IsActive }) => IsActive === true);
  return {
    ...item,
    Installment,
    IsSelected: chosen.length > 0,
    ApplyFullSessionAmount: active.length === chosen.length,
  };
}
