import { inject, Injectable, signal } from '@angular/core';
import { filter, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { type EventBookingRequest, NestEvents } from '../../services/web/nest/nest-events.ts';
import { SignedInMember, type SignedInPerson } from '../member/signed-in-member.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import type { Payable } from '../payment/check/payable.ts';
import { PlatformRecordedPayment } from '../payment/platform-recorded-payment.ts';
import { isBookingOver } from './booking-window.ts';
import { eventBookingsPath, eventsPath } from './event-record.ts';
import { chosenTickets, countsOf, type TicketedEvent } from './event-tickets.ts';
import { ticketTypes } from './ticket-types.ts';

export interface TicketOrder {
  readonly event: TicketedEvent;
  /** The price after discount and coupon: "72.00". */
  readonly amount: string;
  readonly comments: string;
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
    return path && this.firebase.live<object>(path).pipe(take(1));
  });

  setEvent(event: TicketedEvent | undefined): void {
    this.shownEvent.set(event);
  }

  async book(order: TicketOrder): Promise<void> {
    const member = this.member();
    if (!member || !(await this.isUnchanged(order.event))) return;
    const payable = await this.payable(order.event);
    if (!payable) return;
    const currency = this.currency()?.CurrencyCode ?? '';
    const request = bookingRequest(order, member, currency);
    if (request.source === 'test') {
      const failure = 'Something went wrong, Please try again';
      return this.payment.byCard(() => this.nest.checkout(request), [payable], failure);
    }
    await this.payment.withoutCard(() => this.nest.bookFree(request), {
      success: 'Payment is successful',
      successOptions: { duration: 3000 },
      failure: 'There is some problem, Please try again',
      isFree: true,
    });
  }

  /**
   * The member's next booking for the event. Undefined if the database doesn't respond. Also undefined
   * if the member has booked since the page opened, perhaps on another phone, and doesn't want more
   * tickets.
   */
  private async payable(event: TicketedEvent): Promise<Payable | undefined> {
    const path = this.bookingsPath(event);
    const bookings = await this.freshRecords.readOne<object>(path);
    if (bookings === undefined) return undefined;
    const count = countOf(bookings);
    const before = this.initialBookings();
    if (before !== undefined && count > countOf(before)) {
      const question = `You've already booked tickets for ${event.EventName}. Do you want these as well?`;
      if (!(await this.overlays.confirm('Book more tickets?', question))) return undefined;
    }
    const confirmation = this.firebase
      .live<object>(path)
      .pipe(filter((now) => countOf(now) > count));
    return { path: `${path}/${count}`, name: event.EventName, confirmation };
  }

  private bookingsPath(event: TicketedEvent | undefined): string {
    const memberKey = this.member()?.memberKey;
    if (!event || !memberKey) return '';
    const { ParentClubKey: parentClubKey, Key: eventKey } = event;
    return eventBookingsPath({ parentClubKey, eventKey, memberKey });
  }

  /** The page can be hours old. If the event has changed, the member sees why and starts again. */
  private async isUnchanged(event: TicketedEvent): Promise<boolean> {
    const path = `${eventsPath(event.ParentClubKey)}/${event.Key}`;
    const fields = ['IsPublish', 'BookingUntil', 'TicketType'];
    const fresh = await this.freshRecords.read<unknown>(fields.map((field) => `${path}/${field}`));
    if (!fresh) return false;
    const [IsPublish, BookingUntil, types] = fresh;
    const isOnSale = IsPublish === true && !isBookingOver({ BookingUntil: BookingUntil as string });
    const freshEvent = { ...event, TicketType: ticketTypes(types) };
    const { TotTicketCost } = chosenTickets(freshEvent, countsOf(event.TicketType));
    if (isOnSale && TotTicketCost === event.TotTicketCost) return true;
    const reason = isOnSale
      ? 'The ticket prices have changed. Please choose your tickets again.'
      : 'Tickets for this event are no longer on sale.';
    this.overlays.toast(reason, { kind: 'error', duration: 5000 });
    await this.navigation.reset();
    return false;
  }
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
  const isFree = !event.Paid || !(Number(amount) > 0);
  return {
    amount: isFree ? 0 : amount,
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
      ...(isFree && { TotTicketCost: 0 }),
      AfterDiscCost: isFree ? 0 : amount,
      IsCouponCodeApplied: false,
      Comments: comments,
    },
  };
}
