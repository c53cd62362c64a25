/*
 * Answers the requests about a parent club's events: captions, upcoming events, map positions and
 * payment. The three functions written here send their data directly as the body, without the
 * usual status wrapper, so a client reads the fields at the top level. Card payments and free
 * tickets are passed on to imported functions.
 */
import { eventsPath } from '../../../src/club/event/event-record.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { cardCheckout } from '../../card-page/checkout.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { bookFreeTickets } from '../events/ticket-order.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { geocode } from './location.ts';

export function captionPath(parentClub: string): string {
  return `LocalPlatform/EventCaption/${parentClub}`;
}

/** The response is the captions themselves, without `ok`. */
const caption: Endpoint = ({ body }, { database }) => ({
  body: database.read(captionPath(textOf(fieldsOf(body)['ParentClubKey']))) ?? {},
});

/** Events that haven't finished, earliest first. Leaves out who has booked them. */
const upcomingEvents: Endpoint = ({ body }, { database }) => {
  // This key has a capital L, unlike `ParentClubKey` in the caption request. Both spellings have
  // to stay as the client sends them.
  const parentClub = textOf(fieldsOf(body)['parentCLubKey']);
  const records = Object.entries(fieldsOf(database.read(eventsPath(parentClub))));
  const events = records
    .map(([Key, record]) => {
      // `Member` is taken out here so that it never reaches the response.
      const { Member: _, ...event } = fieldsOf(record);
      // `start` exists only for sorting and is removed again in the last step. The filter compares
      // dates as text, and an event that ends today is still listed.
      return { ...event, Key, start: textOf(fieldsOf(record)['EventStartDate']) };
    })
    .filter((event) => textOf(fieldsOf(event)['EventEndDate']) >= today())
    .sort((one, other) => one.start.localeCompare(other.start))
    .map(({ start: _, ...event }) => event);
  return { body: { events } };
};

/** The response is the list itself, without `ok`. */
const placeDetails: Endpoint = ({ body }, { database }) => ({
  body: geocode(fieldsOf(body)['clubList'], database),
});

export const events: Endpoints = {
  'POST /events/getcaption': caption,
  'POST /events/getplacedetails': placeDetails,
  'POST /events/history': upcomingEvents,
  'POST /events/eventPaymentsession': cardCheckout('events'),
  'POST /events/paybystripeconnect': bookFreeTickets,
};
