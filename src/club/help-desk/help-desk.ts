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
 * The member's conversations with the club, and the phone's copy of them. What is added to one also
 * grows the record that a page was given, and shows there even when the list can't be read again.
 */
@Injectable({ providedIn: 'root' })
export class HelpDesk {
  private readonly service = inject(HelpDeskService);
  private readonly storage = inject(PhoneStorage);
  private readonly changed = signal(0);
  /** Grows with all that the member sends: the list is asked for again then. */
  readonly changes = this.changed.asReadonly();

  /** As the phone remembers them, then as the club has them. */
  conversations(member: () => ChatOtherInfo): Observable<ListedConversation[]> {
    const remembered = defer(() => this.remembered(member().Userkey)).pipe(
      filter((conversations) => conversations.length > 0),
    );
    const present = defer(() => this.service.conversations(member())).pipe(
      // Of those of the same moment, the one that the club lists last comes first.
      map((conversations) => newestFirst([...conversations].reverse())),
      tap((conversations) => conversations.length && void this.remember(conversations)),
    );
    return concat(remembered, present);
  }

  /** Begins a conversation, which is added to those that the member sees. */
  async begin(
    conversation: ChatOtherInfo,
    ReqMsg: string,
    others: readonly ListedConversation[],
  ): Promise<void> {
    const { CreatedAt, Username } = conversation;
    const request = { ReqMsg, IsActive: true, CreatedAt, Username };
    await this.service.begin(conversation, request);
    await this.remember(newestFirst([...others, { ...conversation, Request: [request] }]));
    this.tellChange();
  }

  /** Adds a request of the member who has begun the conversation. */
  async addRequest(
    conversation: ListedConversation,
    about: HelpDeskReplyInfo,
    request: HelpDeskRequest,
  ): Promise<void> {
    await this.service.addRequest(about, request);
    conversation.Request.push({ ...request, Response: [] });
    await this.forget();
  }

  /** Answers the last request of somebody else's conversation. */
  async answer(conversation: ListedConversation, reply: HelpDeskReplyInfo): Promise<void> {
    await this.service.answer(reply);
    conversation.Request.at(-1)?.Response.push(reply);
    await this.forget();
  }

  async close(conversation: HelpDeskReplyInfo): Promise<void> {
    await this.service.close(conversation);
    await this.forget();
  }

  private async remembered(userKey: string): Promise<ListedConversation[]> {
    const stored = await this.storage.get<readonly ListedConversation[]>('Posts');
    return (stored ?? []).filter(({ Userkey }) => Userkey === userKey);
  }

  /** What was sent stands also where the phone has no room for its copy. */
  private remember(conversations: readonly ListedConversation[]): Promise<void> {
    return this.storage
      .set('Posts', conversations)
      .catch((error: unknown) => console.info('The conversations were not kept', error));
  }

  private async forget(): Promise<void> {
    await this.storage.remove('Posts');
    this.tellChange();
  }

  private tellChange(): void {
    this.changed.update((count) => count + 1);
  }
}
