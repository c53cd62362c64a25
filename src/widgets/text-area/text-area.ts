import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';

/** Several lines for the member to write: `<club-text-area label="Message" [(value)]="message" />`. */
@Component({
  selector: 'club-text-area',
  template: `
    <label class="field">
      <small>{{ label() }}</small>
      <textarea
        #text
        [placeholder]="placeholder()"
        [style.min-height.lh]="lines()"
        [value]="value()"
        (input)="value.set(text.value)"
      ></textarea>
    </label>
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
  readonly label = input.required<string>();
  readonly placeholder = input('');
  /** For how many lines there is room at first; it grows with the text. */
  readonly lines = input(4);
}
