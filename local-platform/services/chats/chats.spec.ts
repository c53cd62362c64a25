/*
 * Runs the chat resolvers directly on a demo club's records, without a server. copyLatestMessages
 * has to come before the first message is pushed, because the copy is made by a listener that
 * reacts to later writes. The test then adds and deletes a message and reads LastMessage after
 * each step.
 */
import { expect, it } from 'vitest';
import { newMessage } from '../../../src/club/chat/chat-record.ts';
import { RecordTree } from '../../database/record-tree.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { Mailbox } from '../../mailbox/mailbox.ts';
import { chatFields, copyLatestMessages } from './chats.ts';

it("lists a member's chats and keeps the copy of the latest message up to date", async () => {
  const database = new RecordTree(demoClub(new Date()));
  copyLatestMessages(database);
  const context = { database, mailbox: new Mailbox(database) };
  const chatsOf = (MemberKey: string) =>
    chatFields['getAllMemberChats']!({ fetchAllMemberChats: { MemberKey } }, context) as object[];
  expect(chatsOf(demoKeys.noor)).toEqual([]);
  expect(chatsOf(demoKeys.sam)).toMatchObject([
    { SessionName: 'Badminton Club' },
    { SessionName: expect.stringContaining('Performance Squad') },
  ]);

  const { GroupKey } = chatsOf(demoKeys.priya)[0] as { GroupKey: string };
  const message = newMessage({ $key: 'login', Name: 'Priya' }, 'Hello', new Date());
  const MessageKey = database.push(`Group/${GroupKey}/Messages`, message);
  expect(database.read(`Group/${GroupKey}/LastMessage`)).toEqual(message);
  await chatFields['deleteChat']!({ deleteChat: { GroupId: GroupKey, MessageKey } }, context);
  // Deleting keeps the message's record, so it remains the latest one and the copy shows its
  // changed flag.
  expect(database.read(`Group/${GroupKey}/LastMessage`)).toEqual({ ...message, IsActive: false });
  // The resolver throws before it returns anything, so the call is wrapped in a function for
  // toThrow to catch.
  const unknown = { deleteChat: { GroupId: GroupKey, MessageKey: 'unknown' } };
  expect(() => chatFields['deleteChat']!(unknown, context)).toThrow("can't find this message");
});
