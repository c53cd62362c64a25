/*
 * Lets a member pick a person and ticket counts for an event, and passes the result to the payment
 * page. The page's own state is just the chosen person's key and the count for each category;
 * `event` combines these with the incoming event, which gives the template its totals. Taps go
 * through `addTicket` or `removeTicket` to `choose`, which updates the counts and so brings about
 * a new `event`. `gotoDiscounts` checks that event and hands it on.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { EventWithDetails } from '../../../club/event/event-details.ts';
import {
  categoryPath,
  type ChosenCategory,
  missingForTickets,
  type TicketCounts,
  type TicketHolder,
  unavailableReason,
  withTickets,
} from '../../../club/event/event-tickets.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';

/** Asks who the tickets are for, and how many of each type. */
@Component({
  selector: 'club-ticketselection',
  imports: [Amount, Icon, ListStatus, PageHeader, Select],
  templateUrl: './ticketselection.html',
  styleUrl: './ticketselection.css',
})
export class TicketselectionPage {
  readonly eventinfo = input<EventWithDetails>();

  private readonly member = inject(SignedInMember).person();
  private readonly members = inject(Family);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  protected readonly family = liveRead(() => this.member && this.members.atVenue(this.member));
  /**
   * Empty until the family has loaded. `Key` comes after the spread, so the key of the record wins
   * over a `Key` stored inside it.
   */
  private readonly people = computed((): TicketHolder[] =>
    (this.family() ?? []).map(({ key, record }) => ({ ...record, Key: key })),
  );
  protected readonly options = computed(() =>
    this.people().map((person) => ({ value: person.Key, label: fullName(person) })),
  );
  /** Chosen from the start if there is only one person. */
  protected readonly memberKey = linkedSignal<readonly TicketHolder[], string>({
    source: this.people,
    // Keeps an earlier choice when the family's records change. An empty choice falls through, so
    // the list may go from nobody to Sam alone and Sam is chosen then. If Leo is added later, Sam
    // stays chosen.
    computation: (people, before) =>
      before?.value || (people.length === 1 ? (people[0]?.Key ?? '') : ''),
  });

  /**
   * Holds counts only for categories that have been tapped, by the path from `categoryPath`.
   */
  private readonly counts = signal<TicketCounts>({});
  protected readonly event = computed(() => {
    const event = this.eventinfo();
    // Without a match the event gets no holder, which `gotoDiscounts` then reports as missing.
    const holder = this.people().find(({ Key }) => Key === this.memberKey());
    return event && withTickets(event, this.counts(), holder);
  });

  protected addTicket(type: { Key: string }, category: ChosenCategory): void {
    // The `!` is for the type check only: callers must not offer this before the event is there.
    const event = this.event()!;
    // Counts before the new ticket is added. With 2 adults and 1 child chosen, another adult is
    // checked against 2 of the category and 3 in all.
    const chosen = { ofCategory: category.TicketCount, ofAll: event.Tot_Tickets };
    const error = unavailableReason(event, category, chosen);
    if (error) return this.overlays.toast(error, { kind: 'error', duration: 2500 });
    // The new count builds on the category passed in, so that must come from the current `event`.
    // An outdated one would set the count back.
    this.choose(type, category, category.TicketCount + 1);
  }

  protected removeTicket(type: { Key: string }, category: ChosenCategory): void {
    // Stops at 0, so removing from an empty category changes nothing.
    this.choose(type, category, Math.max(category.TicketCount - 1, 0));
  }

  protected gotoDiscounts(): void {
    const event = this.event();
    // A text that says what is still missing, such as the person to book for. It keeps the page
    // open.
    const missing = event && missingForTickets(event);
    if (missing) return this.overlays.toast(missing, { kind: 'error', duration: 3000 });
    void this.navigation.push('EventpaymentPage', {
      eventinfo: event,
      TicketsCount: event?.Tot_Tickets,
    });
  }

  private choose(type: { Key: string }, category: ChosenCategory, count: number): void {
    // Builds a new object, because a signal doesn't notify its readers if the same one is changed
    // in place. The computed key comes last and replaces the category's old count.
    this.counts.update((counts) => ({ ...counts, [categoryPath(type, category)]: count }));
  }
}
