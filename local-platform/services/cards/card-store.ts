import type { SavedCard } from '../../../src/services/web/nest/nest-stripeconnect.ts';
import { declineReason, testCards } from '../../card-page/test-cards.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { textOf } from '../fields.ts';

/** Contains unused tokens, customers and their saved cards. */
const root = 'LocalPlatform/CardService';

type CardDetails = Required<Omit<SavedCard, 'id'>>;
type CardsById = Readonly<Record<string, CardDetails>>;

export function cardDetails(last4: string, name: string): CardDetails {
  return { last4, name, brand: 'Copperlane Debit' };
}

/** The path of a member's customer id at a card account. */
export function customerPath(account: string, member: string): string {
  return `${root}/Customer/${account}/${member}/ID`;
}

export function savedCardsPath(customer: string): string {
  return `${root}/SavedCard/${customer}`;
}

/** Returns the token's id. */
export function writeToken(database: RecordTree, card: CardDetails): string {
  return database.push(`${root}/Token`, card);
}

/** `source` is the id of a saved card, or a token, which can only be used once. */
export function resolveCard(database: RecordTree, source: unknown): CardDetails | undefined {
  const id = textOf(source);
  const token = `${root}/Token/${id}`;
  const tokens = database.read<CardsById>(`${root}/Token`) ?? {};
  const lists = Object.values(database.read<Record<string, CardsById>>(`${root}/SavedCard`) ?? {});
  const card = tokens[id] ?? lists.find((list) => id in list)?.[id];
  database.write(token, null);
  return card;
}

/** Returns a message for the member if the charge fails. */
export function tryCharge(database: RecordTree, { last4 }: CardDetails): string | undefined {
  const triedPath = `${root}/Tried/${last4}`;
  const number = testCards.find((card) => card.number.endsWith(last4))?.number ?? '';
  const error = declineReason(number, database.read(triedPath) !== null);
  database.write(triedPath, error ? true : null);
  return error;
}
