import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { type ListedConversation, replyInfo } from '../../../club/help-desk/conversation.ts';
import { HelpDesk } from '../../../club/help-desk/help-desk.ts';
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ComposePage {
  readonly chatObj = input<ListedConversation>();

  private readonly helpDesk = inject(HelpDesk);
  private readonly overlays = inject(Overlays);
  private readonly user = inject(SignedInMember).user();
  private readonly goBack = injectGoBack();
  private readonly openedAt = Date.now();

  protected readonly isOwner = computed(
    () => !!this.user?.$key && this.user.$key === this.chatObj()?.Userkey,
  );
  protected readonly isClosed = computed(() => this.chatObj()?.Chat_Status === 'closed');
  protected readonly text = signal('');
  protected readonly shortDateTime = shortDateTime;

  protected readonly send = oneAtATime(async () => {
    const [conversation, text] = [this.chatObj(), this.text()];
    if (!conversation || !text) return;
    this.overlays.hideErrors();
    try {
      await this.overlays.withLoader('Please wait...', () => this.write(conversation, text));
    } catch (failure) {
      console.error("Couldn't send the message", failure);
      const error = 'There is some problem,Please try again';
      return this.overlays.toast(error, { kind: 'error', duration: 1700 });
    }
    this.text.set('');
    const success = this.isOwner() ? 'Message sent' : 'Replied successfully';
    this.overlays.toast(success, { duration: 1700 });
    await this.goBack();
  });

  /** If this fails, the member only sees that the lock stays open. */
  protected readonly close = oneAtATime(async () => {
    const conversation = this.chatObj();
    const question = 'You want to close the conversation ?';
    if (!conversation || !(await this.overlays.confirm('Close Conversation', question))) return;
    try {
      await this.helpDesk.close(replyInfo(conversation, this.openedAt));
    } catch (failure) {
      return console.error("Couldn't close the conversation", failure);
    }
    this.overlays.toast('Your conversation has been closed', { duration: 1700 });
    await this.goBack();
  });

  private write(conversation: ListedConversation, text: string): Promise<void> {
    const { $key: Userkey = '', Name: Username = '' } = this.user ?? {};
    const about = replyInfo(conversation, this.openedAt);
    const now = Date.now();
    return this.isOwner()
      ? this.helpDesk.addRequest(conversation, about, { ReqMsg: text, CreatedAt: now, Username })
      : this.helpDesk.reply(conversation, {
          ...about,
          ...{ ansmsg: text, repliedAt: now, Userkey, Username },
        });
  }
}
