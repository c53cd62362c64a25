import type { SessionChat } from '../../services/web/chat-service.ts';

/** A message in the group chat of a session. */
export interface GroupMessage {
  /** When it was sent, in UTC: "2027-03-05T18:05:09Z". */
  readonly CreatedAt: string;
  /** The key of the sender's login, not their member key. */
  readonly FromKey: string;
  readonly FromName: string;
  /** The platform sets this to false when the message is deleted. */
  readonly IsActive: boolean;
  readonly Message: string;
  /** The sender's role. This app always writes "Member". */
  readonly Title: string;
}

export interface GroupMember {
  readonly MemberKey: string;
  readonly IsActive: boolean;
}

/** A member's unread count for one group. */
export interface MemberGroup {
  readonly GroupKey: string;
  /** How many messages the member has *not* read, despite its name. */
  readonly ReadCount: number;
}

/** A chat in the list. The conversation's page gets the same object. */
export interface MemberChat extends SessionChat {
  readonly ReadCount?: number;
  /** Its `CreatedAt` is already the text to show, such as "18:05". */
  readonly LatestMessage?: GroupMessage;
}

export function groupPath(groupKey: string): string {
  return `Group/${groupKey}`;
}

/** The messages by key. The keys sort by the time of sending. */
export function messagesPath(groupKey: string): string {
  return `${groupPath(groupKey)}/Messages`;
}

/** A member's unread counts. Senders find a group's entry by its `GroupKey`. */
export function unreadCountsPath(memberKey: string): string {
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
