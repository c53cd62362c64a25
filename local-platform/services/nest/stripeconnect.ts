import { refusalOfCharge, savedCardsPath, takeCard } from '../cards/card-book.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { done, refused } from './answer.ts';

const cards: Endpoint = ({ query }, { database }) => {
  const kept = fieldsOf(database.read(savedCardsPath(query.get('custmerID') ?? 'none')));
  return done({ data: Object.entries(kept).map(([id, card]) => ({ ...fieldsOf(card), id })) });
};

/** A card is tried before it is kept. The customer's name is spelled so. */
const addCard: Endpoint = ({ body }, { database }) => {
  const { custmerId, source } = fieldsOf(body);
  const card = takeCard(database, source);
  if (!custmerId || !card) return refused('There is no card to add');
  const refusal = refusalOfCharge(database, card);
  if (refusal) return refused(refusal);
  database.push(savedCardsPath(textOf(custmerId)), card);
  return done(true);
};

export const stripeconnect: Endpoints = {
  'GET /stripeconnect/cards': cards,
  'POST /stripeconnect/addcard': addCard,
};
