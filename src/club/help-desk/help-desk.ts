import { inject, Injectable, signal } from '@angular/core';
import { concat, defer, filter, map, type Observable, tap } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import {
  type ChatOtherInfo,
  type HelpDeskReplyInfo,
  type HelpDeskRequest,
  HelpDeskService,
} from '../../services/web/help-desk-service.ts';
import { type ListedConversation, newestFirst } from './conversation.ts';

/**
 * The member's conversations with the club, with a copy on the phone. `addRequest` and `reply`
 * also change the conversation that they get. An open page then shows the new message, even if the
 * list can't be read again.
 */
@Injectable({ providedIn: 'root' })
export class HelpDesk {
  private readonly service = inject(HelpDeskService);
  private readonly storage = inject(PhoneStorage);
  private readonly changed = signal(0);
  /** Counts the member's changes. Pages read the list again after each one. */
  readonly changes = this.changed.asReadonly();
  private readonly fromClub = signal<readonly ListedConversation[]>([]);

  /** Emits the phone's copy first, then the club's list. */
  conversations(member: () => ChatOtherInfo): Observable<ListedConversation[]> {
    const stored = defer(() => this.storedCopy(member().Userkey)).pipe(
      filter((conversations) => conversations.length > 0),
    );
    const fresh = defer(() => this.service.conversations(member())).pipe(
      // For equal times, the one that the club lists last comes first.
      map((conversations) => newestFirst([...conversations].reverse())),
      tap((conversations) => {
        this.fromClub.set(conversations);
        if (conversations.length) void this.saveCopy(conversations);
      }),
    );
    return concat(stored, fresh);
  }

  /** How the club last listed this conversation. It may have changed since a page opened it. */
  latest(conversation: ListedConversation): ListedConversation {
    const isSame = ({ Key }: ListedConversation) => Key === conversation.Key;
    return this.fromClub().find(isSame) ?? conversation;
  }

  /**
   * Starts a conversation. Saves it on the phone together with `others`, which the member already
   * sees, so that it shows at once.
   */
  async begin(
    conversation: ChatOtherInfo,
    ReqMsg: string,
    others: readonly ListedConversation[],
  ): Promise<void> {
    const { CreatedAt, Username } = conversation;
    const request = { ReqMsg, IsActive: true, CreatedAt, Username };
    await this.service.startConversation(conversation, request);
    await this.saveCopy(newestFirst([...others, { ...conversation, Request: [request] }]));
    this.reportChange();
  }

  /** For the member who started the conversation. */
  async addRequest(
    conversation: ListedConversation,
    about: HelpDeskReplyInfo,
    request: HelpDeskRequest,
  ): Promise<void> {
    await this.service.addRequest(about, request);
    conversation.Request.push({ ...request, Response: [] });
    await this.removeCopy();
  }

  /** Replies to the last request of another member's conversation. */
  async reply(conversation: ListedConversation, reply: HelpDeskReplyInfo): Promise<void> {
    await this.service.reply(reply);
    conversation.Request.at(-1)?.Response.push(reply);
    await this.removeCopy();
  }

  async close(conversation: HelpDeskReplyInfo): Promise<void> {
    await this.service.close(conversation);
    await this.removeCopy();
  }

  private async storedCopy(userKey: string): Promise<ListedConversation[]> {
    const stored = await this.storage.get<readonly ListedConversation[]>('Posts');
    return (stored ?? []).filter(({ Userkey }) => Userkey === userKey);
  }

  /** Only logs an error: the message has been sent, even if the phone has no room for a copy. */
  private saveCopy(conversations: readonly ListedConversation[]): Promise<void> {
    return this.storage
      .set('Posts', conversations)
      .catch((error: unknown) =>
        console.info("Couldn't save the conversations on the phone", error),
      );
  }

  private async removeCopy(): Promise<void> {
    await this.storage.remove('Posts');
    this.reportChange();
  }

  private reportChange(): void {
    this.changed.update((count) => count + 1);
  }
}
