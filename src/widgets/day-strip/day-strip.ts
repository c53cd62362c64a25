/*
 * Draws one button for each day and keeps the chosen one in the middle of the strip. The texts are
 * computed from `days`, while the pressed state and the scroll position also follow `day`. A tap
 * only emits, so the strip moves once the parent has changed `day`.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';

/**
 * A row of days to choose from: `<club-day-strip [days]="days()" [day]="day()" (chosen)="…" />`.
 */
@Component({
  selector: 'club-day-strip',
  template: `
    @for (one of named(); track one.day) {
      <button
        type="button"
        [attr.aria-label]="one.name"
        [attr.aria-pressed]="one.day === day()"
        (click)="chosen.emit(one.day)"
      >
        {{ one.weekday }}
        <b>{{ one.number }}</b>
      </button>
    }
  `,
  styleUrl: './day-strip.css',
  host: { role: 'group', 'aria-label': 'Day' },
})
export class DayStrip {
  readonly days = input.required<readonly CalendarDay[]>();
  readonly day = input<CalendarDay>();
  readonly chosen = output<CalendarDay>();

  protected readonly named = computed(() =>
    this.days().map((day) => ({
      day,
      name: dateText(day, 'ddd D MMM'),
      weekday: dateText(day, 'ddd'),
      number: dateText(day, 'D'),
    })),
  );

  constructor() {
    const strip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Unlike `scrollIntoView`, this only scrolls the strip, not the page.
    afterRenderEffect(() => {
      // The index also fits the buttons, because the template draws just one element per day, in
      // the same order. A day that isn't in the row gives -1, so no button is found and the strip
      // doesn't scroll.
      const index = this.days().indexOf(this.day() ?? '');
      const button = strip.children[index] as HTMLElement | undefined;
      if (button)
        strip.scrollLeft = button.offsetLeft - (strip.clientWidth - button.offsetWidth) / 2;
    });
  }
}
