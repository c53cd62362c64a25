import type { GatewayProperties } from '../../../src/club/payment/method/payment-setup.ts';

/** The club's account at the card service. The key lets the app turn cards into tokens for it. */
export const cardAccount = {
  UserId: 'account_demo_club',
  SharedSecret: 'key_demo_club',
  Currency: 'GBP',
  MerchantID: 'demo-club',
} satisfies GatewayProperties;
