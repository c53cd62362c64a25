/*
 * Ties a plain checkbox to a yes-or-no entry of a form. It keeps no answer of its own: the box
 * shows the entry's value, and a change is written back to it with `set`.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Entry } from '../../services/forms/form.ts';

/** A line of a form to tick: `<club-tick label="Send me a copy" [entry]="form.entries.copy" />`. */
@Component({
  selector: 'club-tick',
  template: `
    <label class="choice">
      <span>{{ label() }}</span>
      <input
        #tick
        type="checkbox"
        [checked]="entry().value()"
        (change)="entry().value.set(tick.checked)"
      />
    </label>
  `,
  styles: ':host { display: block; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Tick {
  readonly label = input.required<string>();
  readonly entry = input.required<Entry<boolean>>();
}
