/*
 * Shows the day of a form field on a button and opens a date picker when it's tapped. The chosen
 * day is written straight into the value signal of the field, from which both the text and the
 * picker's selected day are derived, so no copy is kept here.
 */
import { Component, computed, input } from '@angular/core';
import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { FormField } from '../../../services/forms/form.ts';
import { DatePicker } from '../../../widgets/date-picker/date-picker.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** A form field for a day, with a calendar to choose from. */
@Component({
  selector: 'club-day-field',
  imports: [DatePicker, Icon],
  template: `
    <button type="button" class="field" (click)="calendar.open()">
      <small>{{ label() }}</small>
      <span>{{ text() }}</span>
      <club-icon name="calendar" />
    </button>
    <club-date-picker
      #calendar
      [day]="field().value()"
      [earliest]="earliest()"
      [latest]="latest()"
      (chosen)="field().value.set($event)"
    />
  `,
  styles: `
    .field {
      width: 100%;
      text-align: start;
      cursor: pointer;
    }

    /* Aligns the date with the text of a select beside it. */
    span {
      display: grid;
      flex: 1;
      align-content: center;
      align-self: stretch;
      padding-block: 1.2rem 0.25rem;
      color: var(--ink);
      font: 1rem/1.4 var(--font);
    }

    club-icon {
      flex: none;
      width: 20px;
    }
  `,
})
export class DayField {
  readonly label = input.required<string>();
  /**
   * The field belongs to the form of the parent. Setting its value is the way a choice gets back
   * there.
   */
  readonly field = input.required<FormField<CalendarDay>>();
  /**
   * Both limits are optional and passed on to the picker; the button doesn't check the day against
   * them.
   */
  readonly earliest = input<CalendarDay>();
  readonly latest = input<CalendarDay>();

  /**
   * The day 2028-03-01 reads "01 Mar 2028".
   */
  protected readonly text = computed(() => dateText(this.field().value(), 'DD MMM YYYY'));
}
