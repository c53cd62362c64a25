/*
 * Writes out the given day and offers two ways to change it. The row and the calendar get the same
 * `day`, but their taps leave through separate outputs, so a parent can treat them differently.
 * Nothing is stored here: the date and the marked day change only when the parent passes in a new
 * `day`.
 */
import { Component, computed, input, output } from '@angular/core';
import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { ordinalSuffix } from '../../services/calendar/calendar-texts.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import { DatePicker } from '../date-picker/date-picker.ts';
import { DayStrip } from '../day-strip/day-strip.ts';
import { Icon } from '../icon/icon.ts';

/** Shows the chosen date and a row of days near it. A tap on the date opens a calendar. */
@Component({
  selector: 'club-day-choice',
  imports: [DatePicker, DayStrip, Icon],
  template: `
    @if (date(); as date) {
      <button type="button" (click)="calendar.open()">
        <club-icon name="calendar" />
        {{ date }}
      </button>
      <club-day-strip [days]="days()" [day]="day()" (chosen)="chosen.emit($event)" />
    }
    <club-date-picker #calendar [day]="day()" (chosen)="picked.emit($event)" />
  `,
  styles: `
    button {
      display: flex;
      gap: 8px;
      align-items: center;
      min-height: 44px;
      margin-inline: -8px;
      padding: 0 8px;
      border: 0;
      border-radius: 8px;
      background: none;
      color: var(--ink);
      font: 600 0.9375rem/1.2 var(--font);
      text-align: start;
      cursor: pointer;
    }

    club-icon {
      flex: none;
      width: 20px;
      color: var(--ink-soft);
    }
  `,
})
export class DayChoice {
  readonly days = input.required<readonly CalendarDay[]>();
  readonly day = input<CalendarDay>();
  /** A day in the row was tapped. */
  readonly chosen = output<CalendarDay>();
  /** A day in the calendar was tapped. */
  readonly picked = output<CalendarDay>();

  /** "Friday, March 5th, 2027" */
  protected readonly date = computed(() => {
    const day = this.day();
    const [weekday, number, year] = ['dddd', 'D', 'YYYY'].map((part) => dateText(day, part));
    // Without a date, the template leaves out the button and the row.
    if (!day || !number) return undefined;
    // Noon makes this local time. A date without a time would be read as UTC, and 2027-03-01 would
    // become February west of Greenwich.
    const month = new Date(`${day}T12:00`).toLocaleDateString('en-GB', { month: 'long' });
    return `${weekday}, ${month} ${number}${ordinalSuffix(number)}, ${year}`;
  });
}
