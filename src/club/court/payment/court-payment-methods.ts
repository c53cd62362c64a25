import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/** What the club allows for its courts besides the card. */
export interface AllowedCourtMethods {
  readonly transfer: boolean;
  readonly cash: boolean;
  readonly wallet: boolean;
}

/** The ways to pay for a court or table, out of all that the activity has. */
export function courtPaymentMethods(
  setups: readonly PaymentMethod[],
  allowed: AllowedCourtMethods,
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName, SetupType, IsEnable }) => {
    if (IsEnable !== true) return false;
    switch (PaymentGatewayName) {
      case 'StripeConnect':
        return SetupType === 'Court Booking';
      case 'BACS':
        return allowed.transfer;
      case 'Cash':
        return allowed.cash;
      case 'CashTopup':
        return allowed.wallet;
      default:
        return false;
    }
  });
}
