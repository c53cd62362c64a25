import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BLOCKED } from '../../club/court/booker.ts';
import type { Court } from '../../club/court/court-record.ts';
import type { TimeSlot } from '../../club/court/slots/day-slots.ts';
import { SlotDays } from '../../club/court/slots/slot-days.ts';
import { SlotHolds } from '../../club/court/slots/slot-holds.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import type { Listed } from '../../services/cloud/database-door.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageReturns } from '../../services/navigation/page-visits.ts';
import { EmptyList } from '../empty-list/empty-list.ts';
import { Icon } from '../icon/icon.ts';
import { type SlotCell, slotLines } from '../slot-table/slot-cells.ts';
import { SlotFoot } from '../slot-table/slot-foot.ts';
import { SlotTable } from '../slot-table/slot-table.ts';

/**
 * The days of one court or table, side by side. A tap on a free slot holds it for the member, and the
 * foot leads on with those that are held. Its content stands above the days.
 */
@Component({
  selector: 'club-day-grid',
  imports: [EmptyList, Icon, SlotFoot, SlotTable],
  providers: [SlotDays, SlotHolds],
  templateUrl: './day-grid.html',
  styleUrl: './day-grid.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DayGrid {
  readonly court = input<Listed<Court>>();
  readonly isTable = input(false);
  /** What is held stays so meanwhile. */
  readonly showsDays = input(true);

  protected readonly view = inject(SlotDays);
  private readonly currency = inject(ClubCurrency).current;
  protected readonly holds = inject<SlotHolds<TimeSlot>>(SlotHolds);
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);

  protected readonly blocked = BLOCKED;
  private readonly booker = computed(() => this.view.grid()?.booker);
  protected readonly isBlocked = computed(() => !this.isTable() && this.booker()?.isBlocked);
  protected readonly columns = computed(() =>
    (this.view.grid()?.days ?? []).map((day) => ({
      name: day.label,
      below: day.Day,
      court: day.CourtInfo,
      day: day.CreatedDate,
      slots: day.Slots,
    })),
  );
  protected readonly lines = computed(() =>
    slotLines(this.columns(), {
      currencySymbol: this.currency()?.CurrencySymbol ?? '',
      free: this.view.grid()?.rules.FreeCourtText,
      taken: this.isTable() ? 'Reserved' : undefined,
    }),
  );

  constructor() {
    this.view.show(() => {
      const [court, isTable] = [this.court(), this.isTable()];
      return court && { court, isTable };
    });
    effect(() => {
      this.court();
      this.booker();
      untracked(() => this.holds.forget());
    });
    injectPageReturns()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.holds.forget());
  }

  protected tap(cell: SlotCell<TimeSlot>): Promise<void> {
    const isOpenToAll = this.view.grid()?.rules.IsAllowNonMember === true;
    return this.holds.tap(cell, {
      mayBook: this.booker()?.isMember === true || isOpenToAll,
      clubKey: this.member?.clubKey ?? '',
      whyNot: (held) => this.view.whyNot(cell.day, held),
    });
  }

  protected continue(): void {
    const held = this.holds.handOn();
    const { days = [], rules } = this.view.grid() ?? {};
    const selection = held.flatMap(({ slot, day, holdKey }) => {
      const itsDay = days.find(({ CreatedDate }) => CreatedDate === day);
      return itsDay ? [[{ ...slot, IsBooked: true, BlockedKey: holdKey }, itsDay] as const] : [];
    });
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
      ...(this.isTable() && { isTable: true }),
    });
  }
}

const memberTypes = {
  member: '',
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
