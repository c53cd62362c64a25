import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { CommonService } from '../../services/common-service.ts';
import type { SessionChat } from '../../services/web/chat-service.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type GroupMember, groupPath, messagesPath, newMessage } from './chat-record.ts';
import { UnreadCounts } from './unread-counts.ts';

/** Sends the signed-in member's messages, and has the others of the group hear of them. */
@Injectable({ providedIn: 'root' })
export class MessageSender {
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly common = inject(CommonService);
  private readonly counts = inject(UnreadCounts);
  private readonly member = inject(SignedInMember);

  private readonly underWay = signal<readonly string[]>([]);
  /** The keys of messages that show already, and that the database has not yet accepted. */
  readonly pending = this.underWay.asReadonly();
  private readonly offline = signal(false);
  /** Whether they wait until the phone is online again. */
  readonly waits = this.offline.asReadonly();

  /** Gives false when the database refuses the message, which the member has been told. */
  async send(message: string, chat: SessionChat, parentClubKey: string): Promise<boolean> {
    const sender = this.member.user();
    if (!sender) return false;
    const key = this.firebase.newKey();
    this.underWay.update((keys) => [...keys, key]);
    const fields = { [key]: newMessage(sender, message, new Date()) };
    const isAccepted = await this.writer.save(
      [{ path: messagesPath(chat.GroupKey), fields }],
      "We couldn't send your message. Please try again.",
      { duration: 4_000 },
      () => {
        this.offline.set(true);
        return () => this.offline.set(false);
      },
    );
    this.underWay.update((keys) => keys.filter((other) => other !== key));
    if (isAccepted) void this.tellOthers(message, chat, parentClubKey);
    return isAccepted;
  }

  /** The member waits for none of it. */
  private async tellOthers(
    message: string,
    { GroupKey, SessionName }: SessionChat,
    parentClubKey: string,
  ): Promise<void> {
    try {
      const others = await this.others(GroupKey);
      this.common.publishPushMessage(others, message, SessionName, parentClubKey);
      await Promise.all(others.map((memberKey) => this.counts.increment(memberKey, GroupKey)));
    } catch (error) {
      console.error('Some members were not notified of the message', error);
    }
  }

  /** The keys of the group's other members at this moment. */
  private async others(groupKey: string): Promise<string[]> {
    const active = { orderByChild: 'IsActive', equalTo: true };
    const members = await firstValueFrom(
      this.firebase.getAllWithQuery<GroupMember>(`${groupPath(groupKey)}/Members`, active),
    );
    const ownKey = this.member.person()?.memberKey;
    return members.map(({ MemberKey }) => MemberKey).filter((key) => key && key !== ownKey);
  }
}
