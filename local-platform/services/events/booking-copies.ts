/*
 * Builds the two records that a completed event booking leaves in the database: one below the
 * event, one below the member. `bookingCopies` only returns them by path, so its caller has to
 * write them. The event's copy holds the tickets and the discount, while the member's copy repeats
 * the event's details.
 */
import type { BookingRecord } from '../../../src/club/event/booked-tickets.ts';
import { eventBookingsPath, type EventRecord } from '../../../src/club/event/event-record.ts';
import type { ChosenTickets } from '../../../src/club/event/event-tickets.ts';
import { personPath } from '../../../src/club/member/person-record.ts';
import { difference, moneyText, sumOf } from '../../../src/club/money/money.ts';
import { to12HourClock } from '../../../src/services/calendar/clock-time.ts';

/**
 * Describes a booking whose payment is settled. `amountPaid` is text, such as "18.60", and goes
 * into both copies unchanged.
 */
interface CompletedBooking {
  readonly key: string;
  readonly eventKey: string;
  readonly event: EventRecord;
  readonly tickets: ChosenTickets;
  readonly memberKey: string;
  readonly memberClubKey: string;
  readonly amountPaid: string;
  readonly transactionNo: string;
  readonly isCouponApplied: boolean;
  /** "2027-03-05" */
  readonly on: string;
}

/** The event's copy of the booking and the member's copy, by their paths. */
export function bookingCopies(booking: CompletedBooking): Record<string, object> {
  const { key, event, eventKey, tickets, memberKey, amountPaid } = booking;
  const parentClubKey = event.ParentClubKey;
  // Shared by both copies, so that they can't disagree about the payment.
  const paid = { TransactionNo: booking.transactionNo, AmountPaid: amountPaid };
  const person = personPath({
    kind: 'member',
    parentClubKey,
    clubKey: booking.memberClubKey,
    memberKey,
  });
  // Both paths end with the same booking key, so one copy leads to the other. The discount is the
  // ticket total less the amount paid: 24.00 less 18.60 gives "5.40", which includes any coupon.
  return {
    [`${eventBookingsPath({ parentClubKey, eventKey, memberKey })}/${key}`]: {
      ...paid,
      Discount: moneyText(difference(tickets.TotTicketCost, amountPaid)),
      IsCouponApplied: booking.isCouponApplied,
      TransactionDate: booking.on,
      TicketType: bookedTypes(tickets),
    } satisfies BookingRecord,
    [`${person}/Events/${eventKey}/${key}`]: {
      ...paid,
      EventName: event.EventName,
      TitleImageUrl: event.TitleImageUrl ?? '',
      ParentClubKey: parentClubKey,
      EventKey: eventKey,
      MemberKey: memberKey,
      StartDate: event.EventStartDate,
      EndDate: event.EventEndDate,
      StartTime: to12HourClock(event.StartTime),
      EndTime: to12HourClock(event.EndTime),
      LocationName: event.Location ?? '',
    },
  };
}

/** `TicketCost` is the price of one ticket, including its fee. */
function bookedTypes({ TicketType }: ChosenTickets): NonNullable<BookingRecord['TicketType']> {
  const types = TicketType.map((type) => {
    // Categories without chosen tickets are left out. A cost of 10 and a fee of 2 give a
    // `TicketCost` of 12, whether one ticket was chosen or five.
    const lines = type.Categories.filter(({ TicketCount }) => TicketCount > 0).map((category) => {
      const { Key, Category, TicketCount, Cost, Fee } = category;
      return [Key, { Category, TicketCount, TicketCost: moneyText(sumOf([Cost, Fee])) }] as const;
    });
    return [type.Key, { TicketType: type.TicketType, ...Object.fromEntries(lines) }] as const;
  });
  // Each type holds its own name under `TicketType`, so a single key means that no category was
  // chosen. Such types are dropped.
  return Object.fromEntries(types.filter(([, lines]) => Object.keys(lines).length > 1));
}
