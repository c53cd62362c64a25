/*
 * Checks what chosen tickets cost, whether one more can be added and what is still missing before
 * the member can continue. The counts, keyed by type and category as in "entry/adult", go through
 * `chosenTickets`, and its result also feeds `arePriced`. The messages are compared word for word,
 * so a new wording has to be changed here too.
 */
import {
  arePriced,
  chosenTickets,
  missingForTickets,
  type TicketCounts,
  type TicketedEvent,
  unavailableReason,
} from './event-tickets.ts';
import { ticketTypes } from './ticket-types.ts';

/**
 * The amounts are text for adults and numbers for children, because both forms must add up. `odd`
 * has no usable name and no categories, and the totals must come out as if it weren't there.
 */
const TicketType = ticketTypes({
  entry: {
    TicketType: 'Entry',
    Categories: {
      adult: { Category: 'Adult', Cost: '10', Fee: '1.5' },
      child: { Category: 'Child', Cost: 5, Fee: 0.1 },
    },
  },
  odd: { TicketType: 7 as never },
});

// The fee is charged per ticket: 10 + 1.5 is 11.50 for an adult and 5 + 0.1 is 5.10 for a child,
// so one adult and three children cost 11.50 + 15.30 = 26.80. A free event still counts its
// tickets but charges nothing.
it.each([
  { counts: { 'entry/adult': 2 }, tickets: 2, cost: '23.00' },
  { counts: { 'entry/adult': 1 }, tickets: 1, cost: '11.50' },
  { counts: { 'entry/adult': 1, 'entry/child': 3 }, tickets: 4, cost: '26.80' },
  { counts: { 'entry/child': 0 }, tickets: 0, cost: '0.00' },
  { counts: { 'entry/adult': 2 }, isFree: true, tickets: 2, cost: '0.00' },
])('$counts cost $cost', ({ counts, isFree, tickets, cost }) => {
  const chosen = chosenTickets({ Paid: !isFree, TicketType }, counts as TicketCounts);
  expect([chosen.Tot_Tickets, chosen.TotTicketCost]).toEqual([tickets, cost]);
});

it('adds the number and price of its tickets to each category', () => {
  // A category without a count stays in the list with zeros.
  const [type] = chosenTickets({ Paid: true, TicketType }, { 'entry/adult': 2 }).TicketType;
  expect(type?.Categories).toMatchObject([
    { Key: 'adult', TicketCount: 2, TicketFee: 3, TicketCost: 23 },
    { Key: 'child', TicketCount: 0, TicketFee: 0, TicketCost: 0 },
  ]);
});

// A cost of 0 is a price, but a missing one or a text without an amount isn't. Free events need
// none.
it.each([
  { Cost: 'on request', Paid: true, isPriced: false },
  { Cost: undefined, Paid: true, isPriced: false },
  { Cost: 0, Paid: true, isPriced: true },
  { Cost: '£8', Paid: true, isPriced: true },
  { Cost: undefined, Paid: false, isPriced: true },
])('sells tickets for "$Cost" if paid is $Paid: $isPriced', ({ Cost, Paid, isPriced }) => {
  const category = { Category: 'Adult', Capacity: 2, Cost };
  // With a capacity of 2 and nothing chosen, only a missing price can give a reason.
  const reason = unavailableReason({ Paid }, category, { ofCategory: 0, ofAll: 0 });
  expect(reason === undefined).toBe(isPriced);
  const types = ticketTypes({ entry: { TicketType: 'Entry', Categories: { adult: category } } });
  // One ticket must be chosen, since `arePriced` skips categories with a count of 0.
  const tickets = chosenTickets({ Paid, TicketType: types }, { 'entry/adult': 1 });
  expect(arePriced({ Paid }, tickets)).toBe(isPriced);
});

const nothingLeft = 'Tickets not available';
// The category is checked before the event, so its message wins when both are full, as with 4 of 4
// and 5 of 5. An event without a capacity sets no limit, but a category without one has no
// tickets.
it.each([
  { ofCategory: undefined, chosen: 0, reason: 'Tickets not available for this category' },
  { ofCategory: '0', chosen: 0, reason: 'Tickets not available for this category' },
  { ofCategory: 2, chosen: 1, reason: undefined },
  { ofCategory: 2, chosen: 2, reason: 'No more adult tickets available' },
  { ofCategory: 4, ofEvent: 5, chosen: 1, ofAll: 4, reason: undefined },
  { ofCategory: 4, ofEvent: 5, chosen: 1, ofAll: 5, reason: nothingLeft },
  { ofCategory: 4, ofEvent: 5, chosen: 4, ofAll: 5, reason: 'No more adult tickets available' },
  { ofCategory: 4, ofEvent: 0, chosen: 0, reason: nothingLeft },
])(
  'gives "$reason" for one more if $chosen of $ofCategory and $ofAll of $ofEvent are chosen',
  ({ ofCategory, ofEvent, chosen, ofAll = chosen, reason }) => {
    const category = { Category: 'Adult', Capacity: ofCategory };
    const event = ofEvent === undefined ? {} : { Capacity: ofEvent };
    expect(unavailableReason(event, category, { ofCategory: chosen, ofAll })).toBe(reason);
  },
);

// The order of the checks decides the message: no member comes before no tickets, and 0 tickets
// before the minimum. Exactly 3 tickets meet a minimum of "3".
it.each([
  { who: undefined, tickets: 0, reason: 'Please select the member you are booking for' },
  { who: 'mia', tickets: 0, reason: 'Please add the tickets' },
  { who: 'mia', tickets: 2, reason: 'Please add minimum 3 tickets to continue' },
  { who: 'mia', tickets: 3, reason: undefined },
])('gives "$reason" for $tickets tickets for $who', ({ who, tickets, reason }) => {
  const event = { MinimumBooking: '3', Tot_Tickets: tickets, TicketMemberKey: who };
  expect(missingForTickets(event as TicketedEvent)).toBe(reason);
});
