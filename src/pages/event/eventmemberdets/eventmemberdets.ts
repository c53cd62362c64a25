/*
 * Brings together two sources for one booking. The member's own copy is passed in and supplies the
 * date and times at once, while a live read of the club's record supplies the tickets and the
 * payment. Groups are computed from that record and the total from the groups, so a change at the
 * club reaches both. If the club's record is gone, the page still has what the copy holds.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ticketGroups, ticketsTotal } from '../../../club/event/booked-tickets.ts';
import { ClubEvents } from '../../../club/event/club-events.ts';
import type { BookedEvent } from '../../../club/event/event-bookings.ts';
import { to12HourClock } from '../../../services/calendar/clock-time.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { LoadedNumber } from '../../../widgets/loaded-number/loaded-number.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The tickets that the member has for an event, and how they were paid. */
@Component({
  selector: 'club-eventmemberdets',
  imports: [Amount, Icon, ListStatus, LoadedNumber, PageHeader],
  templateUrl: './eventmemberdets.html',
  styleUrl: './eventmemberdets.css',
})
export class EventmemberdetsPage {
  readonly eventdets = input<BookedEvent>();

  private readonly events = inject(ClubEvents);
  protected readonly booking = liveRead(() => {
    const event = this.eventdets();
    return event && this.events.booking(event);
  });

  protected readonly date = computed(() => dateText(this.eventdets()?.StartDate, 'DD-MMM-YY'));
  /**
   * Turns "19:30" into "07:30 PM".
   */
  protected readonly startTime = computed(() => to12HourClock(this.eventdets()?.StartTime));
  protected readonly groups = computed(() => ticketGroups(this.booking()));
  /**
   * The sum of the ticket prices and not the amount paid: two tickets at 20.00 give 40.00, even if
   * a discount brought the payment down to 36.00. Without tickets it is 0.
   */
  protected readonly total = computed(() => ticketsTotal(this.groups()));
  protected readonly paidOn = computed(() => dateText(this.booking()?.TransactionDate, 'DD-MMM'));
  /** Comes from the club's own record if there is one, even if that has no number. */
  protected readonly transactionNo = computed(
    () => (this.booking() ?? this.eventdets())?.TransactionNo,
  );
}
