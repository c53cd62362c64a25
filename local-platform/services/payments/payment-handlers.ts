import { courtOrder } from '../courts/court-order.ts';
import { eventTickets } from '../events/ticket-order.ts';
import { kidsSubscription } from '../kids-app/subscriptions.ts';
import { membershipPayment } from '../memberships/payment.ts';
import { entryPayment } from '../tournaments/entry-payment.ts';
import { topUp } from '../wallet/top-up.ts';
import { campPayment } from './camp-payment.ts';
import type { PaymentHandler } from './payment-handler.ts';
import { schoolPayment } from './school-payment.ts';
import { sessionDues } from './session-dues.ts';
import { weeklyDates } from './weekly-dates.ts';

/**
 * Everything that members can pay for by card. To add a feature, list its handler here, and use
 * `cardCheckout` for the endpoint that starts its payments.
 */
export const paymentHandlers = {
  sessions: sessionDues,
  schools: schoolPayment,
  camps: campPayment,
  tournaments: entryPayment,
  wallet: topUp,
  courts: courtOrder,
  events: eventTickets,
  'kids app': kidsSubscription,
  memberships: membershipPayment,
  'weekly dates': weeklyDates,
} satisfies Record<string, PaymentHandler>;

export type Feature = keyof typeof paymentHandlers;
