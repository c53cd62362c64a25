/*
 * Answers the app's requests to list a member's chats and to delete a message, and keeps a
 * LastMessage copy in each group whose messages change. The resolvers share the record tree with
 * the listener, so the merge in deleteChat also refreshes the copy without calling it.
 */
import {
  type GroupMessage,
  groupPath,
  type MemberGroup,
  messagesPath,
  unreadCountsPath,
} from '../../../src/club/chat/chat-record.ts';
import type { SessionChat } from '../../../src/services/web/chat-service.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { GraphQLError, type Resolvers } from '../graphql-operation.ts';

/** Stores which session a group belongs to. */
export function chatSessionPath(groupKey: string): string {
  return `LocalPlatform/ChatSession/${groupKey}`;
}

export const chatFields: Resolvers = {
  getAllMemberChats({ fetchAllMemberChats }, { database }) {
    const member = textOf(fieldsOf(fetchAllMemberChats)['MemberKey']);
    // Without a member there is no path to read, so the list is empty.
    if (!member) return [];
    const groups = database.read<Record<string, MemberGroup>>(unreadCountsPath(member)) ?? {};
    return Object.entries(groups).map(([MemberGroupKey, { GroupKey }]) => {
      const session = fieldsOf(database.read(chatSessionPath(GroupKey)));
      return {
        SessionKey: textOf(session['SessionKey']),
        SessionName: textOf(session['SessionName']),
        MemberGroupKey,
        GroupKey,
      } satisfies SessionChat;
    });
  },

  deleteChat({ deleteChat }, { database }) {
    const { GroupId, MessageKey } = fieldsOf(deleteChat);
    const path = `${messagesPath(textOf(GroupId))}/${textOf(MessageKey)}`;
    // A stored message is recognised by its CreatedAt. The check comes before the merge, so an
    // unknown key ends in an error and nothing is written for it.
    if (!fieldsOf(database.read(path))['CreatedAt']) {
      throw new GraphQLError("We can't find this message.");
    }
    const deleted: Partial<GroupMessage> = { IsActive: false };
    database.merge(path, deleted);
    return { Id: textOf(MessageKey) };
  },
};

/** Copies each group's latest message for the lists of chats, as the real platform does. */
export function copyLatestMessages(database: RecordTree): void {
  database.onWrite((changed) => {
    // A change at Group/g1/Messages/m1 selects g1. The listener's own write to
    // Group/g1/LastMessage selects nothing, which keeps it from triggering itself endlessly.
    const groups = changed.flatMap(([root, group, node]) =>
      root === 'Group' && group && node === 'Messages' ? [group] : [],
    );
    for (const group of new Set(groups)) {
      const messages = database.read<Record<string, GroupMessage>>(messagesPath(group)) ?? {};
      // The last entry counts as the latest, which relies on message keys being in order of time.
      // A group left without messages gets null.
      database.write(`${groupPath(group)}/LastMessage`, Object.values(messages).at(-1) ?? null);
    }
  });
}
