import { Component, computed, input, linkedSignal } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

const MONTHS =
  'January February March April May June July August September October November December';
/** The list of years goes back this far. */
const YEARS = 100;

/**
 * A field for a month of birth: `<club-month-field label="DOB" [field]="form.fields.DOB" />`. Its
 * value is a text such as "2015-06".
 */
@Component({
  selector: 'club-month-field',
  templateUrl: './month-field.html',
  styleUrl: './month-field.css',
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

  /** Kept here, because the field has no value until both parts are chosen. */
  protected readonly chosen = linkedSignal(() => {
    const [, year, month] = /^(\d{4})-(\d{2})/.exec(this.field().value()) ?? [];
    // A part that isn't an option, such as the year 1900, counts as not chosen.
    return {
      year: this.years.find((option) => option === year) ?? '',
      month: this.months.find(({ number }) => number === month)?.number ?? '',
    };
  });
  protected readonly error = computed(() => this.field().error());

  protected choose(part: { year: string } | { month: string }): void {
    const { year, month } = { ...this.chosen(), ...part };
    this.field().value.set(year && month ? `${year}-${month}` : '');
    this.chosen.set({ year, month }); // after the value, which resets it
  }
}
