import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import type { TicketCategory, TicketTypeRecord } from './event-record.ts';

export type Keyed<Entry> = Entry & { readonly Key: string };

/** A type of ticket with its categories, in the form that pages pass on. */
export interface TicketType extends Omit<TicketTypeRecord, 'Categories'> {
  readonly Key: string;
  readonly Categories: readonly Keyed<TicketCategory>[];
}

export function ticketTypes(types: unknown): TicketType[] {
  return keyedList<TicketTypeRecord>(types).map((type) => ({
    ...type,
    TicketType: asText(type.TicketType),
    Categories: keyedList<TicketCategory>(type.Categories).map((category) => ({
      ...category,
      Category: asText(category.Category),
    })),
  }));
}

/** Adds its database key to each entry. */
export function keyedList<Entry extends object>(entries: unknown): Keyed<Entry>[] {
  return Object.entries(asRecords<Entry>(entries)).map(([Key, entry]) => ({ ...entry, Key }));
}
