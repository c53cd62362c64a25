import type { PaymentMethod } from '../../payment/method/payment-choice.ts';

/** How an entry can be paid but in cash, out of all that the club has set up for the activity. */
export function tournamentPaymentMethods(
  setups: readonly PaymentMethod[],
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName: name, SetupType, IsActive }) => {
    const isCard = name === 'StripeConnect' && SetupType === 'Session Management';
    return IsActive === true && (isCard || name === 'PayPal' || name === 'BACS');
  });
}

/** The codes of the card types for which tournaments cost more. */
export const chargedCards: readonly string[] = ['5003', '5004'];
