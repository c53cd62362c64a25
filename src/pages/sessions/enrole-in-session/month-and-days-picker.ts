/*
 * Shows the months and days of a session and turns taps into a new selection. The selection is a
 * two-way model: a tap replaces it as a whole, the parent receives it, and the chosen month and
 * days are computed from it again, so no second copy can get out of step. The picker also scrolls
 * to the chosen month and can focus the last choice on show.
 */
import {
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  model,
  viewChild,
} from '@angular/core';
import {
  type MonthlySelection,
  selectionFromMonth,
  sessionDays,
  withDayToggled,
} from '../../../club/enrolment/joining/monthly-selection.ts';
import type { Payer } from '../../../club/session/session-fee.ts';
import { type SessionMonth, sessionMonths } from '../../../club/session/session-months.ts';
import type { Session } from '../../../club/session/session-record.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** Chooses the first month of a monthly place, and its days of the week. */
@Component({
  selector: 'club-month-and-days-picker',
  imports: [Icon],
  templateUrl: './month-and-days-picker.html',
  styleUrl: './month-and-days-picker.css',
})
export class MonthAndDaysPicker {
  readonly session = input.required<Session>();
  readonly payer = input.required<Payer>();
  readonly selection = model.required<MonthlySelection>();

  protected readonly months = computed(() => sessionMonths(this.session()));
  protected readonly chosenMonth = computed(() => this.selection().month?.DBProp);
  /**
   * The selection keeps its days as one text with commas. With 'Tue,Thu' and a session on Mon, Tue
   * and Thu, the last two come out as chosen.
   */
  protected readonly days = computed(() => {
    const chosen = this.selection().days.split(',');
    return sessionDays(this.session()).map((day) => ({
      day,
      isChosen: chosen.includes(day),
    }));
  });

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly monthStrip = viewChild<ElementRef<HTMLElement>>('monthStrip');

  constructor() {
    // Waits before scrolling, so that the member first sees which month they have tapped.
    effect((onCleanup) => {
      // Both signals are read here and not in the timer, because an effect tracks only what it
      // reads while it runs.
      const [strip, month] = [this.monthStrip()?.nativeElement, this.chosenMonth()];
      const slide = setTimeout(() => {
        const tile = strip?.querySelector<HTMLElement>(`[data-month="${month}"]`);
        // A tile at 340 in a strip at 20 gives 320, which brings the tile to the left edge. This
        // needs both offsets to be measured from the same ancestor.
        if (strip && tile) strip.scrollLeft = tile.offsetLeft - strip.offsetLeft;
      }, 500);
      // Cancels the waiting scroll if another month is tapped within the half second, or if the
      // picker is destroyed.
      onCleanup(() => clearTimeout(slide));
    });
  }

  /** Focuses the missing choice. The days only show once a month is chosen. */
  focus(): void {
    const choices = [...this.host.querySelectorAll('.strip')];
    // Takes the last strip, so the template has to keep the days after the months.
    choices.at(-1)?.querySelector('button')?.focus();
  }

  /**
   * Does not pass the previous selection on, unlike selectSessionDays, which changes one day
   * within it.
   */
  protected selectMonth(month: SessionMonth): void {
    this.selection.set(selectionFromMonth(this.session(), this.payer(), month));
  }

  protected selectSessionDays(day: string): void {
    this.selection.set(withDayToggled(this.session(), this.payer(), this.selection(), day));
  }
}
