import type { GatewayProperties } from '../../../src/club/payment/method/payment-setup.ts';

/** The club's account with the card service. The app needs its key to exchange cards for tokens. */
export const cardAccount = {
  UserId: 'account_demo_club',
  SharedSecret: 'key_demo_club',
  Currency: 'GBP',
  MerchantID: 'demo-club',
} satisfies GatewayProperties;
