import { Component, input, output, type WritableSignal } from '@angular/core';
import { Icon } from '../icon/icon.ts';
import { FitToText } from '../text-area/fit-to-text.ts';

/** The footer of a conversation: `<club-message-field [draft]="draft()" (sent)="send()" />`. */
@Component({
  selector: 'club-message-field',
  imports: [FitToText, Icon],
  host: { class: 'footer' },
  template: `
    <label class="field">
      <textarea
        #field
        rows="1"
        [placeholder]="placeholder()"
        [attr.aria-label]="placeholder()"
        [value]="draft()()"
        [clubFitToText]="draft()()"
        (input)="draft().set(field.value)"
      ></textarea>
    </label>
    <!-- preventDefault keeps the focus in the field, so the phone's keyboard stays open. -->
    <button
      type="button"
      aria-label="Send"
      [disabled]="!draft()()"
      (mousedown)="$event.preventDefault()"
      (click)="sent.emit()"
    >
      <club-icon name="send" />
    </button>
  `,
  styleUrl: './message-field.css',
})
export class MessageField {
  readonly draft = input.required<WritableSignal<string>>();
  readonly placeholder = input('Type a message');
  readonly sent = output();
}
