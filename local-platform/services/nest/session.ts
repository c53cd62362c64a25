/*
 * Ties the session paths to the functions for counts, monthly subscriptions, weekly dates,
 * payments and receipts. Only the count is worked out here. The rest is imported, so a change to a
 * payment rule belongs in the module that the entry names.
 */
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { openVenues } from '../offers.ts';
import { payNowWithoutCard } from '../payments/pay-now.ts';
import { mailReceipt } from '../payments/receipt.ts';
import { payDatesWithoutCard } from '../payments/weekly-dates.ts';
import { countByActivity } from '../session-counts.ts';
import { leaveMonthlySession, monthlySubscription } from '../sessions/monthly.ts';
import { subscribeToMonthlySession, subscriptionGateways } from '../sessions/subscribe.ts';
import { weeklyDiscounts } from '../sessions/weekly-discounts.ts';
import { ok } from './responses.ts';

const sessionCounts: Endpoint = ({ query }, { database }) => {
  // `openVenues` has already left out sessions that are finished, inactive or not public, so they
  // aren't counted.
  const venues = openVenues(database, query.get('parentclub') ?? '');
  return ok(countByActivity(venues.flatMap(({ sessions }) => sessions)));
};

/**
 * The text given to `cardCheckout` tells the checkout what is being paid for. Weekly dates have
 * their own, while the first payment and the monthly one share 'sessions'.
 */
export const session: Endpoints = {
  'GET /session/sessionmemberappcount': sessionCounts,
  'GET /session/getmembermonthlyses': monthlySubscription,
  'PUT /session/removememberfrommonthly': leaveMonthlySession,
  'GET /session/paymentgateway': subscriptionGateways,
  'POST /session/subscribemonthlysession': subscribeToMonthlySession,
  'POST /session/createPaymentSession': cardCheckout('sessions'),
  'POST /session/createmonthlypaymentsession': cardCheckout('sessions'),
  'POST /session/termPayNowNoncardPayment': payNowWithoutCard,
  'GET /session/weekly/discounts': weeklyDiscounts,
  'POST /session/weekly/v1/stripecreatepaymentweekly': cardCheckout('weekly dates'),
  'POST /session/weekly/v1/paybynoncard': payDatesWithoutCard,
  'POST /session/sessionemail': mailReceipt,
};
