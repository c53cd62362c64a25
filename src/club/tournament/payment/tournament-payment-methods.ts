import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/**
 * Picks the activity's payment methods that work for tournaments, apart from cash, which has its
 * own form.
 */
export function tournamentPaymentMethods(
  setups: readonly PaymentMethod[],
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName: name, SetupType, IsActive }) => {
    const isCard = name === 'StripeConnect' && SetupType === 'Session Management';
    return IsActive === true && (isCard || name === 'PayPal' || name === 'BACS');
  });
}

/** The codes of the card types that cost extra for tournaments. */
export const chargedCards: readonly string[] = ['5003', '5004'];
