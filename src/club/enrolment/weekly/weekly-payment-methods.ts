import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/** What a weekly session and its club allow besides the card. */
export interface AllowedWeeklyMethods {
  readonly transfer: boolean;
  readonly cash: boolean;
  readonly wallet: boolean;
}

/** The methods for dates of a weekly session. A card account takes them also when it is switched off. */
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
