import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { in12Hours, in24Hours } from '../../../services/calendar/clock-time.ts';
import type { Entry } from '../../../services/forms/form.ts';

const numbers = (count: number, of: (place: number) => number) =>
  Array.from({ length: count }, (_, place) => `${of(place)}`.padStart(2, '0'));

/** A time of a form, "18:30", chosen to ten minutes on a clock of twelve hours. */
@Component({
  selector: 'club-time-field',
  template: `
    <div class="field" role="group" [attr.aria-label]="label()">
      <small>{{ label() }}</small>
      @for (wheel of wheels; track wheel.name; let place = $index) {
        <select #choice [attr.aria-label]="wheel.name" (change)="choose(place, choice.value)">
          @for (option of wheel.options; track option) {
            <option [value]="option" [selected]="option === parts()[place]">{{ option }}</option>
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
  readonly entry = input.required<Entry>();

  protected readonly wheels = [
    { name: 'Hour', options: numbers(12, (place) => place + 1) },
    { name: 'Minute', options: numbers(6, (place) => place * 10) },
    { name: 'AM or PM', options: ['AM', 'PM'] },
  ];
  protected readonly parts = computed(() => in12Hours(this.entry().value()).split(/[: ]/));

  protected choose(place: number, part: string): void {
    const [hour, minute, half] = this.parts().with(place, part);
    this.entry().value.set(in24Hours(`${hour}:${minute} ${half}`)!);
  }
}
