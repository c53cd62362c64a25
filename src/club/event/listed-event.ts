import { to12HourClock } from '../../services/calendar/clock-time.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { directionsAddress } from '../../services/maps/directions.ts';
import { hasCoordinates, type MapCoordinates } from '../venue/geocoder.ts';
import type { EventRecord, Sponsor } from './event-record.ts';
import { type Keyed, keyedList, type TicketType, ticketTypes } from './ticket-types.ts';

/** An event as its pages hand it on. With a booking the platform gets it as it is then. */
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
  /** True for an event of one day: the platform knows it by this name. */
  readonly isMultiDay: boolean;
  readonly isFavourite: false;
  readonly MapUrl?: string;
}

/** The published ones, in the club's order. */
export function listedEvents(events: unknown): ListedEvent[] {
  return safeFlatMap(Object.entries(asRecords<EventRecord>(events)), ([place, event]) =>
    event.IsPublish === true ? listedEvent({ Key: place, ...event }) : [],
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

/** Where the place is known, the way there on the map. */
export function withMapLink(position: MapCoordinates): MapCoordinates & { MapUrl?: string } {
  if (!hasCoordinates(position)) return {};
  const { MapLatitude, MapLongitude } = position;
  const MapUrl = directionsAddress({ latitude: MapLatitude, longitude: MapLongitude });
  return { MapLatitude, MapLongitude, MapUrl };
}

/** The last one that the club has marked; the first of all where none is, or where it shows nothing. */
export function featuredEvent(events: readonly ListedEvent[]): ListedEvent | undefined {
  const marked = events.findLast(({ IsTitleEvent }) => IsTitleEvent === true);
  return marked?.EventName || marked?.TitleImageUrl ? marked : events[0];
}

/** "Sat, May 09", and "Sat, May 09 - Sun, May 10" for an event of several days. */
export function eventDays(event: ListedEvent): string {
  const start = `${event.StartDayText}, ${event.StartMonth} ${event.StartDay}`;
  if (event.isMultiDay) return start;
  return `${start} - ${event.EndDayText}, ${event.EndMonth} ${event.EndDay}`;
}
