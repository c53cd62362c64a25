import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { directionsAddress } from '../../services/maps/directions.ts';
import { rangeText } from '../../services/texts/joined-texts.ts';
import { hasCoordinates, type MapCoordinates } from '../venue/geocoder.ts';
import type { EventRecord, Sponsor } from './event-record.ts';
import { type Keyed, keyedList, type TicketType, ticketTypes } from './ticket-types.ts';

/** An event in the form that pages pass on. Bookings also send it to the platform. */
export interface ListedEvent extends Omit<EventRecord, 'Sponsor' | 'TicketType'> {
  readonly Key: string;
  readonly Sponsor: readonly Keyed<Sponsor>[];
  readonly TicketType: readonly TicketType[];
  /** "05" */
  readonly StartDay: string;
  readonly EndDay: string;
  /** "Fri" */
  readonly StartDayText: string;
  readonly EndDayText: string;
  /** "Mar" */
  readonly StartMonth: string;
  readonly EndMonth: string;
  /** True if the event lasts only one day. The platform expects it this way round. */
  readonly isMultiDay: boolean;
  readonly isFavourite: false;
  readonly MapUrl?: string;
}

/** Published events, in the club's order. */
export function listedEvents(events: unknown): ListedEvent[] {
  return safeFlatMap(Object.entries(asRecords<EventRecord>(events)), ([key, event]) =>
    event.IsPublish === true ? listedEvent({ Key: key, ...event }) : [],
  );
}

function listedEvent(record: Keyed<EventRecord>): ListedEvent {
  const event = parseRecord(record, {
    EventName: asText,
    EventStartDate: asText,
    EventEndDate: asText,
    StartTime: asText,
    EndTime: asText,
  });
  const [start, end] = [event.EventStartDate, event.EventEndDate];
  return {
    ...event,
    StartTime: to12HourClock(event.StartTime),
    EndTime: to12HourClock(event.EndTime),
    Sponsor: keyedList<Sponsor>(event.Sponsor),
    TicketType: ticketTypes(event.TicketType),
    StartDay: dateText(start, 'DD') ?? '',
    EndDay: dateText(end, 'DD') ?? '',
    StartDayText: dateText(start, 'ddd') ?? '',
    EndDayText: dateText(end, 'ddd') ?? '',
    StartMonth: dateText(start, 'MMM') ?? '',
    EndMonth: dateText(end, 'MMM') ?? '',
    isMultiDay: start === end,
    isFavourite: false,
    ...withMapLink(event),
  };
}

/** The position and a link to directions. Empty if the position is unknown. */
export function withMapLink(position: MapCoordinates): MapCoordinates & { MapUrl?: string } {
  if (!hasCoordinates(position)) return {};
  const { MapLatitude, MapLongitude } = position;
  const MapUrl = directionsAddress({ latitude: MapLatitude, longitude: MapLongitude });
  return { MapLatitude, MapLongitude, MapUrl };
}

/**
 * The last event that the club has marked. If there is none, or it has neither a name nor a
 * picture, the first event.
 */
export function featuredEvent(events: readonly ListedEvent[]): ListedEvent | undefined {
  const marked = events.findLast(({ IsTitleEvent }) => IsTitleEvent === true);
  return marked?.EventName || marked?.TitleImageUrl ? marked : events[0];
}

/** "Sat, May 09", or "Sat, May 09 - Sun, May 10" if the event lasts several days. */
export function eventDays(event: ListedEvent): string {
  const start = event.StartDay && `${event.StartDayText}, ${event.StartMonth} ${event.StartDay}`;
  const end = event.EndDay && `${event.EndDayText}, ${event.EndMonth} ${event.EndDay}`;
  return event.isMultiDay ? start : rangeText(start, end, ' - ');
}
