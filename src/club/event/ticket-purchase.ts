import { inject, Injectable, signal } from '@angular/core';
import { filter } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { initialResult } from '../../services/cloud/initial-result.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { type EventBookingRequest, NestEvents } from '../../services/web/nest/nest-events.ts';
import { SignedInMember, type SignedInPerson } from '../member/signed-in-member.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { isSameAmount, type Money, moneyText } from '../money/money.ts';
import type { PaymentTarget } from '../payment/check/payable.ts';
import { unconfirmedBooking } from '../payment/check/warn-may-have-paid.ts';
import { PlatformRecordedPayment } from '../payment/platform-recorded-payment.ts';
import { recordWithoutPlaces } from '../place/records-without-places.ts';
import { type BookingRecord, ticketGroups } from './booked-tickets.ts';
import { bookingPrice, type EarlierBookings, priceWithCoupon } from './booking-price.ts';
import { isBookingOver } from './booking-window.ts';
import { eventBookingsPath, type EventRecord, eventsPath } from './event-record.ts';
import { arePriced, chosenTickets, countsOf, type TicketedEvent } from './event-tickets.ts';
import { ticketTypes } from './ticket-types.ts';

export interface TicketOrder {
  readonly event: TicketedEvent;
  /** The price after discount and coupon. */
  readonly amount: Money;
  readonly isCouponApplied: boolean;
  readonly comments: string;
}

/** An event and the member's bookings for it, read just before a booking. */
interface CurrentSale {
  readonly sale: EventRecord;
  readonly bookings: EarlierBookings | null;
}

/**
 * Books tickets. The platform records the booking. If it costs something, this happens after the
 * payment.
 */
@Injectable()
export class TicketPurchase {
  private readonly currency = inject(ClubCurrency).current;
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestEvents);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(PlatformRecordedPayment);
  private readonly freshRecords = inject(FreshRecords);

  private readonly shownEvent = signal<TicketedEvent | undefined>(undefined);
  /** The member's bookings for the event when the page opened. */
  private readonly initialBookings = liveRead(() => {
    const path = this.bookingsPath(this.shownEvent());
    return path && initialResult(this.firebase.live<object>(path));
  });

  setEvent(event: TicketedEvent | undefined): void {
    this.shownEvent.set(event);
  }

  async book(order: TicketOrder): Promise<void> {
    const member = this.member();
    const current = member && (await this.readCurrent(order.event));
    if (!current) return;
    const reason = notBookableReason(order, current);
    if (reason) {
      this.overlays.toast(reason, { kind: 'error', duration: 5000 });
      // The start page reads the events again. This page would keep showing the old price.
      return this.navigation.reset();
    }
    const nextBooking = await this.nextBooking(order, current.bookings);
    if (!nextBooking) return;
    const currency = this.currency()?.CurrencyCode ?? '';
    const request = bookingRequest(order, member, currency);
    if (request.source === 'test') {
      const failure = 'Something went wrong, Please try again';
      return this.payment.byCard(() => this.nest.checkout(request), [nextBooking], failure);
    }
    await this.payment.withoutCard(() => this.nest.bookFree(request), {
      success: 'Payment is successful',
      successOptions: { duration: 3000 },
      failure: 'There was a problem. Please try again.',
      unknown: unconfirmedBooking('home screen'),
    });
  }

  /** Leaves out the bookings of other members, which are part of the event's record. */
  private async readCurrent(event: TicketedEvent): Promise<CurrentSale | undefined> {
    const eventPath = `${eventsPath(event.ParentClubKey)}/${event.Key}`;
    const fresh = await this.freshRecords.read<object>([
      recordWithoutPlaces(this.firebase, eventPath, { first: 'Member', last: 'Member' }),
      this.bookingsPath(event),
    ]);
    if (!fresh) return undefined;
    const [sale, bookings] = fresh;
    return { sale: (sale ?? {}) as EventRecord, bookings: bookings as EarlierBookings | null };
  }

  /**
   * The booking that the payment is for. Undefined if the member has booked since the page opened,
   * perhaps on another phone, and doesn't want more tickets.
   */
  private async nextBooking(
    order: TicketOrder,
    bookings: EarlierBookings | null,
  ): Promise<PaymentTarget | undefined> {
    const { event } = order;
    const path = this.bookingsPath(event);
    const count = countOf(bookings);
    const before = this.initialBookings();
    if (before !== undefined && count > countOf(before)) {
      const question = `You've already booked tickets for ${event.EventName}. Do you want these as well?`;
      if (!(await this.overlays.confirm('Book more tickets?', question))) return undefined;
    }
    // Another phone may book other tickets while the card page is open.
    const confirmation = this.firebase
      .live<Record<string, BookingRecord>>(path)
      .pipe(
        filter((now) =>
          Object.entries(asRecords<BookingRecord>(now)).some(
            ([key, booking]) => !(key in (bookings ?? {})) && isBookingOf(order, booking),
          ),
        ),
      );
    return { path: `${path}/${count}`, name: event.EventName, confirmation };
  }

  private bookingsPath(event: TicketedEvent | undefined): string {
    const memberKey = this.member()?.memberKey;
    if (!event || !memberKey) return '';
    const { ParentClubKey: parentClubKey, Key: eventKey } = event;
    return eventBookingsPath({ parentClubKey, eventKey, memberKey });
  }
}

