import { ChangeDetectionStrategy, Component, computed, input, linkedSignal } from '@angular/core';
import type { Entry } from '../../services/forms/form.ts';

const MONTHS =
  'January February March April May June July August September October November December';
/** Nobody who uses the app was born earlier. */
const YEARS = 100;

/**
 * A month of birth, "2015-06", in a form with the form's `[entry]`:
 * `<club-month label="DOB" [entry]="form.entries.DOB" />`.
 */
@Component({
  selector: 'club-month',
  templateUrl: './month.html',
  styleUrl: './month.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Month {
  readonly label = input.required<string>();
  readonly entry = input.required<Entry>();

  protected readonly months = MONTHS.split(' ').map((name, place) => ({
    name,
    number: `${place + 1}`.padStart(2, '0'),
  }));
  protected readonly years = Array.from(
    { length: YEARS + 1 },
    (_, ago) => `${new Date().getFullYear() - ago}`,
  );

  /** The field holds a month only once both parts are chosen. */
  protected readonly chosen = linkedSignal(() => {
    const [, year = '', month = ''] = /^(\d{4})-(\d{2})/.exec(this.entry().value()) ?? [];
    return { year, month };
  });
  protected readonly fault = computed(() => this.entry().error());

  protected choose(part: { year: string } | { month: string }): void {
    const { year, month } = { ...this.chosen(), ...part };
    this.chosen.set({ year, month });
    if (year && month) this.entry().value.set(`${year}-${month}`);
  }
}
