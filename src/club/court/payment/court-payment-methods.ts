import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/** The payment methods that the club allows for courts, besides cards. */
export interface AllowedCourtMethods {
  readonly transfer: boolean;
  readonly cash: boolean;
  readonly wallet: boolean;
}

/** Picks the activity's payment methods that work for courts and tables. */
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
