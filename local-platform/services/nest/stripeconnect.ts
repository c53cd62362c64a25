/*
 * Lists and adds the saved cards of a customer. Both functions build the path with
 * `savedCardsPath`, so a card added under an id shows up in the list for that id.
 */
import { resolveCard, savedCardsPath, tryCharge } from '../cards/card-store.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from './responses.ts';

const cards: Endpoint = ({ query }, { database }) => {
  // The query spells it `custmerID` and the body below `custmerId`; the two aren't
  // interchangeable.
  const saved = fieldsOf(database.read(savedCardsPath(query.get('custmerID') ?? 'none')));
  // The record's key becomes the card's `id`, even if the stored card has a field of that name.
  return ok({ data: Object.entries(saved).map(([id, card]) => ({ ...fieldsOf(card), id })) });
};

/**
 * Saves only cards that can be charged. `custmerId` isn't a typo: the service spells it like this.
 */
const addCard: Endpoint = ({ body }, { database }) => {
  const { custmerId, source } = fieldsOf(body);
  const card = resolveCard(database, source);
  if (!custmerId || !card) return badRequest("We can't find this card. Please enter it again.");
  // This has to run before the push, so that a card with an error is never stored.
  const error = tryCharge(database, card);
  if (error) return badRequest(error);
  database.push(savedCardsPath(textOf(custmerId)), card);
  return ok(true);
};

export const stripeconnect: Endpoints = {
  'GET /stripeconnect/cards': cards,
  'POST /stripeconnect/addcard': addCard,
};
