/*
 * Exchanges a card's details for the id of a token, which can be used later in place of the card.
 * The caller must present the account's key first. A known test card then has its date and code
 * checked, while any other number is left to `declineReason`.
 */
import { declineReason, formatCardNumber, testCards } from '../../card-page/test-cards.ts';
import type { Endpoint, Endpoints, ServiceResponse } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { cardAccount } from './card-account.ts';
import { cardDetails, writeToken } from './card-store.ts';

/** Returns a token for a card. Only the card's last four digits and its name are stored. */
const makeToken: Endpoint = ({ body, headers }, { database }) => {
  if (headers['authorization'] !== `Bearer ${cardAccount.SharedSecret}`) {
    return errorResponse(401, "The club can't take card payments at the moment.");
  }
  const card = fieldsOf(fieldsOf(body)['card']);
  const number = formatCardNumber(textOf(card['number']));
  const error = testCards.some((known) => known.number === number)
    ? validateCard(textOf(card['exp_month']), textOf(card['exp_year']), textOf(card['cvc']))
    : declineReason(number, false);
  if (error) return errorResponse(402, error);
  const details = cardDetails(number.slice(-4), textOf(card['name']));
  return { body: { id: writeToken(database, details) } };
};

function validateCard(month: string, year: string, code: string): string | undefined {
  // Months count from 0 in `Date`, so the card's month, counted from 1, gives the first day of the
  // month after it. Month 12 of year "20" becomes 1 January 2021, which keeps a card valid through
  // its last month.
  const ends = new Date(Number(year) + (year.length === 2 ? 2000 : 0), Number(month));
  // Text that isn't a number becomes NaN, which fails every comparison. The negated form here and
  // in the next check therefore rejects it.
  if (!(Number(month) >= 1 && Number(month) <= 12)) return "The expiry month isn't valid.";
  if (!(ends > new Date())) return 'Your card has expired.';
  return /^\d{3,4}$/.test(code) ? undefined : "The security code isn't valid.";
}

/** The card service has its own format for errors. */
function errorResponse(status: number, message: string): ServiceResponse {
  return { status, body: { error: { message } } };
}

export const cardService: Endpoints = { 'POST /v1/tokens': makeToken };
