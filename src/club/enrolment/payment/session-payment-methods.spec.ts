/*
 * Checks which payment methods are listed for each kind of payment, with one shared set of setups
 * in which each left-out entry fails a different condition.
 */
import { expect, it } from 'vitest';
import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import { sessionPaymentMethods } from './session-payment-methods.ts';

const setup = ($key: string, changes: object = {}) =>
  ({
    $key,
    PaymentGatewayName: $key,
    SetupType: 'Session Management',
    IsActive: true,
    ...changes,
  }) as PaymentMethod;
/**
 * For terms, `courts` drops out through its `SetupType`, `BACS` because it's inactive, and
 * `RealEx` because terms don't accept it. Installments get `BACS` and `RealEx` back, and
 * `Childcare` even without vouchers.
 */
const setups = [
  setup('StripeConnect'),
  setup('courts', { PaymentGatewayName: 'StripeConnect', SetupType: 'Court Booking' }),
  setup('BACS', { IsActive: false }),
  setup('Cash'),
  setup('RealEx'),
  setup('Childcare'),
];

it.each([
  { kind: 'term', allowsVouchers: true, listed: ['StripeConnect', 'Cash', 'Childcare'] },
  { kind: 'term', allowsVouchers: false, listed: ['StripeConnect', 'Cash'] },
  { kind: 'monthly', allowsVouchers: true, listed: ['StripeConnect'] },
  {
    kind: 'installments',
    allowsVouchers: false,
    listed: ['StripeConnect', 'BACS', 'Cash', 'RealEx', 'Childcare'],
  },
] as const)(
  'lists $listed for $kind, vouchers: $allowsVouchers',
  ({ kind, allowsVouchers, listed }) => {
    const methods = sessionPaymentMethods(setups, kind, allowsVouchers);
    expect(methods.map(({ $key }) => $key)).toEqual(listed);
  },
);
