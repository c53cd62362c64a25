/*
 * Shows the signed-in member's chats from a live read and opens the conversation that is tapped.
 * Once navigation reports that the conversation is open, `left` ends the live updates, and the
 * rows keep their last values. The read also depends on the current day, so it runs again when the
 * day changes.
 */
import { Component, inject } from '@angular/core';
import { concatWith, NEVER, Subject, takeUntil, tap } from 'rxjs';
import type { MemberChat } from '../../../club/chat/chat-record.ts';
import { MemberChats } from '../../../club/chat/member-chats.ts';
import { messageText } from '../../../club/chat/shown-message.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The chats of the member's sessions, each with its latest message and unread count. */
@Component({
  selector: 'club-membergroupchat',
  imports: [Icon, ListStatus, PageHeader],
  templateUrl: './membergroupchat.html',
  styleUrl: './membergroupchat.css',
})
export class MembergroupchatPage {
  private readonly memberChats = inject(MemberChats);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly member = inject(SignedInMember).person();
  private readonly today = injectToday();
  /**
   * A plain `Subject` doesn't replay, so a read that starts after an emission is live again.
   */
  private readonly left = new Subject<void>();

  protected readonly messageText = messageText;
  /**
   * Without a signed-in person nothing is read. `takeUntil` drops the source's subscription, and
   * `NEVER` then keeps the stream from completing. Errors still pass through `tap`, which only
   * adds the toast.
   */
  protected readonly chats = liveRead(
    () =>
      this.member &&
      this.today() && // today's messages show their time, older ones their day
      this.memberChats.live(this.member).pipe(
        tap({
          error: () => this.overlays.toast('Chat fetch failed', { kind: 'error', duration: 2500 }),
        }),
        // The list stays as it was while the member reads a conversation.
        takeUntil(this.left),
        concatWith(NEVER),
      ),
  );

  protected async gotomembergroupchat(chat: MemberChat): Promise<void> {
    const isOpen = await this.navigation.push('MembergroupchatconversationPage', {
      selectedGroup: chat,
      selectedParentClub: this.member?.parentClubKey,
    });
    // If the navigation didn't succeed, the member is still on this page and its list has to stay
    // live.
    if (isOpen) this.left.next();
  }
}
