/*
 * Checks which payment setups are offered for weekly dates, first with everything allowed and then
 * with one method switched off per case.
 */
import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import { weeklyPaymentMethods } from './weekly-payment-methods.ts';

/**
 * "court card" differs from "card" in its `SetupType`, and "old transfer" from "transfer" in
 * `IsActive`. Neither is expected in any case, nor is "voucher".
 */
const setups = [
  { $key: 'card', PaymentGatewayName: 'StripeConnect', SetupType: 'Session Management' },
  { $key: 'court card', PaymentGatewayName: 'StripeConnect', SetupType: 'Court Booking' },
  { $key: 'transfer', PaymentGatewayName: 'BACS', IsActive: true },
  { $key: 'old transfer', PaymentGatewayName: 'BACS', IsActive: false },
  { $key: 'cash', PaymentGatewayName: 'Cash', IsActive: true },
  { $key: 'wallet', PaymentGatewayName: 'CashTopup', IsActive: true },
  { $key: 'voucher', PaymentGatewayName: 'Childcare', IsActive: true },
] as PaymentMethod[];
/**
 * Card payment has no switch here, so "card" is expected in every case.
 */
const all = { transfer: true, cash: true, wallet: true };

it.each([
  { when: 'everything is allowed', allowed: all, offered: ['card', 'transfer', 'cash', 'wallet'] },
  {
    when: 'the session takes no transfer',
    allowed: { ...all, transfer: false },
    offered: ['card', 'cash', 'wallet'],
  },
  {
    when: 'the session takes no cash',
    allowed: { ...all, cash: false },
    offered: ['card', 'transfer', 'wallet'],
  },
  {
    when: 'the wallet is off',
    allowed: { ...all, wallet: false },
    offered: ['card', 'transfer', 'cash'],
  },
])('offers $offered when $when', ({ allowed, offered }) => {
  // `toEqual` compares the order too, so the methods have to stay in the order of `setups`.
  expect(weeklyPaymentMethods(setups, allowed).map(({ $key }) => $key)).toEqual(offered);
});