/**
 * The page can be hours old. Its price depends on the tickets, the discount, the coupon and the
 * member's earlier bookings. Undefined if the order is still right.
 */
function notBookableReason(
  { event, amount, isCouponApplied }: TicketOrder,
  { sale, bookings }: CurrentSale,
): string | undefined {
  if (sale.IsPublish !== true || isBookingOver(sale)) {
    return 'Tickets for this event are no longer on sale.';
  }
  const types = ticketTypes(sale.TicketType);
  const tickets = chosenTickets({ ...sale, TicketType: types }, countsOf(event.TicketType));
  const price = bookingPrice(tickets.TotTicketCost, sale, bookings);
  const current = isCouponApplied ? priceWithCoupon(price, sale) : price.amount;
  const isUnchanged =
    tickets.Tot_Tickets === event.Tot_Tickets &&
    arePriced(sale, tickets) &&
    isSameAmount(current, amount);
  return isUnchanged
    ? undefined
    : 'The ticket prices have changed. Please choose your tickets again.';
}

/** Compares the tickets and what was paid for them. */
function isBookingOf({ event, amount }: TicketOrder, booking: BookingRecord): boolean {
  const ordered = event.TicketType.flatMap(({ TicketType, Categories }) =>
    Categories.filter(({ TicketCount }) => TicketCount > 0).map(
      ({ Category, TicketCount }) => `${TicketType} ${Category} ${TicketCount}`,
    ),
  );
  const booked = ticketGroups(booking).flatMap(({ name, lines }) =>
    lines.map(({ Category, TicketCount }) => `${name} ${Category} ${Number(TicketCount)}`),
  );
  return isSameAmount(booking.AmountPaid, amount) && ordered.sort().join() === booked.sort().join();
}

function countOf(bookings: object | null): number {
  return Object.keys(bookings ?? {}).length;
}

/**
 * A card can't be charged 0. If discounts reduce the price to 0, the tickets are booked as for a
 * free event.
 */
function bookingRequest(
  { event, amount, comments }: TicketOrder,
  member: SignedInPerson,
  currency: string,
): EventBookingRequest {
  const isFree = !event.Paid || !amount.gt(0);
  return {
    amount: isFree ? 0 : moneyText(amount),
    description: `${member.name}:${event.EventName}`,
    currency,
    source: isFree ? 'tok_free' : 'test',
    memberKey: member.memberKey,
    parentclubKey: event.ParentClubKey,
    clubKey: event.VenueKey ?? '',
    ticketMemberKey: event.TicketMemberKey ?? '',
    ticketMemberName: event.TicketMemberName ?? '',
    activityKey: event.PaymentActivityKey || 'free',
    setupKey: event.PaymentKey || 'free',
    memberclubKey: member.clubKey,
    selectedEvent: {
      ...event,
      ...(isFree && ({ TotTicketCost: '0' } satisfies Partial<TicketedEvent>)),
      AfterDiscCost: isFree ? '0' : moneyText(amount),
      IsCouponCodeApplied: false,
      Comments: comments,
    },
  };
}
