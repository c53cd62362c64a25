/*
 * Turns chat scripts into stored chats. Each line of a script starts with a sender, who is looked
 * up in a shared table, and gets a time counted back from the end of its day. A chat is then split
 * into records at several paths: the group with its members and messages, the session it belongs
 * to, and an unread count for each member. The chat's number ties these together, because their
 * keys are made from it.
 */
import {
  type GroupMember,
  type GroupMessage,
  groupPath,
  type MemberGroup,
  newMessage,
  unreadCountsPath,
} from '../../src/club/chat/chat-record.ts';
import { chatSessionPath } from '../services/chats/chats.ts';
import { badmintonChat, type ChatScript, squadChat } from './chat-scripts.ts';
import { coaches } from './coaches.ts';
import { daysFrom } from './days.ts';
import { families } from './families.ts';
import { loginKey, loginRecord } from './family-records.ts';
import { demoKeys } from './keys.ts';
import { combineRecords, type DemoRecords, listOf, numberedKey, type Stored } from './records.ts';
import type { DemoSession } from './sessions/demo-session.ts';
import { demoSessions } from './sessions/sessions.ts';

/** Members write under the key of their login, coaches under their own key. */
type Senders = Readonly<Record<string, { $key: string; Name: string; Title?: string }>>;

interface DemoChat {
  /** Makes the chat's keys unique. */
  readonly number: number;
  readonly session: DemoSession;
  /** The number of unread messages, by member key. */
  readonly unread: Readonly<Record<string, number>>;
  readonly messages: readonly Stored<GroupMessage>[];
}

const { ana } = coaches;
const { hartley, nair, marsh, fischer } = families;
/**
 * The names on the left are the ones that start the lines of a script. A line with a name that
 * isn't here makes messagesOf throw, because there is nothing to take the title from.
 */
const senders: Senders = {
  Ana: { $key: ana.key, Name: `${ana.firstName} ${ana.lastName}`, Title: 'Coach' },
  Sam: { $key: loginKey(hartley), Name: loginRecord(hartley).Name },
  Priya: { $key: loginKey(nair), Name: loginRecord(nair).Name },
  Helen: { $key: loginKey(marsh), Name: loginRecord(marsh).Name },
  Lena: { $key: loginKey(fischer), Name: loginRecord(fischer).Name },
  Office: {
    $key: demoKeys.parentClub,
    Name: 'The Office for Tournaments, Transport and Training Camps',
    Title: 'Admin',
  },
};

/** A long chat, and a short one with a deleted message. */
export function chats(today: Date): DemoRecords {
  const { badmintonClub, squad } = demoSessions(today);
  const { sam, priya, helen } = demoKeys;
  // The third message is the one that gets deleted. It stays in the list with IsActive set to
  // false, so the script needs at least three messages.
  const [first, second, deleted, ...others] = messagesOf(squadChat, today);
  return combineRecords([
    chat({
      number: 1,
      session: badmintonClub,
      unread: { [sam]: 2, [priya]: 0, [helen]: 14 },
      messages: messagesOf(badmintonChat, today),
    }),
    chat({
      number: 2,
      session: squad,
      unread: { [sam]: 0 },
      messages: [first!, second!, { ...deleted!, IsActive: false }, ...others],
    }),
  ]);
}

/**
 * The members are the keys of `unread`, so someone who has read everything must still be listed
 * with 0, as Priya is. There must be at least one message, and the newest must come last, because
 * the last one is also stored as LastMessage.
 */
export function chat({ number, session, unread, messages }: DemoChat): DemoRecords {
  const GroupKey = numberedKey('ChatGroup', number);
  const { SessionName } = session.record;
  const member = (MemberKey: string) => ({ MemberKey, IsActive: true }) satisfies GroupMember;
  return {
    [groupPath(GroupKey)]: {
      Members: listOf('GroupMember', Object.keys(unread).map(member)),
      Messages: listOf('Message', messages),
      LastMessage: messages.at(-1)!,
    },
    [chatSessionPath(GroupKey)]: { SessionKey: session.key, SessionName },
    ...Object.fromEntries(
      Object.entries(unread).map(([member, ReadCount]) => [
        `${unreadCountsPath(member)}/${numberedKey('MemberGroup', number)}`,
        { GroupKey, ReadCount } satisfies MemberGroup,
      ]),
    ),
  };
}

/** Repeats the same messages to make a long chat. */
export function longChat(messages: number, today: Date): Stored<GroupMessage>[] {
  const script = messagesOf(badmintonChat, today);
  // The remainder starts the script again after its last message: with 10 messages, index 10 gives
  // the first one. Repeated messages keep their original times.
  return Array.from({ length: messages }, (_, index) => script[index % script.length]!);
}

/** Each day's last message is from about 7 pm. Today's is from a few minutes ago. */
function messagesOf(script: ChatScript, today: Date): Stored<GroupMessage>[] {
  return script.flatMap(([daysAgo, ...lines]) => {
    // A day count of 0 means today, whose messages end at the current time and so are never in the
    // future.
    const end = daysAgo ? daysFrom(today, -daysAgo).getTime() + 7 * hour : today.getTime();
    return lines.map((line, index) => {
      // Only the first ': ' separates the sender from the text. Any others are put back, so a
      // message may contain a colon.
      const [name = '', ...text] = line.split(': ');
      // The title is kept apart from the sender's key and name, and is added to the message below
      // only if there is one.
      const { Title, ...sender } = senders[name]!;
      // Messages are six minutes apart, and the last is six minutes before the end. Three lines
      // are sent 18, 12 and 6 minutes before it.
      const time = new Date(end - (lines.length - index) * 6 * minute);
      return {
        ...newMessage(sender, text.join(': '), time),
        ...(Title && ({ Title } satisfies Partial<GroupMessage>)),
      };
    });
  });
}

const minute = 60_000;
const hour = 60 * minute;
