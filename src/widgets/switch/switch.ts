import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Entry } from '../../services/forms/form.ts';

/** A question with "No" or "Yes": `<club-switch label="School meals?" [entry]="form.entries.meals" />`. */
@Component({
  selector: 'club-switch',
  template: `
    <label class="field">
      <span>{{ label() }}</span>
      <b aria-hidden="true">{{ entry().value() ? 'Yes' : 'No' }}</b>
      <input
        #answer
        type="checkbox"
        role="switch"
        [attr.aria-label]="label()"
        [checked]="entry().value()"
        (change)="entry().value.set(answer.checked)"
      />
    </label>
  `,
  styleUrl: './switch.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Switch {
  readonly label = input.required<string>();
  readonly entry = input.required<Entry<boolean>>();
}
