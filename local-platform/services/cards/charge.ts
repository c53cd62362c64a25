/*
 * Charges a saved card or a token and records the payment. Each failure is an ordinary answer with
 * `response: 'Failure'` and a message for the member, with no error status.
 */
import type { Endpoint, ServiceResponse } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { cardAccount } from './card-account.ts';
import { resolveCard, tryCharge } from './card-store.ts';

/** Charges a card. The app records what the charge was for. */
export const chargeCard: Endpoint = ({ pathParams: [account = ''], body }, { database }) => {
  const { token, amount, currency, description } = fieldsOf(body);
  // This and the amount are checked before `resolveCard`, which deletes a token as it reads it. A
  // request refused here leaves the token usable.
  if (decodeURIComponent(account) !== cardAccount.MerchantID) {
    return failure("The club can't take card payments at the moment.");
  }
  // Written as a negation so that a missing or non-numeric amount, which becomes NaN, is refused
  // along with zero and negative ones.
  if (!(Number(amount) > 0)) return failure("There's nothing to pay.");
  const card = resolveCard(database, token);
  const error = card
    ? tryCharge(database, card)
    : "We can't find this card. Please enter it again.";
  if (error) return failure(error);
  const charge = { amount: textOf(amount), currency: textOf(currency) };
  // Reached only after a successful charge, so declined attempts leave no entry.
  database.push(chargesPath, { ...charge, description: textOf(description) });
  return { body: { response: 'Success', data: { status: 'succeeded' } } };
};

export const chargesPath = 'LocalPlatform/CardService/Charge';

function failure(message: string): ServiceResponse {
  return { body: { response: 'Failure', message } };
}
