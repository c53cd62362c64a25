/*
 * Shows a conversation and sends what the member writes, as a request if the member started it and
 * as a reply otherwise. The input says which conversation was opened, but the page works on the
 * latest version from the help desk, so a newer list changes the page while it is open. Sending
 * and closing each run one at a time, and on success both end in finish(). Their failures differ:
 * an unsent message goes back to its draft with a toast, while a failed close is only logged.
 */
import { Component, computed, DestroyRef, inject, input } from '@angular/core';
import { type ListedConversation, replyInfo } from '../../../club/help-desk/conversation.ts';
import { HelpDesk } from '../../../club/help-desk/help-desk.ts';
import { Drafts, returnToDraft } from '../../../club/member/drafts.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { shortDateTime } from '../../../services/calendar/local-date-time.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MessageField } from '../../../widgets/message-field/message-field.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/**
 * One conversation with the club. The member who started it adds requests and can close it. Others
 * reply.
 */
@Component({
  selector: 'club-compose',
  imports: [Icon, ListStatus, MessageField, PageHeader],
  templateUrl: './compose.html',
})
export class ComposePage {
  readonly chatObj = input<ListedConversation>();

  private readonly drafts = inject(Drafts);
  private readonly helpDesk = inject(HelpDesk);
  private readonly overlays = inject(Overlays);
  /**
   * The user's value at construction, not the signal, so a later change of user doesn't reach this
   * page.
   */
  private readonly user = inject(SignedInMember).user();
  private readonly goBack = injectGoBack();
  /**
   * Stays the same for everything sent from this page, unlike the time of a message, which write()
   * takes anew each time.
   */
  private readonly openedAt = Date.now();
  private readonly destroyRef = inject(DestroyRef);

  protected readonly conversation = computed(() => {
    const opened = this.chatObj();
    return opened && this.helpDesk.latest(opened);
  });
  /**
   * The first check matters if both keys are missing: undefined equals undefined, which would make
   * the member the owner.
   */
  protected readonly isOwner = computed(
    () => !!this.user?.$key && this.user.$key === this.conversation()?.Userkey,
  );
  protected readonly isClosed = computed(() => this.conversation()?.Chat_Status === 'closed');
  /**
   * Drafts are kept by conversation key, so each conversation has its own unsent text.
   */
  protected readonly draft = computed(() => this.drafts.of(this.chatObj()?.Key ?? ''));
  protected readonly shortDateTime = shortDateTime;

  protected readonly send = oneAtATime(async () => {
    // Taken before the first await, so that a failure returns the text to the draft that it came
    // from, even if the input has changed by then.
    const [conversation, draft] = [this.conversation(), this.draft()];
    const text = draft();
    if (!conversation || !text) return;
    // Emptied before the request, not after it, so that success can't wipe what the member types
    // in the meantime.
    draft.set('');
    this.overlays.hideErrors();
    try {
      await this.overlays.withLoader('Please wait...', () => this.write(conversation, text));
    } catch (failure) {
      console.error("Couldn't send the message", failure);
      returnToDraft(draft, text);
      return this.showNotSent(conversation);
    }
    await this.finish(this.isOwner() ? 'Message sent' : 'Replied successfully');
  });

  /** If this fails, the member only sees that the lock stays open. */
  protected readonly close = oneAtATime(async () => {
    const conversation = this.conversation();
    const question = 'Do you want to close the conversation?';
    if (!conversation || !(await this.overlays.confirm('Close Conversation', question))) return;
    try {
      await this.helpDesk.close(replyInfo(conversation, this.openedAt));
    } catch (failure) {
      return console.error("Couldn't close the conversation", failure);
    }
    await this.finish('Your conversation has been closed');
  });

  /** If the member has already left, the toast says which conversation it's about. */
  private showNotSent({ Subject }: ListedConversation): void {
    // After leaving, the toast lasts 4000 ms instead of 1700, as it has more to say. An empty
    // subject is replaced by the word 'Conversation'.
    const [error, duration] = this.destroyRef.destroyed
      ? [`We couldn't send your message to ${Subject || 'Conversation'}. Please try again.`, 4000]
      : ['There was a problem. Please try again.', 1700];
    this.overlays.toast(error, { kind: 'error', duration });
  }

  /** If the member has already left, a toast would seem to be about the page that they see now. */
  private async finish(success: string): Promise<void> {
    if (this.destroyRef.destroyed) return;
    this.overlays.toast(success, { duration: 1700 });
    await this.goBack();
  }

  private write(conversation: ListedConversation, text: string): Promise<void> {
    const { $key: Userkey = '', Name: Username = '' } = this.user ?? {};
    const about = replyInfo(conversation, this.openedAt);
    const now = Date.now();
    // A request carries the text as ReqMsg, a reply as ansmsg. In the reply, the member's own
    // fields follow the spread, so they win over fields of the same name in about. The other way
    // round, a reply could go out with someone else's key.
    return this.isOwner()
      ? this.helpDesk.addRequest(conversation, about, { ReqMsg: text, CreatedAt: now, Username })
      : this.helpDesk.reply(conversation, {
          ...about,
          ansmsg: text,
          repliedAt: now,
          Userkey,
          Username,
        });
  }
}
