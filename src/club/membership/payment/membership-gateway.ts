import type { PaymentSetup } from '../../payment/method/payment-setup.ts';

/** A method that takes memberships, with the keys that a payment by it names. */
export interface MembershipGateway extends PaymentSetup {
  readonly ActivityKey?: string;
  readonly SetupKey?: string;
}
