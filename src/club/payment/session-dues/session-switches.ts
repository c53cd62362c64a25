/*
 * Maps each party of a session payment to its switch's key.
 */
import type { PaymentSwitches } from '../payment-parties.ts';

export const sessionSwitches: PaymentSwitches = {
  member: 'SessionPayment',
  administrators: 'NotifyToAdminForSessionPayment',
  coaches: 'NotifyToCoachForSessionPayment',
};
