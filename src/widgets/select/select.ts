import { booleanAttribute, Component, computed, input, model } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

export interface SelectOption {
  readonly value: string;
  readonly label: string;
}

/**
 * A list to choose from: `<club-select label="Venue" [options]="venues()" [(value)]="venue" />`. In
 * a form, use `[field]` in place of `[(value)]`.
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
})
export class Select {
  /** The value of the chosen option. Empty if none is chosen. It stays if it isn't an option. */
  readonly value = model('');
  readonly field = input<FormField>();
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  readonly disabled = input(false, { transform: booleanAttribute });

  protected readonly valueSignal = computed(() => this.field()?.value ?? this.value);
  /** If not, the select shows its label. */
  protected readonly isChosen = computed(() =>
    this.options().some(({ value }) => value === this.valueSignal()()),
  );
  protected readonly error = computed(() => this.field()?.error());
}
