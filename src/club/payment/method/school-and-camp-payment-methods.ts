import type { PaymentMethod } from './payment-choice.ts';
import type { GatewayName } from './payment-setup.ts';

const offered: readonly GatewayName[] = [
  'Childcare',
  'StripeConnect',
  'BACS',
  'Cash',
  'RealEx',
  'Stripe',
  'paytm',
];

/**
 * Selects the payment methods for school sessions and holiday camps. An activity can have several
 * accounts for cards or vouchers, so these must be set up for places.
 */
export function schoolAndCampPaymentMethods(
  setups: readonly PaymentMethod[],
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName: name, SetupType, IsActive }) => {
    const isForPlaces = SetupType === 'Session Management' || SetupType === 'Childcare';
    const hasSeveralAccounts = name === 'StripeConnect' || name === 'Childcare';
    return IsActive === true && offered.includes(name) && (isForPlaces || !hasSeveralAccounts);
  });
}
