import type { Amount } from '../../money/money.ts';
import type { PaymentItemDiscount } from '../../payment/request/payment-request.ts';
import type {
  InstallmentPaymentEntry,
  SessionPaymentItem,
} from '../payment/session-payment-request.ts';

/** What an item pays: a session that isn't paid whole counts by its installments. */
export function amountsOf(item: SessionPaymentItem): readonly Amount[] {
  return item.HasAppliedFullSessionAmount === false
    ? Object.values(item.Installment ?? {}).map(({ AmountPaid }) => AmountPaid)
    : [item.SessionFee];
}

/** What its amounts have had taken off. */
export function discountsOf(item: SessionPaymentItem): readonly PaymentItemDiscount[] {
  const ofInstallments = Object.values(item.Installment ?? {}).flatMap((installment) =>
    discountsOfInstallment(installment).map((discount) => ({
      ...discount,
      DiscountName: [discount.DiscountName, installment.InstallmentName].filter(Boolean).join(', '),
    })),
  );
  return [...Object.values(item.Discount ?? {}), ...ofInstallments];
}

/** An installment's discounts don't add up: each starts from the full price, and the last one counts. */
export function discountsOfInstallment({
  Discount = {},
}: InstallmentPaymentEntry): readonly PaymentItemDiscount[] {
  return Object.values(Discount).slice(-1);
}
