/*
 * Splits the time of a form field into hour, minute and half of the day, one select for each. A
 * change replaces one part, joins the three again and writes the 24-hour time to the field.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { to12HourClock, to24HourClock } from '../../../services/calendar/clock-time.ts';
import type { FormField } from '../../../services/forms/form.ts';

/**
 * Two digits each, so that the options equal the parts of the time as text: 1 becomes "01".
 */
const numbers = (count: number, of: (index: number) => number) =>
  Array.from({ length: count }, (_, index) => `${of(index)}`.padStart(2, '0'));

/**
 * A form field for a time, such as "18:30". The member chooses it in steps of ten minutes, with AM
 * or PM.
 */
@Component({
  selector: 'club-time-field',
  template: `
    <div class="field" role="group" [attr.aria-label]="label()">
      <small>{{ label() }}</small>
      @for (wheel of wheels; track wheel.name; let index = $index) {
        <select #choice [attr.aria-label]="wheel.name" (change)="choose(index, choice.value)">
          @for (option of wheel.options; track option) {
            <option [value]="option" [selected]="option === parts()[index]">{{ option }}</option>
          }
        </select>
      }
    </div>
  `,
  styles: `
    .field {
      gap: 0;
    }

    select {
      appearance: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeField {
  readonly label = input.required<string>();
  readonly field = input.required<FormField>();

  /**
   * The order must match parts(), because the template and choose() pair them by index. The hours
   * run from 01 to 12, the minutes from 00 to 50.
   */
  protected readonly wheels = [
    { name: 'Hour', options: numbers(12, (index) => index + 1) },
    { name: 'Minute', options: numbers(6, (index) => index * 10) },
    { name: 'AM or PM', options: ['AM', 'PM'] },
  ];
  /**
   * "18:30" gives 06, 30 and PM.
   */
  protected readonly parts = computed(() => to12HourClock(this.field().value()).split(/[: ]/));

  protected choose(index: number, part: string): void {
    // with() returns a changed copy and leaves the computed array alone. Choosing 07 as the hour
    // of "18:30" gives "07:30 PM", which is stored as "19:30".
    const [hour, minute, half] = this.parts().with(index, part);
    this.field().value.set(to24HourClock(`${hour}:${minute} ${half}`)!);
  }
}
