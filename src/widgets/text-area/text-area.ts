import { Component, computed, input, model } from '@angular/core';
import type { FormField } from '../../services/forms/form.ts';
import { FitToText } from './fit-to-text.ts';

/**
 * A field for several lines: `<club-text-area label="Message" [(value)]="message" />`. In a form,
 * use `[field]` in place of `[(value)]`.
 */
@Component({
  selector: 'club-text-area',
  imports: [FitToText],
  template: `
    <label class="field">
      <small aria-hidden="true">{{ label() }}</small>
      <textarea
        #text
        [attr.aria-label]="label()"
        [placeholder]="placeholder()"
        [attr.maxlength]="maxLength()"
        [style.min-height.lh]="lines()"
        [value]="valueSignal()()"
        [clubFitToText]="valueSignal()()"
        [attr.aria-invalid]="error() ? true : null"
        [attr.aria-description]="error()"
        (input)="valueSignal().set(text.value)"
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
})
export class TextArea {
  readonly value = model('');
  readonly field = input<FormField>();
  readonly label = input.required<string>();
  readonly placeholder = input('');
  /** The maximum number of characters. Undefined if there is no limit. */
  readonly maxLength = input<number>();
  /** The initial height in lines. It grows with the text. */
  readonly lines = input(4);

  protected readonly valueSignal = computed(() => this.field()?.value ?? this.value);
  protected readonly error = computed(() => this.field()?.error());
}
