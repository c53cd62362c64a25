/*
 * Checks, invoices and settles orders for event tickets. Each step rebuilds the order through
 * ticketOrder, so the event and its prices come from the database, and the amount that the app
 * sends is accepted only if it matches one of them. invoice and settle use the rebuilt order
 * without a test for undefined, so validate has to accept an order before they run. Free bookings
 * take the same way, with bookFreeTickets calling validate and then settle itself.
 */
import {
  bookingPrice,
  type EarlierBookings,
  priceWithCoupon,
} from '../../../src/club/event/booking-price.ts';
import { isBookingOver } from '../../../src/club/event/booking-window.ts';
import {
  eventBookingsPath,
  type EventRecord,
  eventsPath,
} from '../../../src/club/event/event-record.ts';
import {
  arePriced,
  categoryPath,
  chosenTickets,
  type ChosenTickets,
} from '../../../src/club/event/event-tickets.ts';
import { ticketTypes } from '../../../src/club/event/ticket-types.ts';
import { isSameAmount, type Money, moneyText } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { contactOf } from '../people.ts';
import { bookingCopies } from './booking-copies.ts';

/** An order at the club's current prices. */
interface TicketOrder {
  readonly path: string;
  readonly eventKey: string;
  readonly event: EventRecord;
  readonly tickets: ChosenTickets;
  /** The price without and with the coupon. The app's amount has to match one of them. */
  readonly price: Money;
  readonly couponPrice: Money | undefined;
}

export const eventTickets: PaymentHandler = {
  validate(order, { database }) {
    const ordered = ticketOrder(order, database);
    if (!ordered || isBookingOver(ordered.event)) return 'Booking for this event has closed.';
    const { event, tickets, price, couponPrice } = ordered;
    // Has to be tested apart from the capacity: an order for 0 tickets doesn't exceed what is
    // left.
    if (!tickets.Tot_Tickets) return "There's nothing to book.";
    if (!arePriced(event, tickets)) return 'These tickets have no price yet.';
    // An event without CapacityLeft has no limit. With 3 left, an order for 4 is refused with the
    // number that is left, and with 0 left, an order for 1 is told that the event is sold out.
    const left = Number(event.CapacityLeft ?? Infinity);
    if (tickets.Tot_Tickets > left) {
      return left > 0
        ? `We only have ${left} left. Please choose fewer tickets.`
        : 'This event is sold out.';
    }
    // Either price is accepted, because the member may book with or without the coupon. If the
    // prices are 20.00 and 15.00, an amount of 18.00 is refused, as it must come from other prices
    // or tickets.
    const amount = textOf(order['amount']);
    return isSameAmount(amount, price) || isSameAmount(amount, couponPrice)
      ? undefined
      : 'The prices have changed. Please choose your tickets again.';
  },

  invoice(order, { database }) {
    const { event, tickets } = ticketOrder(order, database)!;
    const payer = contactOf(database, event.ParentClubKey, textOf(order['memberKey']));
    const total = moneyText(textOf(order['amount'])) ?? '0.00';
    return {
      parentClub: event.ParentClubKey,
      payer,
      orderNumber: '',
      lines: [
        {
          description: `${tickets.Tot_Tickets} × ${event.EventName}`,
          forMember: textOf(order['ticketMemberName']),
          amount: total,
        },
      ],
      charge: '0.00',
      total,
    };
  },

  settle(order, { database }, amount) {
    // What stays in ordered is the event's key and the tickets, which bookingCopies needs as well.
    const { path, event, couponPrice, price, ...ordered } = ticketOrder(order, database)!;
    // The coupon counts as applied only if the paid amount is the coupon price and that differs
    // from the full price. If both are 0.00, a free booking isn't marked as one with a coupon.
    const booking = bookingCopies({
      ...ordered,
      event,
      key: newKey(),
      memberKey: textOf(order['memberKey']),
      memberClubKey: textOf(order['memberclubKey']),
      amountPaid: moneyText(amount) ?? '0.00',
      transactionNo: `QRN-T-${Date.now()}`,
      isCouponApplied: isSameAmount(amount, couponPrice) && !isSameAmount(couponPrice, price),
      on: today(),
    });
    for (const [copyPath, record] of Object.entries(booking)) database.write(copyPath, record);
    // An event without a limit has to stay without one, and subtracting from undefined would give
    // NaN. With 10 left, a booking of 3 tickets leaves 7.
    if (event.CapacityLeft !== undefined) {
      database.merge(path, {
        CapacityLeft: Number(event.CapacityLeft) - ordered.tickets.Tot_Tickets,
      });
    }
  },
};

export const bookFreeTickets: Endpoint = ({ body }, context) => {
  const order = fieldsOf(body);
  const error = eventTickets.validate(order, context);
  if (error) return badRequest(error);
  // settle is told that 0.00 was paid, so an order with an amount above 0 has to go through a
  // payment instead.
  if (Number(order['amount']) > 0)
    return badRequest("This event isn't free. Please choose how to pay.");
  eventTickets.settle(order, context, '0.00');
  return ok(true, 'Booked');
};

/**
 * Returns undefined if the event has no key, isn't found or isn't published, which validate
 * reports as closed booking.
 */
function ticketOrder(order: Fields, database: RecordTree): TicketOrder | undefined {
  const [parentClubKey, memberKey] = [order['parentclubKey'], order['memberKey']].map(textOf);
  const sent = fieldsOf(order['selectedEvent']);
  const eventKey = textOf(sent['Key']);
  const path = `${eventsPath(parentClubKey!)}/${eventKey}`;
  const event = eventKey ? database.read<EventRecord>(path) : null;
  if (event?.IsPublish !== true) return undefined;
  // The copy with converted ticket types is used only to work out the chosen tickets. The returned
  // event is the stored one.
  const onSale = { ...event, TicketType: ticketTypes(event.TicketType) };
  const tickets = chosenTickets(onSale, orderedCounts(sent));
  const bookings = eventBookingsPath({
    parentClubKey: parentClubKey!,
    eventKey,
    memberKey: memberKey!,
  });
  // The price can depend on what this member has already booked for the event.
  const earlier = database.read<EarlierBookings>(bookings);
  const price = bookingPrice(tickets.TotTicketCost, event, earlier);
  const couponPrice = priceWithCoupon(price, event);
  return { path, eventKey, event, tickets, price: price.amount, couponPrice };
}

/**
 * Takes only keys and counts from the sent event, so prices in it have no effect. A category with
 * a TicketCount of "2" becomes the number 2 under its categoryPath.
 */
function orderedCounts(sent: Fields): Record<string, number> {
  // Works for lists and records alike. Any other value has no children and adds no counts.
  const childrenOf = (node: unknown) => Object.values(fieldsOf(node)).map(fieldsOf);
  return Object.fromEntries(
    childrenOf(sent['TicketType']).flatMap((type) =>
      childrenOf(type['Categories']).map((category) => [
        categoryPath({ Key: textOf(type['Key']) }, { Key: textOf(category['Key']) }),
        Number(category['TicketCount']),
      ]),
    ),
  );
}
