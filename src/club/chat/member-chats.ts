/*
 * Combines one request for the list of chats with live database reads for each of them. Every
 * change to a count or a latest message emits the whole list again, in the order that the service
 * returned. A chat that appears later shows up only after a new subscription.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, defer, filter, map, type Observable, of, startWith, switchMap } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import { ChatService, type SessionChat } from '../../services/web/chat-service.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type GroupMessage, groupPath, type MemberChat } from './chat-record.ts';
import { formatForChatList } from './shown-message.ts';
import { UnreadCounts } from './unread-counts.ts';

/** The group chats of a member's sessions. */
@Injectable({ providedIn: 'root' })
export class MemberChats {
  private readonly service = inject(ChatService);
  private readonly firebase = inject(FirebaseService);
  private readonly counts = inject(UnreadCounts);

  /** Fetches the list once. Each chat's latest message and unread count stay live. */
  live({ parentClubKey, clubKey, memberKey }: PersonKeys): Observable<readonly MemberChat[]> {
    const member = { ParentClub: parentClubKey, ClubKey: clubKey, MemberKey: memberKey };
    // `combineLatest` of an empty array completes without a value, so a member without chats needs
    // `of([])` to get an empty list.
    return defer(() => this.service.chatsOf(member)).pipe(
      switchMap((chats) =>
        chats.length ? combineLatest(chats.map((chat) => this.liveChat(chat, memberKey))) : of([]),
      ),
    );
  }

  private liveChat(chat: SessionChat, memberKey: string): Observable<MemberChat> {
    // A chat without a `MemberGroupKey` has no count to read. Starting with null keeps a slow
    // count from holding back the whole list.
    const count = chat.MemberGroupKey
      ? this.counts.live(memberKey, chat.MemberGroupKey).pipe(retryOnRevisit(), startWith(null))
      : of(null);
    // Null means there's no latest message. It's dropped before formatting, so the chat keeps the
    // initial undefined or the last message it showed.
    const latest = this.firebase.live<GroupMessage>(`${groupPath(chat.GroupKey)}/LastMessage`).pipe(
      filter((message) => message !== null),
      map((message) => formatForChatList(message)),
      retryOnRevisit(),
      startWith(undefined),
    );
    return combineLatest([count, latest]).pipe(
      map(([ReadCount, LatestMessage]): MemberChat => ({
        ...chat,
        ReadCount: ReadCount ?? undefined,
        LatestMessage,
      })),
    );
  }
}
