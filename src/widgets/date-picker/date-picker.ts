/*
 * Derives everything visible from one signal, the first day of the visible month: the title, the
 * days and the first day's column are computed from it, so changing the month only moves that
 * signal. Opening resets it before the dialog shows. A choice closes the dialog and is emitted but
 * not stored, so the parent has to pass the new day back in.
 */
import {
  Component,
  computed,
  type ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { showDialog } from '../../phone/show-dialog.ts';
import {
  addDays,
  type CalendarDay,
  dateParts,
  today,
} from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { ignoreDoubleTap } from '../../services/taps/double-tap.ts';
import { Icon } from '../icon/icon.ts';

/**
 * A calendar in a dialog. Open it with `calendar.open()`:
 * `<club-date-picker #calendar [day]="day()" (chosen)="choose($event)" />`
 */
@Component({
  selector: 'club-date-picker',
  imports: [Icon],
  templateUrl: './date-picker.html',
  styleUrl: './date-picker.css',
})
export class DatePicker {
  readonly day = input<CalendarDay>();
  /** The first and the last day that can be chosen. Undefined if there is no limit. */
  readonly earliest = input<CalendarDay>();
  readonly latest = input<CalendarDay>();
  readonly chosen = output<CalendarDay>();

  private readonly sheet = viewChild.required<ElementRef<HTMLDialogElement>>('sheet');

  protected readonly weekdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];
  /** The days are drawn when the calendar first opens. Most members never open it. */
  protected readonly hasDays = signal(false);
  protected readonly today = signal(today());
  /** The first day of the visible month. */
  private readonly first = signal(monthFrom(today(), 0));
  protected readonly month = computed(() =>
    new Date(`${this.first()}T12:00`).toLocaleDateString('en-GB', {
      month: 'long',
      year: 'numeric',
    }),
  );
  protected readonly days = computed(() => {
    const [first, next] = [this.first(), monthFrom(this.first(), 1)];
    const days: { day: CalendarDay; number: number; name: string; isOffered: boolean }[] = [];
    // Days compare as 'YYYY-MM-DD' text, which sorts by date. `next` is excluded: from 2027-03-01
    // it is 2027-04-01, so 31 days are added.
    for (let day = first; day < next; day = addDays(day, 1)) {
      // Both limits are inclusive. A missing one falls back to the day itself, so that comparison
      // holds.
      days.push({
        day,
        number: dateParts(day).day,
        name: dateText(day, 'D MMM YYYY, dddd')!,
        isOffered: day >= (this.earliest() ?? day) && day <= (this.latest() ?? day),
      });
    }
    return days;
  });
  /**
   * Monday is 1 and Sunday 7: April 2027 starts on a Thursday, so index 3 gives 4. `weekdays` must
   * match the 'ddd' texts.
   */
  protected readonly firstColumn = computed(
    () => this.weekdays.indexOf(dateText(this.first(), 'ddd')!) + 1,
  );

  open(): void {
    this.hasDays.set(true);
    // Read again, because the component can still exist after midnight.
    this.today.set(today());
    this.first.set(monthFrom(this.day() ?? today(), 0));
    showDialog(this.sheet().nativeElement);
    ignoreDoubleTap();
  }

  protected changeMonth(months: number): void {
    this.first.update((first) => monthFrom(first, months));
  }

  protected choose(day: CalendarDay): void {
    this.sheet().nativeElement.close();
    this.chosen.emit(day);
  }
}

function monthFrom(day: CalendarDay, months: number): CalendarDay {
  const { year, month } = dateParts(day);
  // `Date` carries extra months into the year: December 2027 plus 1 is month index 12, which gives
  // 2028-01-01.
  return dateText(new Date(year, month - 1 + months, 1, 12).getTime(), 'YYYY-MM-DD')!;
}
