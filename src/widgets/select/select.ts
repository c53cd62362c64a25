import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  model,
} from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

export interface SelectOption {
  readonly value: string;
  readonly label: string;
}

/**
 * One choice among several, in a form with the form's `[field]`:
 * `<club-select label="Venue" [options]="venues()" [(value)]="venue" />`.
 */
@Component({
  selector: 'club-select',
  templateUrl: './select.html',
  styles: `
    :host {
      display: block;
    }

    .unchosen {
      color: var(--ink-soft);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Select {
  /** The chosen option's; empty while nothing is chosen. */
  readonly value = model('');
  /** A form's field, in place of `value`. */
  readonly field = input<FormField>();
  /** Stands in place of a choice, and names the field to screen readers. */
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();

  /** Shows a choice that was made for good. */
  readonly disabled = input(false, { transform: booleanAttribute });

  protected readonly held = computed(() => this.field()?.value ?? this.value);
  protected readonly error = computed(() => this.field()?.error());
}
