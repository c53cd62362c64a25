/*
 * Lists the member's conversations, opens the one that is tapped, and holds the draft for the
 * panel that starts a new one. The list is read again when the user or the help desk's data
 * changes. The draft's signals come from the shared drafts, not from the panel, so unsent text
 * outlasts it.
 */
import { Component, inject, signal } from '@angular/core';
import { type ListedConversation, newConversation } from '../../../club/help-desk/conversation.ts';
import { HelpDesk } from '../../../club/help-desk/help-desk.ts';
import { Drafts } from '../../../club/member/drafts.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { shortDateTime } from '../../../services/calendar/local-date-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { type Draft, NewMessage } from './new-message.ts';

/** The member's conversations with the club, each with its last message. */
@Component({
  selector: 'club-inbox',
  imports: [Icon, ListStatus, NewMessage, PageHeader],
  templateUrl: './inbox.html',
  styleUrl: './inbox.css',
})
export class InboxPage {
  private readonly drafts = inject(Drafts);
  private readonly helpDesk = inject(HelpDesk);
  private readonly navigation = inject(Navigation);
  private readonly user = inject(SignedInMember).user;

  protected readonly isComposing = signal(false);
  protected readonly shortDateTime = shortDateTime;
  /**
   * These names keep the two texts apart from each other and from unsent messages in existing
   * conversations, which use the conversation's key.
   */
  protected readonly draft: Draft = {
    Subject: this.drafts.of('help desk: subject'),
    ReqMsg: this.drafts.of('help desk: message'),
  };

  protected readonly conversations = liveRead(() => {
    // Called only to depend on it, so that the list is read again after a message is sent.
    this.helpDesk.changes();
    const user = this.user();
    // Nothing is read while there is no user, or if the user has no UserInfo entries.
    if (!user?.UserInfo.length) return undefined;
    return this.helpDesk.conversations(() => newConversation(user, this.draft.Subject()));
  });

  protected open(conversation: ListedConversation): void {
    void this.navigation.push('ComposePage', { chatObj: conversation });
  }
}
