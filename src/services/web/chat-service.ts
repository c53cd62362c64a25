import { inject, Injectable } from '@angular/core';
import { GraphQLClient } from './graphql-client.ts';

interface MemberSessionChatInput {
  readonly ParentClub: string;
  readonly ClubKey: string;
  readonly MemberKey: string;
}

/** The group chat of a session, for one of its members. */
export interface SessionChat {
  readonly SessionKey: string;
  readonly SessionName: string;
  /** Key of the member's own record of this group, which counts the unread messages. */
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

/** Lists chats and deletes their messages. The messages themselves are in the database. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly graphQL = inject(GraphQLClient);

  async chatsOf(member: MemberSessionChatInput): Promise<readonly SessionChat[]> {
    const { getAllMemberChats: chats } = await this.graphQL.query<{
      readonly getAllMemberChats?: readonly SessionChat[] | null;
    }>(ALL_MEMBER_CHATS, { ChatInput: member });
    return chats ?? [];
  }

  /** The server only marks the message as deleted. It stays in the database. */
  async deleteMessage(groupKey: string, messageKey: string): Promise<void> {
    const deleteChat = { GroupId: groupKey, MessageKey: messageKey };
    await this.graphQL.mutate(DELETE_CHAT, { deleteChat });
  }
}
