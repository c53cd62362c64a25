import type { PersonKeys } from '../member/person-record.ts';
import type { NotificationTime } from './notification-time.ts';

/** An entry of a member's inbox. */
export interface MemberNotification extends NotificationTime {
  Message: string;
  Purpose: string;
  SendBy: string;
  SendTo?: string;
  /** "Read" once the inbox has shown it. */
  Status: 'Unread' | 'Read';
  sendByRole?: string;
  /** The session that it is about, if the sender gave one. */
  SessionName?: string;
  /** The recipients. Only set on the member's copy of their own message. */
  Coach?: readonly { readonly Name: string; readonly Key: string }[];
  Admin?: readonly { readonly Key: string }[];
}

/** Notifications about events have an inbox of their own. */
export function inboxPath(
  { parentClubKey, clubKey, memberKey }: Omit<PersonKeys, 'kind'>,
  about: 'Session' | 'Event' = 'Session',
): string {
  return `Notification/Member/${parentClubKey}/${clubKey}/${memberKey}/${about}/Notification`;
}

export function unreadCount(entries: readonly Partial<MemberNotification>[]): number {
  return entries.filter((entry) => entry.Status === 'Unread').length;
}
