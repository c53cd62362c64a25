import { Component, input, model, output } from '@angular/core';
import type { ShownMessage } from '../../../club/chat/conversations.ts';
import { messageText } from '../../../club/chat/shown-message.ts';

/**
 * A list of messages. The member's own are on the right, all others on the left. The Tab key stops
 * at only one of the member's own, and the up and down keys move the focus from there.
 */
@Component({
  selector: 'club-message-list',
  template: `
    @for (message of of(); track message.MessageKey) {
      @if (ownKey() && message.FromKey === ownKey()) {
        <button
          type="button"
          class="message own right"
          [tabIndex]="message.MessageKey === tabStop() ? 0 : -1"
          (focus)="tabStop.set(message.MessageKey)"
          (keydown.arrowup)="moveFocus($event, -1)"
          (keydown.arrowdown)="moveFocus($event, 1)"
          (click)="ownTapped.emit(message)"
        >
          <span [class.deleted]="message.IsActive === false">{{ messageText(message) }}</span>
          <small>
            {{ pending().includes(message.MessageKey) ? 'Sending…' : message.CreatedAt }}
          </small>
        </button>
      } @else {
        <div class="message">
          <b>{{ message.FromName }}</b>
          <span [class.deleted]="message.IsActive === false">{{ messageText(message) }}</span>
          <small>{{ message.CreatedAt }}</small>
        </div>
      }
    }
  `,
  styleUrl: './message-list.css',
})
export class MessageList {
  readonly of = input.required<readonly ShownMessage[]>();
  /** The key of the member's login, as in `FromKey`. */
  readonly ownKey = input<string>();
  /** Keys of messages that are still being sent. */
  readonly pending = input<readonly string[]>([]);
  /** The key of the message at which the Tab key stops. Lists of the same chat share it. */
  readonly tabStop = model<string>();
  readonly ownTapped = output<ShownMessage>();

  protected readonly messageText = messageText;

  protected moveFocus(event: Event, step: number): void {
    const focused = event.target as HTMLElement;
    const own = [...focused.closest('main')!.querySelectorAll<HTMLElement>('button.own')];
    const next = own[own.indexOf(focused) + step];
    if (!next) return; // the key scrolls
    event.preventDefault();
    next.focus();
  }
}
