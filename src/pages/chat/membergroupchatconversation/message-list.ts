import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { ShownMessage } from '../../../club/chat/conversations.ts';
import { messageText } from '../../../club/chat/shown-message.ts';

/** A list of messages. The member's own are on the right, all others on the left. */
@Component({
  selector: 'club-message-list',
  template: `
    @for (message of of(); track message.MessageKey) {
      @if (ownKey() && message.FromKey === ownKey()) {
        <button type="button" class="message own right" (click)="ownTapped.emit(message)">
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageList {
  readonly of = input.required<readonly ShownMessage[]>();
  /** The key of the member's login, as in `FromKey`. */
  readonly ownKey = input<string>();
  /** Keys of messages that are still being sent. */
  readonly pending = input<readonly string[]>([]);
  readonly ownTapped = output<ShownMessage>();

  protected readonly messageText = messageText;
}
