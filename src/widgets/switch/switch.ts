/*
 * Ties a checkbox with the role of a switch to a form's field. The field holds the answer: the
 * checkbox and the Yes or No next to it both read its value, and a change writes the checkbox's
 * state back.
 */
import { Component, input } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

/**
 * A yes-or-no question in a form:
 * `<club-switch label="School meals?" [field]="form.fields.meals" />`.
 */
@Component({
  selector: 'club-switch',
  template: `
    <label class="field">
      <span>{{ label() }}</span>
      <b aria-hidden="true">{{ field().value() ? 'Yes' : 'No' }}</b>
      <input
        #answer
        type="checkbox"
        role="switch"
        [attr.aria-label]="label()"
        [checked]="field().value()"
        (change)="field().value.set(answer.checked)"
      />
    </label>
  `,
  styleUrl: './switch.css',
})
export class Switch {
  readonly label = input.required<string>();
  readonly field = input.required<FormField<boolean>>();
}
