import type { SavedCard } from '../../../src/services/web/nest/nest-stripeconnect.ts';
import { declineReason, testCards } from '../../card-page/test-cards.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf } from '../fields.ts';

/** What the card service keeps: tokens that wait for their use, customers and their cards. */
const root = 'LocalPlatform/CardService';

type KeptCard = Required<Omit<SavedCard, 'id'>>;

export function keptCard(last4: string, name: string): KeptCard {
  return { last4, name, brand: 'Copperlane Debit' };
}

/** Where the id of a member's customer at a card account lies. */
export function customerPath(account: string, member: string): string {
  return `${root}/Customer/${account}/${member}/ID`;
}

export function savedCardsPath(customer: string): string {
  return `${root}/SavedCard/${customer}`;
}

/** Gives the token's id. */
export function writeToken(database: RecordTree, card: KeptCard): string {
  return database.push(`${root}/Token`, card);
}

/** The card that a request names: a new one by its token, which can be used once, or a saved one. */
export function resolveCard(database: RecordTree, source: unknown): KeptCard | undefined {
  const id = textOf(source);
  const token = `${root}/Token/${id}`;
  const lists = Object.values(fieldsOf(database.read(`${root}/SavedCard`))).map(fieldsOf);
  const card =
    fieldsOf(database.read(`${root}/Token`))[id] ?? lists.find((list) => id in list)?.[id];
  database.write(token, null);
  return card as KeptCard | undefined;
}

/** Lets a card pay. Gives why it doesn't, for the member to read. */
export function tryCharge(database: RecordTree, { last4 }: KeptCard): string | undefined {
  const tried = `${root}/Tried/${last4}`;
  const number = testCards.find((card) => card.number.endsWith(last4))?.number ?? '';
  const error = declineReason(number, database.read(tried) !== null);
  database.write(tried, error ? true : null);
  return error;
}
