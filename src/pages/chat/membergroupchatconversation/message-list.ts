import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { ShownMessage } from '../../../club/chat/conversations.ts';
import { messageText } from '../../../club/chat/shown-message.ts';

/** Messages below each other: those of others at the left, the member's own ones at the right. */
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
  /** The key under which the member sends. */
  readonly ownKey = input<string>();
  /** The keys of messages that are on their way. */
  readonly pending = input<readonly string[]>([]);
  readonly ownTapped = output<ShownMessage>();

  protected readonly messageText = messageText;
}
