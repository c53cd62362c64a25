/*
 * Starts and ends a child's subscription to the kids' app. Subscribing validates the order first,
 * then either settles it straight away or opens a card page session and returns its id. Cancelling
 * finds the login by the two keys stored in its status and clears that status.
 */
import { openCheckout } from '../../card-page/checkout.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { clubCurrency } from '../payments/price.ts';
import { kidsLoginPath, kidsLogins } from './logins.ts';
import { clubIn, feeOf, kidsSubscription } from './subscriptions.ts';

/** Subscribes at once if that's free. Otherwise, opens the card page. */
export const subscribeToKidsApp: Endpoint = ({ body }, context) => {
  const { database } = context;
  const order = fieldsOf(body);
  const fee = feeOf(order, database);
  const error = kidsSubscription.validate(order, context);
  if (error) return badRequest(error);
  // `validate` has already refused an order without a fee, so this branch takes the fees that are
  // set but not above zero, even with a trial.
  if (!fee?.gt(0)) {
    kidsSubscription.settle(order, context, '0.00');
    return ok(null);
  }
  // Not `cardCheckout`, because a free trial needs a card although nothing is paid today.
  const sessionId = openCheckout(database, {
    Feature: 'kids app',
    Order: order,
    Amount: kidsSubscription.invoice(order, context).total,
    Currency: clubCurrency(database, clubIn(order, database)),
  });
  return ok({ sessionId });
};

export const cancelKidsSubscription: Endpoint = ({ pathParams }, { database }) => {
  const [setup, subscription] = pathParams;
  const logins = Object.entries(kidsLogins(database));
  const match = logins.find(
    ([, { SubscriptionStatus: status }]) =>
      status?.QvkidsLoginSetupKey === setup && status?.SubscriptionKey === subscription,
  );
  if (!match) return badRequest("We can't find this subscription.");
  // Without a status, `validate` lets the child subscribe again.
  database.write(`${kidsLoginPath(match[0])}/SubscriptionStatus`, null);
  return ok(true);
};
