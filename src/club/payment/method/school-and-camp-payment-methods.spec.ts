/*
 * Passes one setup at a time to `schoolAndCampPaymentMethods` and checks whether it comes back.
 */
import type { PaymentMethod } from './payment-choice.ts';
import { schoolAndCampPaymentMethods } from './school-and-camp-payment-methods.ts';

// `SetupType` decides only for StripeConnect and Childcare, so RealEx passes even with "Court
// Booking". PayPal and CashTopup are active here, but not among the offered names.
it.each([
  { PaymentGatewayName: 'StripeConnect', SetupType: 'Session Management', isOffered: true },
  { PaymentGatewayName: 'StripeConnect', SetupType: 'Court Booking', isOffered: false },
  { PaymentGatewayName: 'Childcare', SetupType: 'Childcare', isOffered: true },
  { PaymentGatewayName: 'Childcare', isOffered: false },
  { PaymentGatewayName: 'RealEx', SetupType: 'Court Booking', isOffered: true },
  { PaymentGatewayName: 'Cash', isOffered: true },
  { PaymentGatewayName: 'Cash', IsActive: false, isOffered: false },
  { PaymentGatewayName: 'PayPal', isOffered: false },
  { PaymentGatewayName: 'CashTopup', isOffered: false },
])('offers $PaymentGatewayName for $SetupType: $isOffered', ({ isOffered, ...setup }) => {
  // The row is spread last, so its `IsActive: false` replaces the default.
  const method = { $key: 'setup', IsActive: true, ...setup } as PaymentMethod;
  expect(schoolAndCampPaymentMethods([method])).toEqual(isOffered ? [method] : []);
});
