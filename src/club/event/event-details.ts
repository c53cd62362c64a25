import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { asMoney } from '../money/money.ts';
import type { EventLocation } from './event-location.ts';
import type { EventDocument, EventRecord, PolicyEntry } from './event-record.ts';
import { type ListedEvent, withMapLink } from './listed-event.ts';

/** An event with everything that its page shows. */
export interface EventWithDetails extends ListedEvent, Omit<EventLocation, keyof EventRecord> {
  readonly TicketLabel: string;
  /** The lowest and the highest ticket price. Undefined if no ticket has a price. */
  readonly FromCost?: number;
  readonly ToCost?: number;
}

/** The terms of an event. Only documents with a `FileType` can be opened. */
export interface EventPolicies {
  readonly title: string;
  readonly description: string;
  readonly documents: readonly EventDocument[];
}

/** `location` adds what the event's own record lacks. */
export function eventWithDetails(
  event: ListedEvent,
  location: EventLocation = {},
): EventWithDetails {
  return {
    ...event,
    ...(Object.fromEntries(Object.entries(location).filter(([, value]) => value)) as EventLocation),
    ...withMapLink({ ...event, ...location }),
    TicketLabel: asText(event.TicketLabel) || 'TICKETS',
    EventSummary: withLineBreaks(event.EventSummary),
    EventDesc: withLineBreaks(event.EventDesc),
    ...priceRange(event),
  };
}

/** For texts that are shown as HTML. */
function withLineBreaks(text: unknown): string {
  return asText(text).replace(/\r\n|\r|\n/g, '<br>');
}

function priceRange({ TicketType }: ListedEvent): Pick<EventWithDetails, 'FromCost' | 'ToCost'> {
  const costs = TicketType.flatMap(({ Categories }) =>
    Categories.flatMap(({ Cost }) => asMoney(Cost)?.toNumber() ?? []),
  );
  return costs.length ? { FromCost: Math.min(...costs), ToCost: Math.max(...costs) } : {};
}

/** The title and description come from the last entry, the documents from all of them. */
export function eventPolicies({ Policy }: Pick<EventRecord, 'Policy'>): EventPolicies {
  const entries = Object.values(asRecords<PolicyEntry>(Policy));
  const last = entries.at(-1);
  return {
    title: asText(last?.PolicyTitle),
    description: withLineBreaks(last?.Description),
    documents: entries.flatMap((entry) =>
      Object.values(entry).flatMap((child) =>
        typeof child === 'object' ? child : child ? {} : [],
      ),
    ),
  };
}
