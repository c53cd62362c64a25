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
 * The methods that a club offers for places in schools and holiday camps, out of all that it has set
 * up for the activity. Accounts for cards and vouchers can be there for something else.
 */
export function schoolAndCampPaymentMethods(
  setups: readonly PaymentMethod[],
): readonly PaymentMethod[] {
  return setups.filter(({ PaymentGatewayName: name, SetupType, IsActive }) => {
    const isForPlaces = SetupType === 'Session Management' || SetupType === 'Childcare';
    const isForOneUse = name === 'StripeConnect' || name === 'Childcare';
    return IsActive === true && offered.includes(name) && (isForPlaces || !isForOneUse);
  });
}
