import { ChangeDetectionStrategy, Component, computed, input, model } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';

/**
 * Several lines for the member to write, in a form with the form's `[field]`:
 * `<club-text-area label="Message" [(value)]="message" />`.
 */
@Component({
  selector: 'club-text-area',
  template: `
    <label class="field">
      <small aria-hidden="true">{{ label() }}</small>
      <textarea
        #text
        [attr.aria-label]="label()"
        [placeholder]="placeholder()"
        [attr.maxlength]="longest()"
        [style.min-height.lh]="lines()"
        [value]="held()()"
        [attr.aria-invalid]="error() ? true : null"
        [attr.aria-description]="error()"
        (input)="held().set(text.value)"
      ></textarea>
    </label>
    @if (error(); as error) {
      <p class="error">{{ error }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    textarea {
      box-sizing: content-box;
      padding: 1.4rem 0 14px;
      resize: none;
      field-sizing: content;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextArea {
  readonly value = model('');
  /** A form's field, in place of `value`. */
  readonly field = input<FormField>();
  readonly label = input.required<string>();
  readonly placeholder = input('');
  /** How many characters it takes; without it any number. */
  readonly longest = input<number>();
  /** For how many lines there is room at first; it grows with the text. */
  readonly lines = input(4);

  protected readonly held = computed(() => this.field()?.value ?? this.value);
  protected readonly error = computed(() => this.field()?.error());
}
