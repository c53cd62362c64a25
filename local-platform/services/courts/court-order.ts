/*
 * Checks, invoices and stores orders for courts and tables. An order arrives as loose fields,
 * which slotsIn turns into typed slots with their courts. Orders paid by card go through
 * courtOrder, whose settle step books them; free, offline and wallet orders go through
 * bookingEndpoint, which validates, pays and books in one request. Both ways end in bookAll, which
 * doesn't check anything again, so validate must have passed before. Prices in the order are never
 * taken as they are: validate works them out anew from the club's records.
 */
import { dayKey } from '../../../src/club/court/day-key.ts';
import { isSameTime, timeText } from '../../../src/club/court/slot-times.ts';
import type {
  BookedMember,
  BookedSlot,
  CourtBooking,
} from '../../../src/club/court/slots/booked-slots.ts';
import { slotsOfDay } from '../../../src/club/court/slots/day-slots.ts';
import { holdsPath } from '../../../src/club/court/slots/slot-hold.ts';
import {
  difference,
  isSameAmount,
  moneyText,
  sumOf,
  zeroOrMore,
} from '../../../src/club/money/money.ts';
import { calendarDay, type CalendarDay } from '../../../src/services/calendar/calendar-day.ts';
import { dateText } from '../../../src/services/calendar/date-text.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint, ServiceContext } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import type { PaymentHandler } from '../payments/payment-handler.ts';
import { contactOf, getPerson, isClubMember } from '../people.ts';
import { payFromWallet } from '../wallet/wallet.ts';
import { book, isBooked } from './bookings.ts';
import { courtsOf, type ListedCourt, slotPlan } from './court-records.ts';

interface OrderedSlot {
  /** Undefined if the club no longer has this court. */
  readonly court: ListedCourt | undefined;
  readonly day: CalendarDay;
  readonly dayKey: number;
  readonly slot: BookedSlot;
}

/** Bookings of courts and tables. If two members want the same slot, the first to pay gets it. */
export const courtOrder: PaymentHandler = {
  validate(order, { database }) {
    // The order of the checks matters: the later ones use the court with an exclamation mark and
    // rely on every slot having one.
    const slots = slotsIn(order, database);
    if (!slots.length || slots.some(({ court }) => !court)) return "There's nothing to book.";
    const taken = slots.find(({ court, ...one }) =>
      isBooked(database, court!, one.dayKey, one.slot),
    );
    if (taken) return `Someone else has just booked ${nameOf(taken)}.`;
    const prices = slots.map((one) => currentPrice(one, order, database));
    // Each slot is compared by itself, because two changes could cancel each other out in the
    // total.
    const hasChanged = slots.some(({ slot }, index) => !isSameAmount(slot.Price, prices[index]));
    // The amount may be higher than the slots, as it can include extras, but not lower. With slots
    // of 12 and 12, an amount of 30 passes and 20 is refused.
    return hasChanged || sumOf(prices).gt(zeroOrMore(textOf(order['amount'])))
      ? 'The prices have changed. Please choose your slots again.'
      : undefined;
  },

  invoice(order, { database }) {
    const parentClub = textOf(order['parentClubKey']);
    const payer = contactOf(database, parentClub, textOf(order['bookingParentMemberKey']));
    const lines = slotsIn(order, database).map((one) => ({
      description: nameOf(one),
      forMember: payer.name,
      amount: moneyText(one.slot.Price) ?? '0.00',
    }));
    const total = moneyText(textOf(order['amount'])) ?? '0.00';
    // The extras aren't itemised in the order, so they are whatever the slots leave over: a total
    // of 30.00 with slots of 24.00 leaves 6.00. The line appears on the invoice if this is above
    // zero.
    const extrasAmount = moneyText(difference(total, sumOf(lines.map(({ amount }) => amount))));
    const extras = {
      description: 'Floodlights and guests',
      forMember: payer.name,
      amount: extrasAmount,
    };
    return {
      parentClub,
      payer,
      orderNumber: '',
      lines: Number(extrasAmount) > 0 ? [...lines, extras] : lines,
      charge: '0.00',
      total,
    };
  },

  settle: (order, context) => bookAll(order, context, 'Paid'),
};

