import { type Amount, asMoney, percentage } from '../../money/money.ts';
import type { CardType, Charge } from './payment-setup.ts';

/** Charge codes by the code of the card type. */
const chargeOfCardType: Readonly<Record<string, string>> = {
  5000: '20002', // credit
  5001: '20001', // debit
  5003: '20003', // PayPal
  5004: '20004',
};

/** Whether clubs can add a surcharge for the card type. Payment requests name only these types. */
export function canHaveSurcharge(card: CardType): boolean {
  return String(card.PaymentGatewaySubCategoryCode) in chargeOfCardType;
}

/**
 * The club's fixed charge or its percentage of the subtotal before discounts, whichever is higher.
 * `PaymentChoice` leaves it out if there is nothing to pay.
 */
export function cardSurcharge(
  card: CardType,
  charges: readonly Charge[],
  subtotal: Amount,
): string {
  const code = chargeOfCardType[String(card.PaymentGatewaySubCategoryCode)];
  const charge = charges.find(({ ChargeCode }) => String(ChargeCode) === code);
  if (!charge) return '0';
  const fixed = asMoney(charge.AbsoluteValue);
  const proportional = asMoney(subtotal)
    ?.times(percentage(charge.PercentageValue) ?? 0)
    .div(100);
  const larger = fixed && (!proportional || fixed.gt(proportional)) ? fixed : proportional;
  return larger?.toFixed(2) ?? '0';
}
