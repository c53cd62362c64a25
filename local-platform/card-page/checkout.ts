import type { RecordTree } from '../database/record-tree.ts';
import type { Endpoint } from '../services/endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../services/fields.ts';
import { badRequest, ok } from '../services/nest/responses.ts';
import type { PaymentHandler } from '../services/payments/payment-handler.ts';
import { type Feature, paymentHandlers } from '../services/payments/payment-handlers.ts';

/** A payment that a member makes on the card page. */
export interface Checkout {
  readonly Feature: Feature;
  /** The app's request. The feature's handler knows its fields. */
  readonly Order: Fields;
  readonly Amount: string;
  readonly Currency: string;
  /** Where the page redirects at the end. Without it, the page stays until the member closes it. */
  readonly Ends?: { readonly Paid: string; readonly GivenUp: string };
  /** A card was declined before. */
  readonly IsTried?: boolean;
  readonly IsPaid?: boolean;
}

const root = 'LocalPlatform/Checkout';

/** Returns the id in the address of the checkout's card page. */
export function openCheckout(database: RecordTree, checkout: Checkout): string {
  return database.push(root, checkout);
}

export function getCheckout(database: RecordTree, id: string): Checkout | undefined {
  return database.read<Checkout>(`${root}/${id}`) ?? undefined;
}

export function updateCheckout(
  database: RecordTree,
  id: string,
  change: { readonly IsTried: true } | { readonly IsPaid: true },
): void {
  database.merge(`${root}/${id}`, change);
}

/**
 * The endpoint that opens a feature's card page. `idName` is the response's field for the
 * checkout's id, which isn't the same for every feature.
 */
export function cardCheckout(feature: Feature, idName = 'sessionId'): Endpoint {
  return ({ body }, context) => {
    const handler: PaymentHandler = paymentHandlers[feature];
    const sent = fieldsOf(body);
    const error = handler.validate(sent, context);
    if (error) return badRequest(error);
    const order = handler.atCheckout?.(sent, context) ?? sent;
    // Without an amount in the request, the platform works out the price.
    const amount = textOf(order['amount'] ?? handler.invoice(order, context).total);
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