/** Creates an endpoint for bookings without the card page. `pay` returns a message if it fails. */
function bookingEndpoint(
  pay: (order: Fields, context: ServiceContext) => string | undefined,
  status: string,
): Endpoint {
  return ({ body }, context) => {
    const order = fieldsOf(body);
    // pay runs only if validate finds no error, so a wallet isn't charged for a slot that is
    // taken. Nothing here awaits, so no other request can come between the check and the booking.
    const error = courtOrder.validate(order, context) ?? pay(order, context);
    if (error) return badRequest(error);
    bookAll(order, context, status);
    return ok(true, 'Booked');
  };
}

export const courtBookings = {
  free: bookingEndpoint(
    ({ amount }) =>
      Number(amount) > 0 ? "This booking isn't free. Please choose how to pay." : undefined,
    'Paid',
  ),
  /** The club verifies these payments later. */
  offline: bookingEndpoint(() => undefined, 'Pending Verification'),
  fromWallet: bookingEndpoint((order, { database }) => {
    const member = textOf(order['bookingParentMemberKey']);
    const source = `${textOf(order['CourtName'])}, ${textOf(order['VanueName'])}`;
    // One payment covers the whole order, including extras. If it fails, the message stops the
    // endpoint before anything is booked.
    const isPaid = payFromWallet(database, member, textOf(order['amount']), source);
    return isPaid ? undefined : "There isn't enough in your wallet.";
  }, 'Paid'),
};

function bookAll(order: Fields, { database }: ServiceContext, AmountPaystatus: string): void {
  const members = membersIn(order, database);
  for (const { court, ...one } of slotsIn(order, database)) {
    const extraFields = { AmountPaystatus } satisfies Partial<CourtBooking>;
    book(database, court!, one.dayKey, one.slot, members, extraFields);
    // The holds on tables use the day's midnight as their key.
    for (const key of [one.dayKey, dayKey(one.day, 'midnight')]) {
      // Without a BlockedKey the path wouldn't name a single hold, so nothing is cleared.
      if (one.slot.BlockedKey) {
        database.write(`${holdsPath(court!.$key, key)}/${one.slot.BlockedKey}`, null);
      }
    }
  }
}

/** The member who books comes first, then the others who play. */
function membersIn(order: Fields, database: RecordTree): BookedMember[] {
  const parentClub = textOf(order['parentClubKey']);
  const booker = textOf(order['bookingParentMemberKey']);
  const partners = Object.values(fieldsOf(order['members'])).map((member) =>
    textOf(fieldsOf(member)['memberKey']),
  );
  // The set keeps the order of first appearance, so a booker who is also listed among the players
  // stays first and appears once.
  return [...new Set([booker, ...partners])].map((MemberKey) => {
    const { FirstName, LastName } = getPerson(database, parentClub, MemberKey);
    return { MemberKey, FirstName: textOf(FirstName), LastName: textOf(LastName) };
  });
}

function slotsIn(order: Fields, database: RecordTree): OrderedSlot[] {
  const courts = courtsOf(database, {
    ParentClubKey: textOf(order['parentClubKey']),
    ClubKey: textOf(order['clubKey']),
    ActivityKey: textOf(order['activityKey']),
  });
  // Slots can be sent as a list or under keys, and Object.values reads both. The mixed spelling of
  // the field names, such as StartHour and endHour, is how the order carries them.
  return Object.values(fieldsOf(order['slots'])).map((sent) => {
    const field = (name: string) => textOf(fieldsOf(sent)[name]);
    const day = calendarDay(Number(field('date')))!;
    return {
      court: courts.find(({ $key }) => $key === field('courtKey')),
      day,
      dayKey: dayKey(day),
      slot: {
        StartHour: Number(field('StartHour')),
        StartMin: field('StartMin'),
        EndHour: Number(field('endHour')),
        EndMin: field('endMin'),
        Price: field('Price'),
        BlockedKey: field('blockedKey'),
      },
    };
  });
}

function currentPrice({ court, day, slot }: OrderedSlot, order: Fields, database: RecordTree) {
  const [parentClub, booker] = [order['parentClubKey'], order['bookingParentMemberKey']].map(
    textOf,
  );
  // The price depends on whether the booker is a club member; the other players don't affect it.
  const plan = slotPlan(database, court!, isClubMember(database, parentClub!, booker!));
  const slots = slotsOfDay(plan, day);
  // Undefined if the day's plan has no slot with exactly these times.
  return slots.find((one) => isSameTime(one, slot))?.Price;
}

/** "Court 2, 5 Mar 18:00 - 19:00" */
function nameOf({ court, day, slot }: OrderedSlot): string {
  return `${court?.CourtName}, ${dateText(day, 'D MMM')} ${timeText(slot)}`;
}
