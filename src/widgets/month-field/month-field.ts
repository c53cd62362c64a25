import { ChangeDetectionStrategy, Component, computed, input, linkedSignal } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

const MONTHS =
  'January February March April May June July August September October November December';
/** Nobody who uses the app was born earlier. */
const YEARS = 100;

/**
 * A month of birth, "2015-06", in a form with the form's `[field]`:
 * `<club-month-field label="DOB" [field]="form.fields.DOB" />`.
 */
@Component({
  selector: 'club-month-field',
  templateUrl: './month-field.html',
  styleUrl: './month-field.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MonthField {
  readonly label = input.required<string>();
  readonly field = input.required<FormField>();

  protected readonly months = MONTHS.split(' ').map((name, index) => ({
    name,
    number: `${index + 1}`.padStart(2, '0'),
  }));
  protected readonly years = Array.from(
    { length: YEARS + 1 },
    (_, ago) => `${new Date().getFullYear() - ago}`,
  );

  /** The field holds a month only once both parts are chosen. */
  protected readonly chosen = linkedSignal(() => {
    const [, year = '', month = ''] = /^(\d{4})-(\d{2})/.exec(this.field().value()) ?? [];
    return { year, month };
  });
  protected readonly error = computed(() => this.field().error());

  protected choose(part: { year: string } | { month: string }): void {
    const { year, month } = { ...this.chosen(), ...part };
    this.chosen.set({ year, month });
    if (year && month) this.field().value.set(`${year}-${month}`);
  }
}
