/*
 * Binds a labelled checkbox to a boolean form field in both directions: the box shows the field's
 * signal, and a change writes the new state back to it.
 */
import { Component, input } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

/** A checkbox in a form: `<club-checkbox label="Send me a copy" [field]="form.fields.copy" />`. */
@Component({
  selector: 'club-checkbox',
  template: `
    <label class="choice">
      <span>{{ label() }}</span>
      <input
        #tick
        type="checkbox"
        [checked]="field().value()"
        (change)="field().value.set(tick.checked)"
      />
    </label>
  `,
  styles: ':host { display: block; }',
})
export class Checkbox {
  readonly label = input.required<string>();
  /**
   * The parent's form owns the value, so a change from outside also updates the box.
   */
  readonly field = input.required<FormField<boolean>>();
}
