import { inject, Injectable } from '@angular/core';
import { GraphQLClient } from './graphql-client.ts';

/** Whose chats are wanted. */
interface MemberSessionChatInput {
  readonly ParentClub: string;
  readonly ClubKey: string;
  readonly MemberKey: string;
}

/** A session's group, as the server names it for one of its members. */
export interface SessionChat {
  readonly SessionKey: string;
  readonly SessionName: string;
  /** Of the member's own entry for this group, which counts the unread messages. */
  readonly MemberGroupKey: string;
  readonly GroupKey: string;
}

const ALL_MEMBER_CHATS = `
  query getAllMemberChats($ChatInput: MemberSessionChatInput!) {
    getAllMemberChats(fetchAllMemberChats: $ChatInput) {
      SessionKey
      SessionName
      MemberGroupKey
      GroupKey
    }
  }
`;

const DELETE_CHAT = `
  mutation ($deleteChat: ChatData!) {
    deleteChat(deleteChat: $deleteChat) {
      Id
    }
  }
`;

/** What the GraphQL server does for the chats. Their messages lie in the database. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly graphQL = inject(GraphQLClient);

  async chatsOf(member: MemberSessionChatInput): Promise<readonly SessionChat[]> {
    const { getAllMemberChats: chats } = await this.graphQL.query<{
      readonly getAllMemberChats?: readonly SessionChat[] | null;
    }>(ALL_MEMBER_CHATS, { ChatInput: member });
    return chats ?? [];
  }

  /** The message stays in its group and is marked as deleted. */
  async deleteMessage(groupKey: string, messageKey: string): Promise<void> {
    const deleteChat = { GroupId: groupKey, MessageKey: messageKey };
    await this.graphQL.mutate(DELETE_CHAT, { deleteChat });
  }
}
