import { type Amount, decimal } from '../../money/money.ts';
import type { CardType, Charge } from './payment-setup.ts';

/** Which of a club's charges belongs to a card type, by their codes. */
const chargeOfCardType: Readonly<Record<string, string>> = {
  5000: '20002', // credit
  5001: '20001', // debit
  5003: '20003', // PayPal
  5004: '20004',
};

/** Whether clubs can charge for the card type. Only such a type is named in a payment request. */
export function canHaveSurcharge(card: CardType): boolean {
  return String(card.PaymentGatewaySubCategoryCode) in chargeOfCardType;
}

/**
 * What a club charges for paying with a card: the larger of a fixed sum and a share of the dues
 * before any discount.
 */
export function cardSurcharge(card: CardType, charges: readonly Charge[], dues: Amount): string {
  const code = chargeOfCardType[String(card.PaymentGatewaySubCategoryCode)];
  const charge = charges.find(({ ChargeCode }) => String(ChargeCode) === code);
  if (!charge) return '0';
  const sum = decimal(charge.AbsoluteValue);
  const share = decimal(dues)
    ?.times(decimal(charge.PercentageValue) ?? 0)
    .div(100);
  const larger = sum && (!share || sum.gt(share)) ? sum : share;
  return larger?.toFixed(2) ?? '0';
}
