import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { clubCurrency } from '../payments/price.ts';
import { kidsLoginPath, kidsLogins } from './logins.ts';
import { clubIn, feeOf, kidsSubscription } from './subscriptions.ts';

/** Subscribes at once where that costs nothing, and else leads to the card page. */
export const subscribeToKidsApp: Endpoint = (request, platform) => {
  const { database } = platform;
  const order = fieldsOf(request.body);
  if (Number(feeOf(order, database)) > 0) {
    const currency = clubCurrency(database, clubIn(order, database));
    return cardCheckout('kids app')({ ...request, body: { ...order, currency } }, platform);
  }
  const refusal = kidsSubscription.refusal(order, platform);
  if (refusal) return refused(refusal);
  kidsSubscription.settle(order, platform, '0.00');
  return done(null);
};

export const cancelKidsSubscription: Endpoint = ({ stars }, { database }) => {
  const [setup, subscription] = stars;
  const logins = Object.entries(kidsLogins(database));
  const held = logins.find(
    ([, { SubscriptionStatus: status }]) =>
      status?.QvkidsLoginSetupKey === setup && status?.SubscriptionKey === subscription,
  );
  if (!held) return refused('There is no such subscription');
  database.write(`${kidsLoginPath(held[0])}/SubscriptionStatus`, null);
  return done(true);
};
