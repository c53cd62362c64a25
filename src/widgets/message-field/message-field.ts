import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { Icon } from '../icon/icon.ts';

/** The footer of a conversation: `<club-message-field [(text)]="text" (sent)="send()" />`. */
@Component({
  selector: 'club-message-field',
  imports: [Icon],
  host: { class: 'footer' },
  template: `
    <label class="field">
      <textarea
        #field
        rows="1"
        [placeholder]="placeholder()"
        [attr.aria-label]="placeholder()"
        [value]="text()"
        (input)="text.set(field.value)"
      ></textarea>
    </label>
    <!-- preventDefault keeps the focus in the field, so the phone's keyboard stays open. -->
    <button
      type="button"
      aria-label="Send"
      [disabled]="!text()"
      (mousedown)="$event.preventDefault()"
      (click)="sent.emit()"
    >
      <club-icon name="send" />
    </button>
  `,
  styleUrl: './message-field.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageField {
  readonly text = model.required<string>();
  readonly placeholder = input('Type a message');
  readonly sent = output();
}
