/*
 * Puts the days of a single court or table side by side, holds the slots the member taps and
 * passes them to the booking page. `CourtCalendar` loads the days, the rules and the booker for
 * the court it's given, and the computed values here turn them into columns and rows. `SlotHolds`
 * follows those columns, and is emptied when the court or booker changes or the member returns to
 * the page. Both are provided here, so they live as long as the grid.
 */
import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ADULTS_ONLY, BLOCKED, notAllowedReason } from '../../club/court/booker.ts';
import type { Court } from '../../club/court/court-record.ts';
import { CourtCalendar } from '../../club/court/slots/court-calendar.ts';
import type { TimeSlot } from '../../club/court/slots/day-slots.ts';
import { SlotHolds } from '../../club/court/slots/slot-holds.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../services/navigation/page-visits.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { type SlotCell, slotRows } from '../slot-table/slot-cells.ts';
import { SlotFooter } from '../slot-table/slot-footer.ts';
import { SlotTable } from '../slot-table/slot-table.ts';

/**
 * The days of one court or table, side by side. A tap on a free slot holds it for the member. The
 * footer continues with the held slots. Projected content appears above the days.
 */
@Component({
  selector: 'club-day-grid',
  imports: [Icon, ListStatus, SlotFooter, SlotTable],
  providers: [CourtCalendar, SlotHolds],
  templateUrl: './day-grid.html',
  styleUrl: './day-grid.css',
})
export class DayGrid {
  /**
   * May be undefined, in which case the calendar has no court to load.
   */
  readonly court = input<WithKey<Court>>();
  readonly isTable = input(false);
  /** Hiding the days doesn't release held slots. */
  readonly showsDays = input(true);

  protected readonly calendar = inject(CourtCalendar);
  private readonly currency = inject(ClubCurrency).current;
  protected readonly holds = inject<SlotHolds<TimeSlot>>(SlotHolds);
  /**
   * Read once when the grid is created, so it's a plain value and not a signal. The computed
   * values below don't react to a change of member.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly adultsOnly = ADULTS_ONLY;
  protected readonly blocked = BLOCKED;
  private readonly booker = computed(() => this.calendar.grid()?.booker);
  /**
   * Being blocked applies to courts only. For a table this is false whatever the booker says.
   */
  protected readonly isBlocked = computed(() => !this.isTable() && this.booker()?.isBlocked);
  /**
   * The day's `CreatedDate` goes along as `day`. Held slots carry it, and `continue` uses it to
   * find their day again.
   */
  protected readonly columns = computed(() =>
    (this.calendar.grid()?.days ?? []).map((day) => ({
      name: day.label,
      below: day.Day,
      court: day.CourtInfo,
      day: day.CreatedDate,
      slots: day.Slots,
    })),
  );
  /**
   * A table shows "Reserved" for a taken slot. For a court, `taken` is undefined and `slotRows`
   * chooses the text.
   */
  protected readonly rows = computed(() =>
    slotRows(this.columns(), {
      currencySymbol: this.currency()?.CurrencySymbol ?? '',
      free: this.calendar.grid()?.rules.FreeCourtText,
      taken: this.isTable() ? 'Reserved' : undefined,
    }),
  );

  /**
   * Undefined means that the member may book.
   */
  private readonly notAllowed = computed(() => {
    const grid = this.calendar.grid();
    // Before the grid arrives there are no rules to ask, so the kind of member decides for now. A
    // school member sees the reason at once, without waiting for the days.
    if (!grid) return this.member?.kind === 'member' ? undefined : ADULTS_ONLY;
    return notAllowedReason(grid.booker, grid.rules);
  });
  protected readonly showsNotAllowed = computed(() => this.notAllowed() !== undefined);

  constructor() {
    // Passes a function, not a value, so the calendar can read the inputs later, when they have
    // been set. In the constructor they would still have their defaults.
    this.calendar.setCourt(() => {
      const [court, isTable] = [this.court(), this.isTable()];
      return court && { court, isTable };
    });
    // The first two lines are read only to make the effect depend on them. Slots held for another
    // court, or under another booker's conditions, must not carry over. `untracked` keeps signals
    // that `forget` may read from becoming triggers as well.
    effect(() => {
      this.court();
      this.booker();
      untracked(() => this.holds.forget());
    });
    // Returning to the page starts with no held slots. `takeUntilDestroyed` without an argument
    // needs an injection context, so this belongs in the constructor.
    injectPageRevisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.holds.forget());
    this.holds.follow(this.columns);
  }

  protected tap(cell: SlotCell<TimeSlot>): Promise<void> {
    return this.holds.tap(cell, {
      notAllowedReason: this.notAllowed(),
      clubKey: this.member?.clubKey ?? '',
      // The calendar judges the limits itself, given the day of the tapped slot and the slots
      // already held, since these may lie on different days.
      notBookableReason: (held) => this.calendar.notBookableReason(cell.day, held),
    });
  }

  protected continue(): void {
    const held = this.holds.slotsForNextPage();
    // Without a loaded grid there are no days, so the selection is empty.
    const { days = [], rules } = this.calendar.grid() ?? {};
    // Pairs each held slot with its day. The outer array is the one `flatMap` removes, which
    // leaves the pair whole as an entry for the `Map`. A slot whose day is no longer loaded gives
    // an empty array and drops out, which is why the number of bookings is taken from `selection`
    // and not from `held`.
    const selection = held.flatMap(({ slot, day, holdKey }) => {
      const itsDay = days.find(({ CreatedDate }) => CreatedDate === day);
      return itsDay ? [[{ ...slot, IsBooked: true, BlockedKey: holdKey }, itsDay] as const] : [];
    });
    // Each key of the `Map` is a newly copied slot object, so two slots of the same day remain two
    // entries.
    void this.navigation.push('BookcourtPage', {
      noOfBooking: selection.length,
      bookingInfo: new Map(selection),
      courtInfo: this.court(),
      bookingConfigInfo: rules,
      amountInfo: Object.fromEntries(
        days.flatMap(({ Day, Slots }) => Slots.map(({ Price }) => [Day, Price])),
      ),
      isMember: this.booker()?.isMember,
      memberType: memberTypes[this.member?.kind ?? 'member'],
      currencyDetails: this.currency(),
      isTable: this.isTable(),
    });
  }
}

/**
 * An ordinary member is an empty string for this page. Somebody without a known kind is passed on
 * in the same way, because `continue` falls back to `member`.
 */
const memberTypes = {
  member: '',
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
