/*
 * Stores a chat message under a new key and, once the database accepts it, sends a push message to
 * the group's other members and raises their unread counts. A message's key is in `pending` from
 * before the write until `save` returns, so pages can mark it as not yet accepted. The caller gets
 * its answer without waiting for the notifications, and their failure is only logged.
 */
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { CommonService } from '../../services/common-service.ts';
import type { SessionChat } from '../../services/web/chat-service.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type GroupMember, groupPath, messagesPath, newMessage } from './chat-record.ts';
import { UnreadCounts } from './unread-counts.ts';

/** Sends the signed-in member's messages and notifies the rest of the group. */
@Injectable({ providedIn: 'root' })
export class MessageSender {
  private readonly firebase = inject(FirebaseService);
  private readonly writer = inject(RecordWriter);
  private readonly common = inject(CommonService);
  private readonly counts = inject(UnreadCounts);
  private readonly member = inject(SignedInMember);

  private readonly pending = signal<readonly { key: string; groupKey: string }[]>([]);
  private readonly offline = signal(false);
  /** Whether messages are waiting until the phone is online again. */
  readonly isOffline = this.offline.asReadonly();

  /** Keys of the group's messages that are on the screen, but not yet accepted by the database. */
  pendingIn(groupKey: string): readonly string[] {
    const inGroup = this.pending().filter((message) => message.groupKey === groupKey);
    return inGroup.map(({ key }) => key);
  }

  /** Returns false if the database refuses the message. The member has then seen an error. */
  async send(message: string, group: SessionChat, parentClubKey: string): Promise<boolean> {
    const sender = this.member.user();
    // Without a signed-in user there is no sender to record, so nothing is written or added to
    // `pending`.
    if (!sender) return false;
    // The fallback also replaces an empty name. It is used both in the error text and in the push
    // message.
    const chat = { ...group, SessionName: group.SessionName || 'Chat' };
    const key = this.firebase.newKey();
    // The key is added before the write starts, together with its group, because this one list
    // serves all groups and `pendingIn` filters it.
    this.pending.update((messages) => [...messages, { key, groupKey: chat.GroupKey }]);
    const fields = { [key]: newMessage(sender, message, new Date()) };
    const isAccepted = await this.writer.save(
      [{ path: messagesPath(chat.GroupKey), fields }],
      `We couldn't send your message to ${chat.SessionName}. Please try again.`,
      { duration: 4_000 },
      () => {
        // `save` gets a callback that sets the flag and returns the function that clears it.
        this.offline.set(true);
        return () => this.offline.set(false);
      },
    );
    // The key goes whether or not the message was accepted, so a refused message doesn't stay
    // pending.
    this.pending.update((messages) => messages.filter((message) => message.key !== key));
    // Not awaited, so a slow notification can't delay the result. `notifyOthers` catches its own
    // errors, which keeps this promise from rejecting unhandled.
    if (isAccepted) void this.notifyOthers(message, chat, parentClubKey);
    return isAccepted;
  }

  private async notifyOthers(
    message: string,
    { GroupKey, SessionName }: SessionChat,
    parentClubKey: string,
  ): Promise<void> {
    try {
      const others = await this.otherMemberKeys(GroupKey);
      this.common.publishPushMessage(others, message, SessionName, parentClubKey);
      // The increments start together, and one that fails doesn't stop the others that have
      // already started. The push message comes first, so it doesn't depend on them.
      await Promise.all(others.map((memberKey) => this.counts.increment(memberKey, GroupKey)));
    } catch (error) {
      console.error("Couldn't notify everyone in the group", error);
    }
  }

  private async otherMemberKeys(groupKey: string): Promise<string[]> {
    const active = { orderByChild: 'IsActive', equalTo: true };
    // Takes the first list and then stops listening. An error here ends up in the `catch` of
    // `notifyOthers`, before anyone has been notified.
    const members = await firstValueFrom(
      this.firebase.getAllWithQuery<GroupMember>(`${groupPath(groupKey)}/Members`, active),
    );
    const ownKey = this.member.person()?.memberKey;
    return members.map(({ MemberKey }) => MemberKey).filter((key) => key && key !== ownKey);
  }
}
