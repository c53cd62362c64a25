import type { Json, RecordTree } from '../database/record-tree.ts';
import type { Endpoint } from '../services/endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../services/fields.ts';
import { done, refused } from '../services/nest/answer.ts';
import { payables, type Feature } from '../services/payments/payables.ts';

/** Money that a member is asked for on the card page. */
export interface Checkout {
  readonly Feature: Feature;
  /** What the feature needs to know of the payment. */
  readonly Order: Fields;
  readonly Amount: string;
  readonly Currency: string;
  /** Where a gateway's page ends. Without it the page stays until the member closes it. */
  readonly Ends?: { readonly Paid: string; readonly GivenUp: string };
  /** A card has been refused. */
  readonly IsTried?: boolean;
  readonly IsPaid?: boolean;
}

const root = 'LocalPlatform/Checkout';

/** Gives the id that leads to the checkout's card page. */
export function openCheckout(database: RecordTree, checkout: Checkout): string {
  return database.push(root, checkout as unknown as Json);
}

export function checkoutAt(database: RecordTree, id: string): Checkout | undefined {
  return (database.read(`${root}/${id}`) ?? undefined) as Checkout | undefined;
}

export function noteOnCheckout(
  database: RecordTree,
  id: string,
  note: { readonly IsTried: true } | { readonly IsPaid: true },
): void {
  database.merge(`${root}/${id}`, note);
}

/**
 * Answers an app that wants to take a payment of the feature on the card page. Not every feature has
 * the same name for the id that leads there.
 */
export function cardCheckout(feature: Feature, idName = 'sessionId'): Endpoint {
  return ({ body }, platform) => {
    const order = fieldsOf(body);
    const refusal = payables[feature].refusal(order, platform);
    if (refusal) return refused(refusal);
    // The app may leave the price to the platform.
    const amount = textOf(order['amount'] ?? payables[feature].bill(order, platform).total);
    if (!(Number(amount) > 0)) return refused('There is nothing to pay');
    const id = openCheckout(platform.database, {
      Feature: feature,
      Order: order,
      Amount: amount,
      Currency: textOf(order['currency']),
    });
    return done({ [idName]: id });
  };
}
