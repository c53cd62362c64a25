import type { Amount } from '../../money/money.ts';
import type { PaymentItemDiscount } from '../../payment/request/payment-request.ts';
import type {
  InstallmentPaymentEntry,
  SessionPaymentItem,
} from '../payment/session-payment-request.ts';

/** The amounts that an item pays. Installments count one by one, unless all were paid at once. */
export function amountsOf(item: SessionPaymentItem): readonly Amount[] {
  return item.HasAppliedFullSessionAmount === false
    ? Object.values(item.Installment ?? {}).map(({ AmountPaid }) => AmountPaid)
    : [item.SessionFee];
}

/** All discounts of an item, including those on its installments. */
export function discountsOf(item: SessionPaymentItem): readonly PaymentItemDiscount[] {
  const installmentDiscounts = Object.values(item.Installment ?? {}).flatMap((installment) =>
    discountsOfInstallment(installment).map((discount) => ({
      ...discount,
      DiscountName: [discount.DiscountName, installment.InstallmentName].filter(Boolean).join(', '),
    })),
  );
  return [...Object.values(item.Discount ?? {}), ...installmentDiscounts];
}

/** Each discount on an installment is taken off the full price, so only the last one counts. */
export function discountsOfInstallment({
  Discount = {},
}: InstallmentPaymentEntry): readonly PaymentItemDiscount[] {
  return Object.values(Discount).slice(-1);
}
