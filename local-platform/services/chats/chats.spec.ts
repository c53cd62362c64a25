import { expect, it } from 'vitest';
import { newMessage } from '../../../src/club/chat/chat-record.ts';
import { RecordTree } from '../../database/record-tree.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { Mailbox } from '../../mailbox/mailbox.ts';
import { chatFields, copyLatestMessages } from './chats.ts';

it('names the chats of a member, copies their latest message, and marks it once it is deleted', async () => {
  const database = new RecordTree(demoClub(new Date()));
  copyLatestMessages(database);
  const platform = { database, mailbox: new Mailbox(database) };
  const named = (MemberKey: string) =>
    chatFields['getAllMemberChats']!({ fetchAllMemberChats: { MemberKey } }, platform) as object[];
  expect(named(demoKeys.noor)).toEqual([]);
  expect(named(demoKeys.sam)).toMatchObject([
    { SessionName: 'Badminton Club' },
    { SessionName: expect.stringContaining('Performance Squad') },
  ]);

  const { GroupKey } = named(demoKeys.priya)[0] as { GroupKey: string };
  const message = newMessage({ $key: 'login', Name: 'Priya' }, 'Hello', new Date());
  const MessageKey = database.push(`Group/${GroupKey}/Messages`, message);
  expect(database.read(`Group/${GroupKey}/LastMessage`)).toEqual(message);
  await chatFields['deleteChat']!({ deleteChat: { GroupId: GroupKey, MessageKey } }, platform);
  expect(database.read(`Group/${GroupKey}/LastMessage`)).toEqual({ ...message, IsActive: false });
  const unknown = { deleteChat: { GroupId: GroupKey, MessageKey: 'unknown' } };
  expect(() => chatFields['deleteChat']!(unknown, platform)).toThrow("can't find this message");
});
