/*
 * Tests event listings and ticket orders over HTTP on a local platform with demo records. `order`
 * looks up an event by its name and orders tickets; paid orders only open a checkout, which
 * `payByCard` completes. `bookingsOf` then reads the database directly to compare the stored
 * copies. Used coupons and sold tickets change the database, so each test starts its own platform.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { eventsPath } from '../../../src/club/event/event-record.ts';
import { personPath } from '../../../src/club/member/person-record.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { numberedKey } from '../../demo-club/records.ts';
import { type RunningPlatform, startPlatform } from '../../server.ts';

const { parentClub, riverside, noor, sam } = demoKeys;

/**
 * Only the fields of an event that the tests use. Ticket types and categories are records whose
 * keys an order has to send back.
 */
interface EventResponse {
  readonly Key: string;
  readonly EventName: string;
  readonly TicketType: Readonly<Record<string, { Categories: Readonly<Record<string, object>> }>>;
}

let platform: RunningPlatform;
let database: RecordTree;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
  database = platform.database;
});
afterEach(() => platform.close());

/**
 * `type` must describe how `body` is encoded: the history is asked for in JSON, orders are sent as
 * forms.
 */
async function nest(path: string, type: string, body: string) {
  const headers = { 'Content-Type': type };
  return (
    await fetch(`${platform.origin}/nest/events${path}`, { method: 'POST', headers, body })
  ).json();
}

async function upcomingEvents(): Promise<EventResponse[]> {
  // The capital `L` in this name is part of the request format.
  const request = JSON.stringify({ parentCLubKey: parentClub });
  return (await nest('/history', 'application/json', request)).events;
}

/** Orders tickets of the event's first category. */
async function order(name: string, TicketCount: number, amount: string | 0, memberKey = noor) {
  const event = (await upcomingEvents()).find(({ EventName }) => EventName === name)!;
  // The cast tells TypeScript that the event has at least one ticket type. Only the first one is
  // ordered.
  const [[typeKey, type]] = Object.entries(event.TicketType) as [
    [string, EventResponse['TicketType'][string]],
  ];
  const [category] = Object.keys(type.Categories);
  const Categories = [{ Key: category, TicketCount }];
  // Sends keys, a count and the total, but no price for each ticket. The server has to work out
  // the price itself to check `amount`.
  const form = {
    amount,
    currency: 'GBP',
    memberKey,
    memberclubKey: riverside,
    parentclubKey: parentClub,
    selectedEvent: { Key: event.Key, TicketType: [{ Key: typeKey, Categories }] },
  };
  // Only the number 0 selects the path for free tickets. An amount given as text goes to the
  // checkout, whose answer holds the session id for `payByCard`.
  const path = amount === 0 ? '/paybystripeconnect' : '/eventPaymentsession';
  return nest(path, 'application/x-www-form-urlencoded', formEncoded(form));
}

/**
 * Submits the card page for the session, as a browser would. It returns nothing, so tests look for
 * the booking in the database.
 */
async function payByCard({ data }: { data: { sessionId: string } }) {
  const page = `${platform.origin}/card-payment/stripe/${data.sessionId}`;
  const card = new URLSearchParams({ number: '1'.repeat(16) });
  await fetch(page, { method: 'POST', body: card });
}

/**
 * Returns pairs: the member's own copy of a booking, then the event's copy with the same key. A
 * test can thus check that both were written and agree.
 */
function bookingsOf(memberKey: string) {
  const person = { kind: 'member', parentClubKey: parentClub, clubKey: riverside } as const;
  const own = database.read<Record<string, Record<string, { EventKey: string }>>>(
    `${personPath({ ...person, memberKey })}/Events`,
  );
  return Object.values(own ?? {}).flatMap((event) =>
    Object.entries(event).map(([key, booking]) => [
      booking,
      database.read(`${eventsPath(parentClub)}/${booking.EventKey}/Member/${memberKey}/${key}`),
    ]),
  );
}

it('lists upcoming events without their bookings', async () => {
  const events = await upcomingEvents();
  expect(events.map(({ EventName }) => EventName)).toEqual([
    'Doubles under Lights',
    'Juniors’ Disco',
    'Quiz and Curry Night',
    'Summer Open Day',
  ]);
  // Searches the whole answer as text, so the key of a member who has booked is found at any
  // depth.
  expect(JSON.stringify(events)).not.toContain(sam);
});

it('books tickets once they are paid, and accepts a coupon only once', async () => {
  const quiz = 'Quiz and Curry Night';
  // Two tickets at £12, less 10%, less a coupon of £3.
  const checkout = await order(quiz, 2, '18.60');
  // Opening the checkout alone must not book anything.
  expect(bookingsOf(noor)).toEqual([]);
  await payByCard(checkout);
  expect(bookingsOf(noor)).toMatchObject([
    [
      { EventName: quiz, StartTime: '07:30 PM', AmountPaid: '18.60' },
      { AmountPaid: '18.60', Discount: '5.40', IsCouponApplied: true },
    ],
  ]);
  // The coupon is used up now, so the same amount is too low. The full price is 24 less 10%, which
  // is 21.60.
  expect(await order(quiz, 2, '18.60')).toMatchObject({ status: 400 });
  await payByCard(await order(quiz, 2, '21.60'));
  expect(bookingsOf(noor)[1]).toMatchObject([{}, { IsCouponApplied: false }]);
});

it('books free tickets at once, if enough are left', async () => {
  const openDay = 'Summer Open Day';
  // The event has 200 tickets left at first. After these 150, an order for 51 is one more than the
  // remaining 50.
  expect(await order(openDay, 150, 0)).toMatchObject({ status: 200, type: 'SUCCESS' });
  expect(await order(openDay, 51, 0)).toMatchObject({
    status: 400,
    message: 'We only have 50 left. Please choose fewer tickets.',
  });
  // The refused order must not leave a booking.
  expect(bookingsOf(noor)).toHaveLength(1);
});

it('gives no tickets away if they have no price', async () => {
  const types = `${eventsPath(parentClub)}/-DemoEvent1QuizNight/TicketType`;
  const adults = `${numberedKey('TicketType', 1)}/Categories/${numberedKey('TicketPrice', 1)}`;
  // A price that isn't a number must not count as 0, or an order with the amount 0 would get the
  // ticket for free.
  database.merge(`${types}/${adults}`, { Cost: 'on request' });
  expect(await order('Quiz and Curry Night', 1, 0)).toMatchObject({
    message: 'These tickets have no price yet.',
  });
});

// Each case meets a different reason for refusal: no tickets left, booking closed, or an amount
// that doesn't match the current price.
it.each([
  { name: 'Juniors’ Disco', amount: '3.50', message: 'This event is sold out.' },
  {
    name: 'Doubles under Lights',
    amount: '8.00',
    message: 'Booking for this event has closed.',
  },
  {
    name: 'Quiz and Curry Night',
    amount: '1.00',
    message: 'The prices have changed. Please choose your tickets again.',
  },
])('refuses a ticket for $name at $amount', async ({ name, amount, message }) => {
  expect(await order(name, 1, amount)).toMatchObject({ status: 400, message });
});
