/*
 * Maps the member, the administrators and the coaches to their notification types for session
 * payments.
 */
import type { PaymentNotificationTypes } from '../../payment/payment-parties.ts';

export const sessionPaymentNotificationTypes: PaymentNotificationTypes = {
  member: 'SessionPayment',
  administrators: 'NotifyToAdminForSessionPayment',
  coaches: 'NotifyToCoachForSessionPayment',
};
