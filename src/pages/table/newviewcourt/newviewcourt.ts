/*
 * Shows the tables of a restaurant as columns of slots for one day and lets the member hold a slot
 * before booking it. TableDay supplies the day, the tables, their slots and the rules, and
 * computed signals turn these into headers and rows. Taps go to SlotHolds, which follows the same
 * columns. A change of the search or the day releases the hold, and continuing passes the held
 * slot, its table and the price to the next page.
 */
import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { membersOnlyReason } from '../../../club/court/booker.ts';
import { dayKey } from '../../../club/court/day-key.ts';
import { RestaurantVenue } from '../../../club/court/restaurant/restaurant-venue.ts';
import { TableDay } from '../../../club/court/restaurant/table-day.ts';
import { slotForNextPage, SlotHolds } from '../../../club/court/slots/slot-holds.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import type { CourtSlot } from '../../../services/web/nest/court-requests.ts';
import { DayChoice } from '../../../widgets/day-choice/day-choice.ts';
import { FilterChip } from '../../../widgets/filter-chip/filter-chip.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { PictureSlides } from '../../../widgets/picture-slides/picture-slides.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { loadingRows, type SlotCell, slotRows } from '../../../widgets/slot-table/slot-cells.ts';
import { SlotFooter } from '../../../widgets/slot-table/slot-footer.ts';
import { SlotTable } from '../../../widgets/slot-table/slot-table.ts';

/** All tables of the restaurant on one day. The member can hold one slot and continue with it. */
@Component({
  selector: 'club-newviewcourt',
  imports: [
    DayChoice,
    FilterChip,
    Icon,
    ListStatus,
    PageHeader,
    Picture,
    PictureSlides,
    SlotFooter,
    SlotTable,
  ],
  providers: [RestaurantVenue, TableDay, SlotHolds],
  templateUrl: './newviewcourt.html',
  styleUrl: './newviewcourt.css',
})
export class ViewTablePage {
  /** The stack that contains the tab bar. Undefined if a menu has opened the page. */
  readonly rootNavCtrl = input<PageStack>();

  protected readonly restaurant = inject(RestaurantVenue);
  protected readonly tableDay = inject(TableDay);
  protected readonly holds = inject<SlotHolds<CourtSlot>>(SlotHolds);
  private readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);

  protected readonly areas = computed(() =>
    this.tableDay.areas().map((area) => ({ value: area, label: area })),
  );
  /**
   * Without a search nothing is being loaded, so a day in the past shows an empty table instead of
   * placeholders.
   */
  private readonly isWaiting = computed(
    () => this.tableDay.search() !== undefined && this.tableDay.columns.state() === 'loading',
  );
  /**
   * Each column carries the midnight key of its day, the same key under which holds are stored in
   * the database.
   */
  private readonly columns = computed(() => {
    const day = dayKey(this.tableDay.day(), 'midnight');
    return this.tableDay
      .columns()
      .map(({ court, slots }) => ({ ...tableHeader(court), court, day, slots }));
  });
  /**
   * While slots load, the headers come from all matching tables. Afterwards only the tables in the
   * response remain. `rows` switches on the same condition, so the cells always fit the headers.
   */
  protected readonly headers = computed(() =>
    this.isWaiting() ? this.tableDay.tables().map(tableHeader) : this.columns(),
  );
  protected readonly rows = computed(() =>
    this.isWaiting()
      ? loadingRows(this.headers())
      : slotRows(this.columns(), {
          currencySymbol: this.currency()?.CurrencySymbol ?? '',
          taken: 'Reserved',
        }),
  );
  /** Anyone else can book a table here, also parents who only use schools or camps. */
  private readonly notAllowed = computed(() =>
    membersOnlyReason(this.tableDay.booker(), this.tableDay.rules()),
  );
  /**
   * Waits for columns, so the notice doesn't appear on a page that has nothing to book.
   */
  protected readonly showsNotAllowed = computed(
    () => this.columns().length > 0 && this.notAllowed() !== undefined,
  );

  constructor() {
    // When the day, the tables or the price change, release the held slot for others.
    effect(() => {
      // These two calls are made only to be tracked: the effect runs again when either value
      // changes.
      this.tableDay.search();
      this.tableDay.day();
      // Without untracked, signals that releaseAll reads would also trigger this effect, and a new
      // hold could then be released by its own change.
      untracked(() => this.holds.releaseAll());
    });
    // Passes the signal itself, not its current value, so that SlotHolds can also see the columns
    // of later days.
    this.holds.follow(this.columns);
  }

  protected tap(cell: SlotCell<CourtSlot>): Promise<void> {
    return this.holds.tap(cell, {
      notAllowedReason: this.notAllowed(),
      clubKey: this.restaurant.venueKey(),
      // A function, so that the reason can be looked up at the time of the check. The booked
      // minutes may arrive after the tap. By contrast, notAllowedReason is read at once.
      notBookableReason: () => this.tableDay.notBookableReason(),
      isOnlyOne: true,
    });
  }

  /**
   * At most one slot is held, so the table of the first one stands for the whole booking. For one
   * slot of 5 the next page gets a count of 1, an amount of 5 and a date such as '31-Mar-2027'.
   */
  protected continue(): void {
    const held = this.holds.slotsForNextPage();
    void this.stack().push('TblbookingdetsPage', {
      selectedSlots: held.map(slotForNextPage),
      noOfSlootBook: held.length,
      amount: this.holds.total(),
      date: dateText(this.tableDay.day(), 'D-MMM-YYYY'),
      selectedCourt: held[0]?.court,
      parentClubKey: this.restaurant.member?.parentClubKey,
      currencyDetails: this.currency(),
      bookingDetails: this.tableDay.rules(),
      rootNavCtrl: this.rootNavCtrl(),
    });
  }

  protected goToHistory(): void {
    void this.stack().push('ViewcourthistoryPage');
  }

  /**
   * The stack with the tab bar comes first. If none was passed in, the general navigation opens
   * the page.
   */
  private stack() {
    return this.rootNavCtrl() ?? this.navigation;
  }
}

/**
 * Generic, so that tables from the list and courts from the columns give headers of the same form,
 * each with its own record type.
 */
function tableHeader<Table extends { CourtName: string }>(table: Table) {
  return { name: table.CourtName, table };
}
