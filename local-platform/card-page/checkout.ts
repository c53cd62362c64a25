import type { Json, RecordTree } from '../database/record-tree.ts';
import type { Endpoint } from '../services/endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../services/fields.ts';
import { badRequest, ok } from '../services/nest/responses.ts';
import { type Feature, paymentHandlers } from '../services/payments/payment-handlers.ts';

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

export function getCheckout(database: RecordTree, id: string): Checkout | undefined {
  return (database.read(`${root}/${id}`) ?? undefined) as Checkout | undefined;
}

export function updateCheckout(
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
  return ({ body }, context) => {
    const order = fieldsOf(body);
    const error = paymentHandlers[feature].validate(order, context);
    if (error) return badRequest(error);
    // The app may leave the price to the platform.
    const amount = textOf(
      order['amount'] ?? paymentHandlers[feature].invoice(order, context).total,
    );
    if (!(Number(amount) > 0)) return badRequest("There's nothing to pay.");
    const id = openCheckout(context.database, {
      Feature: feature,
      Order: order,
      Amount: amount,
      Currency: textOf(order['currency']),
    });
    return ok({ [idName]: id });
  };
}
