import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { decimal } from '../money/money.ts';
import type { EventLocation } from './event-location.ts';
import type { EventDocument, EventRecord, PolicyEntry } from './event-record.ts';
import { type ListedEvent, withMapLink } from './listed-event.ts';

/** An event with all that its page finds out about it. */
export interface OpenedEvent extends ListedEvent, Omit<EventLocation, keyof EventRecord> {
  readonly TicketLabel: string;
  /** The lowest and the highest price of a ticket; none where no ticket has one. */
  readonly FromCost?: number;
  readonly ToCost?: number;
}

/** The terms of an event. Only an entry with a `FileType` is a document that can be opened. */
export interface EventPolicies {
  readonly title: string;
  readonly description: string;
  readonly documents: readonly EventDocument[];
}

/** The event with where it is held, as far as that is known. */
export function openedEvent(event: ListedEvent, place: EventLocation = {}): OpenedEvent {
  return {
    ...event,
    ...(Object.fromEntries(Object.entries(place).filter(([, value]) => value)) as EventLocation),
    ...withMapLink({ ...event, ...place }),
    TicketLabel: asText(event.TicketLabel) || 'TICKETS',
    EventSummary: withLineBreaks(event.EventSummary),
    EventDesc: withLineBreaks(event.EventDesc),
    ...priceRange(event),
  };
}

/** The lines of a text with markup, as the page shows them. */
function withLineBreaks(written: unknown): string {
  return asText(written).replace(/\r\n|\r|\n/g, '<br>');
}

function priceRange({ TicketType }: ListedEvent): Pick<OpenedEvent, 'FromCost' | 'ToCost'> {
  const costs = TicketType.flatMap(({ Categories }) =>
    Categories.flatMap(({ Cost }) => decimal(Cost)?.toNumber() ?? []),
  );
  return costs.length ? { FromCost: Math.min(...costs), ToCost: Math.max(...costs) } : {};
}

/** Of several entries the last one names them all. */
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
