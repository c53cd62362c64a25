import type { SessionChat } from '../../services/web/chat-service.ts';

/** A message in a session's group. All of it is written when it is sent. */
export interface GroupMessage {
  /** The moment of sending in UTC: "2027-03-05T18:05:09Z". */
  readonly CreatedAt: string;
  /** The key of the sender's login. */
  readonly FromKey: string;
  readonly FromName: string;
  /** False once it was deleted, which the platform does. */
  readonly IsActive: boolean;
  readonly Message: string;
  /** What kind of person has sent it. */
  readonly Title: string;
}

export interface GroupMember {
  readonly MemberKey: string;
  readonly IsActive: boolean;
}

/** How many messages of a group a member hasn't read. */
export interface MemberGroup {
  readonly GroupKey: string;
  readonly ReadCount: number;
}

/** A chat as the list shows it, and as the conversation gets it. */
export interface MemberChat extends SessionChat {
  readonly ReadCount?: number;
  /** Its `CreatedAt` is the text that shows. */
  readonly LatestMessage?: GroupMessage;
}

export function groupPath(groupKey: string): string {
  return `Group/${groupKey}`;
}

/** Its messages by their keys, whose order is that of sending. */
export function messagesPath(groupKey: string): string {
  return `${groupPath(groupKey)}/Messages`;
}

/** Senders find the counts of the others here, by the group's key. */
export function countsPath(memberKey: string): string {
  return `MemberGroup/${memberKey}`;
}

export function newMessage(
  sender: { readonly $key: string; readonly Name: string },
  message: string,
  moment: Date,
) {
  return {
    CreatedAt: `${moment.toISOString().slice(0, 19)}Z`,
    FromKey: sender.$key,
    FromName: sender.Name,
    IsActive: true,
    Message: message,
    Title: 'Member',
  } satisfies GroupMessage;
}
