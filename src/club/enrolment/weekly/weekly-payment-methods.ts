import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/** The payment methods that a weekly session and its club allow besides cards. */
export interface AllowedWeeklyMethods {
  readonly transfer: boolean;
  readonly cash: boolean;
  readonly wallet: boolean;
}

/** The payment methods for a weekly session. A card account can be used even if it's inactive. */
export function weeklyPaymentMethods(
  setups: readonly PaymentMethod[],
  allowed: AllowedWeeklyMethods,
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName, SetupType, IsActive }) => {
    switch (PaymentGatewayName) {
      case 'StripeConnect':
        return SetupType === 'Session Management';
      case 'BACS':
        return IsActive === true && allowed.transfer;
      case 'Cash':
        return IsActive === true && allowed.cash;
      case 'CashTopup':
        return IsActive === true && allowed.wallet;
      default:
        return false;
    }
  });
}
