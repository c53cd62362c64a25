import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';

export interface SelectOption {
  readonly value: string;
  readonly label: string;
}

/** One choice among several: `<club-select label="Venue" [options]="venues()" [(value)]="venue" />`. */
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
  /** Stands in place of a choice, and names the field to screen readers. */
  readonly label = input.required<string>();
  readonly options = input.required<readonly SelectOption[]>();
  /** What is wrong with the choice, for the member to read. */
  readonly error = input<string>();
}
