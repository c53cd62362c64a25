/*
 * Names the switch of each notified party for session payments.
 */
import type { PaymentSwitches } from '../../payment/payment-parties.ts';

export const sessionSwitches: PaymentSwitches = {
  member: 'SessionPayment',
  administrators: 'NotifyToAdminForSessionPayment',
  coaches: 'NotifyToCoachForSessionPayment',
};
