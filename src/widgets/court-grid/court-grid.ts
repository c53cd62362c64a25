/*
 * Puts a day's courts into a table, holds the slots the member taps and passes them to the details
 * page. `CourtDay` supplies the search, the courts with their slots, the rules and the earlier
 * bookings, and the computed values here turn them into headers and rows. `SlotHolds` keeps the
 * held slots, follows the columns as they reload and forgets everything when the search changes.
 * Both are provided here, so each grid has its own.
 */
import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { ADULTS_ONLY, BLOCKED, notAllowedReason } from '../../club/court/booker.ts';
import { limitReachedReason } from '../../club/court/booking-limits.ts';
import { slotMinutes } from '../../club/court/booking-setup.ts';
import { dayKey } from '../../club/court/day-key.ts';
import { CourtDay } from '../../club/court/slots/court-day.ts';
import { slotForNextPage, SlotHolds } from '../../club/court/slots/slot-holds.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import type { PageStack } from '../../services/navigation/page-stack.ts';
import type { CourtSlot } from '../../services/web/nest/court-requests.ts';
import { DayChoice } from '../day-choice/day-choice.ts';
import { FilterChip } from '../filter-chip/filter-chip.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { courtHeader, loadingRows, type SlotCell, slotRows } from '../slot-table/slot-cells.ts';
import { SlotFooter } from '../slot-table/slot-footer.ts';
import { SlotTable } from '../slot-table/slot-table.ts';

/**
 * All courts of an activity on one day, side by side. A tap on a free slot holds it for the member.
 * The footer continues with the held slots, and also shows the projected content.
 */
@Component({
  selector: 'club-court-grid',
  imports: [DayChoice, FilterChip, Icon, ListStatus, SlotFooter, SlotTable],
  providers: [CourtDay, SlotHolds],
  templateUrl: './court-grid.html',
  styleUrl: './court-grid.css',
})
export class CourtGrid {
  /** The stack in which the next page opens. By default, it's the stack of the grid's page. */
  readonly stack = input<PageStack>();

  protected readonly courtDay = inject(CourtDay);
  protected readonly holds = inject<SlotHolds<CourtSlot>>(SlotHolds);
  private readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);

  protected readonly adultsOnly = ADULTS_ONLY;
  protected readonly blocked = BLOCKED;
  protected readonly venues = computed(() =>
    (this.courtDay.venues() ?? []).map(({ ClubKey, ClubName }) => ({
      value: ClubKey,
      label: ClubName,
    })),
  );
  protected readonly activities = computed(() =>
    (this.courtDay.activities() ?? []).map(({ ActivityKey, name }) => ({
      value: ActivityKey,
      label: name,
    })),
  );
  /**
   * True only for a load with nothing to show yet. When slots reload, the old columns stay on the
   * screen, and with them the held slots and the focus.
   */
  private readonly isWaiting = computed(
    () => this.courtDay.columns.state() === 'loading' && !this.courtDay.columns().length,
  );
  /**
   * During the first load the headers come from the known courts, and afterwards from the columns
   * that arrived, so headers and rows always describe the same courts.
   */
  protected readonly courts = computed(() =>
    this.isWaiting() ? this.courtDay.courts() : this.courtDay.columns().map(({ court }) => court),
  );
  protected readonly headers = computed(() => this.courts().map(courtHeader));
  /**
   * Adds the day to each column, so that a held slot knows its date. The column's own fields come
   * after those of the header and win if names are equal.
   */
  private readonly columns = computed(() => {
    const day = dayKey(this.courtDay.search()?.day ?? '');
    return this.courtDay
      .columns()
      .map((column) => ({ ...courtHeader(column.court), ...column, day }));
  });
  /**
   * Placeholder rows during the first load, then the real ones. An unknown currency gives prices
   * without a symbol.
   */
  protected readonly rows = computed(() =>
    this.isWaiting()
      ? loadingRows(this.courtDay.courts())
      : slotRows(this.columns(), { currencySymbol: this.currency()?.CurrencySymbol ?? '' }),
  );
  /**
   * Undefined means that the member may book. Otherwise it's the reason, which a tap reports too.
   */
  private readonly notAllowed = computed(() =>
    notAllowedReason(this.courtDay.booker(), this.courtDay.rules()),
  );
  /**
   * Waits for columns, so the reason doesn't stand above an empty or loading grid.
   */
  protected readonly showsNotAllowed = computed(
    () => this.columns().length > 0 && this.notAllowed() !== undefined,
  );

  constructor() {
    // Held slots belong to one search, so a new one drops them. `untracked` keeps signals that
    // `forget` may read from running the effect again, which would drop slots without a new
    // search.
    effect(() => {
      this.courtDay.search();
      untracked(() => this.holds.forget());
    });
    // Lets the holds compare themselves with each reload, as a slot may have been booked or
    // changed its price since the tap.
    this.holds.follow(this.columns);
  }

  protected tap(cell: SlotCell<CourtSlot>): Promise<void> {
    const { rules, booked } = this.courtDay;
    const setup = rules() ?? {};
    // A duration of 0 becomes NaN, so the sums below are NaN too and don't pass for real totals.
    const minutes = slotMinutes(setup) || NaN;
    return this.holds.tap(cell, {
      notAllowedReason: this.notAllowed(),
      clubKey: this.courtDay.venueKey(),
      // `held` doesn't include the tapped slot, hence the 1 added. With two slots of 60 minutes
      // held, `wanted` is 3 × 60 = 180, and 60 minutes booked earlier that day make 240. The same
      // minutes count towards both the daily and the overall limit.
      notBookableReason: (held) => {
        const wanted = (held.length + 1) * minutes;
        return limitReachedReason(
          { onDay: setup.MaxBookinginaDay, inAll: setup.MaximumNumberofHoursInAdvance },
          { onDay: booked.onDay() + wanted, inAll: booked.inAll() + wanted },
        );
      },
    });
  }

  /**
   * Hands over the held slots in the order of the taps, with their courts in the same order.
   * `courtInfo` is simply the first court of the day, whether or not it's among them.
   */
  protected continue(): Promise<boolean> {
    const held = this.holds.slotsForNextPage();
    const { search, member, courts, rules } = this.courtDay;
    const day = search()?.day;
    // A stack given as input wins over the general navigation, so the next page can open inside
    // the part of the screen that holds the grid.
    return (this.stack() ?? this.navigation).push('CourtViewBookingDetails', {
      noOfBooking: held.length,
      bookingInfo: held.map(slotForNextPage),
      allcourts: held.map(({ court }) => court),
      bookingConfigInfo: rules(),
      amountInfo: this.holds.total(),
      isMember: search()?.isMember,
      courtInfo: courts()[0],
      memberType: member && memberTypes[member.kind],
      date: day,
      dmmmyyyformatDtae: dateText(day, 'D-MMM-YYYY'),
      currencyDetails: this.currency(),
    });
  }
}

/**
 * The names that the next page gets for each kind of member, with undefined for an ordinary one.
 * It can stand below the class because it's read only when `continue` runs.
 */
const memberTypes = {
  member: undefined,
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
