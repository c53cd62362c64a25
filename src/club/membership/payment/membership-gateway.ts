import type { PaymentSetup } from '../../payment/method/payment-setup.ts';

/** A payment method for memberships, with the keys that a payment request needs. */
export interface MembershipGateway extends PaymentSetup {
  readonly ActivityKey?: string;
  readonly SetupKey?: string;
}
