/*
 * Shows the member's bookings as two lists, active and past, and cancels a booking through an
 * action sheet. Both lists are live reads built by the same method, and a computed picks the one
 * on display. A row passes through the shared tapped signal: showActions stores it and opens the
 * sheet, and act then checks the club's time limit, asks for confirmation and sends the
 * cancellation. Nothing here edits a list directly; after a cancellation, or when a booking
 * starts, the page is marked as revisited instead.
 */
import {
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { defer, map } from 'rxjs';
import {
  activeSetup,
  type BookingSetup,
  bookingSetupsPath,
} from '../../../club/court/booking-setup.ts';
import {
  canBeCancelled,
  type HistoryRow,
  historyRows,
} from '../../../club/court/booking/court-history.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectNow } from '../../../services/calendar/current-time.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { recordsWithoutKeys } from '../../../services/lists/keyed-records.ts';
import { PageVisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { ActionSheet, type SheetAction } from '../../../widgets/action-sheet/action-sheet.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';

/**
 * The courts and tables that the member has booked. Future ones can be cancelled for a while.
 */
@Component({
  selector: 'club-viewcourthistory',
  imports: [ActionSheet, ListStatus, PageHeader, Segments],
  templateUrl: './viewcourthistory.html',
})
export class ViewcourthistoryPage {
  /**
   * Identifies this page to PageVisits when a reload is wanted.
   */
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestCourtbooking);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);
  private readonly visits = inject(PageVisits);
  private readonly sheet = viewChild.required<ActionSheet<'cancel booking' | 'close'>>(ActionSheet);

  protected readonly parts = [
    { name: 'Active', label: 'Active' },
    { name: 'Past', label: 'Past' },
  ] as const;
  protected readonly part = signal<'Active' | 'Past'>('Active');
  private readonly active = this.bookings('activeBookings');
  private readonly past = this.bookings('pastBookings');
  /**
   * Holds the chosen read itself, not its rows, so the rows are one more call away.
   */
  protected readonly shown = computed(() => (this.part() === 'Active' ? this.active : this.past));

  private readonly tapped = signal<HistoryRow | undefined>(undefined);
  /** "Court 1, 05 Mar, 09:00" */
  protected readonly tappedName = computed(() => {
    const row = this.tapped();
    return row ? `${row.booking.courtname}, ${row.day} ${row.month}, ${row.start}` : '';
  });
  protected readonly actions: readonly SheetAction<'cancel booking' | 'close'>[] = [
    { name: 'cancel booking', text: 'Cancel Booking', icon: 'bin' },
    { name: 'close', text: 'Keep booking', icon: 'close' },
  ];

  /**
   * Called inside startedCount, so the count depends on the clock as well as on the list.
   */
  private readonly now = injectNow();
  /** How many active bookings have started since they were loaded. */
  private readonly startedCount = computed(
    () => (this.active() ?? []).filter(({ startsAt }) => startsAt <= this.now()).length,
  );

  constructor() {
    // Moves them to the past ones.
    effect(() => {
      // Runs when the count changes, not at each tick. At 09:00 a booking for 09:00 lifts the
      // count from 0 to 1 and causes one reload; if the new list still holds it, the count stays 1
      // and no loop starts. The untracked call keeps whatever the reload reads from becoming a
      // trigger of this effect.
      if (this.startedCount()) untracked(() => this.reload());
    });
  }

  /** Either button shows the other list. */
  protected toggle(): void {
    this.part.update((part) => (part === 'Active' ? 'Past' : 'Active'));
    // The signal already has its new value here, so this reloads on the way back to the active
    // list, not on the way to the past one.
    if (this.part() === 'Active') this.reload();
  }

  protected showActions(row: HistoryRow): void {
    // An IsEnable of exactly true keeps the sheet closed; a missing value lets it open.
    if (row.booking.IsEnable === true) return;
    // Set before the sheet opens, because both the name on display and act read the row from here.
    this.tapped.set(row);
    this.sheet().open();
  }

  protected async act(action: 'cancel booking' | 'close'): Promise<void> {
    // Kept in a constant, so the row stays the same through the waits below even if another one is
    // tapped meanwhile.
    const row = this.tapped();
    if (action === 'close' || !row || !this.member) return;
    const limit = await this.cancellationLimit(row);
    // The limit couldn't be read, which differs from having no limit: nothing is cancelled on a
    // guess.
    if (limit === 'unknown') return;
    if (!canBeCancelled(row.startsAt, limit)) {
      // A limit of 0 is shown as 0; the word "no" appears if the setup has no hours at all.
      const text = `Cancellation is not allowed any more for this booking (${limit ?? 'no'} hrs limit)`;
      return this.overlays.toast(text, { kind: 'info', duration: 5000 });
    }
    const question = 'Do you want to cancel this booking?';
    if (await this.overlays.confirm('Cancel Booking', question, { removes: true })) {
      await this.cancel(row, this.member.memberKey);
    }
  }

  /** The club's limit. Without a booking setup, members can cancel until the start. */
  private async cancellationLimit({ booking }: HistoryRow) {
    const path = bookingSetupsPath({
      ParentClubKey: this.member?.parentClubKey ?? '',
      ActivityKey: booking.activitykey,
    });
    const records = await this.freshRecords.read<Record<string, BookingSetup>>([path]);
    if (!records) return 'unknown';
    // The path covers an activity of the whole parent club, so the setups of its other venues are
    // dropped before the active one is picked.
    const venueSetups = recordsWithoutKeys(asRecords<BookingSetup>(records[0])).filter(
      ({ ClubKey }) => ClubKey === booking.clubkey,
    );
    const setup = activeSetup(venueSetups);
    return setup ? setup.MemberCancellationAllowedHours : 0;
  }

  private async cancel({ booking }: HistoryRow, memberKey: string): Promise<void> {
    try {
      const response = await this.nest.cancel(booking.Id, memberKey);
      // An answer without a status counts as 200. A status may come as text: "409" becomes 409 and
      // throws, which leads to the same error message as a failed request.
      const status = Number(response?.status ?? 200);
      if (status < 200 || status > 299) throw new Error(`The service returned status ${status}`);
      this.overlays.toast('Booking cancelled successfully', { duration: 3000 });
      this.reload();
    } catch (failure) {
      console.error("The booking wasn't cancelled", failure);
      this.overlays.toast('Unable to cancel slot', { kind: 'error', duration: 2000 });
    }
  }

  /**
   * Reloads as if the member had returned to the page. The old list stays until the new one
   * arrives.
   */
  private reload(): void {
    this.visits.markRevisited(this.element);
  }

  private bookings(which: 'activeBookings' | 'pastBookings') {
    // Without a member the callback returns undefined and no request is made. With one, defer
    // calls the service anew for each subscription, so a repeated read fetches again instead of
    // reusing an old response. Data that isn't an array becomes an empty list.
    return liveRead(() => {
      // A local constant stays narrowed to a present member inside the deferred callback; the
      // property would not.
      const { member } = this;
      return (
        member &&
        defer(() => this.nest[which](member.parentClubKey, member.memberKey)).pipe(
          map(({ data }) => historyRows(Array.isArray(data) ? data : [])),
        )
      );
    });
  }
}
