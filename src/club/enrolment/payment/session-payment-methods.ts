/*
 * Narrows a club's payment setups to those that suit the kind of payment, keeping their order.
 */
import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import type { GatewayName } from '../../payment/method/payment-setup.ts';
import type { PaymentKind } from '../../session/session-record.ts';

const forTerms: readonly GatewayName[] = ['StripeConnect', 'BACS', 'Cash', 'Childcare'];

/**
 * The club's payment methods for sessions. Installments can be paid by every method that is set up,
 * even by one that is inactive.
 */
export function sessionPaymentMethods(
  setups: readonly PaymentMethod[],
  kind: PaymentKind | undefined,
  allowsChildcare: boolean,
): readonly PaymentMethod[] {
  // Only `StripeConnect` is checked for its `SetupType`. Setups of the other gateways pass
  // whatever theirs is.
  const forSessions = setups.filter(
    ({ PaymentGatewayName, SetupType }) =>
      PaymentGatewayName !== 'StripeConnect' || SetupType === 'Session Management',
  );
  const active = forSessions.filter(({ IsActive }) => IsActive === true);
  switch (kind) {
    case 'installments':
      return forSessions;
    case 'monthly':
      return active.filter(({ PaymentGatewayName }) => PaymentGatewayName === 'StripeConnect');
    default: {
      const offered = active.filter((setup) => forTerms.includes(setup.PaymentGatewayName));
      const childcare = offered.findIndex((setup) => setup.PaymentGatewayName === 'Childcare');
      // Without a `Childcare` setup, `findIndex` gives -1. No index equals that, so the whole list
      // stays.
      return allowsChildcare ? offered : offered.filter((_, index) => index !== childcare);
    }
  }
}
