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
  /** What it is about, where the club's own programs say so. */
  SessionName?: string;
  /** For whom it was, on the copy of what the member has written. */
  Coach?: readonly { readonly Name: string; readonly Key: string }[];
  Admin?: readonly { readonly Key: string }[];
}

/** Notices about events lie apart from all others. */
export function inboxPath(
  { parentClubKey, clubKey, memberKey }: Omit<PersonKeys, 'kind'>,
  about: 'Session' | 'Event' = 'Session',
): string {
  return `Notification/Member/${parentClubKey}/${clubKey}/${memberKey}/${about}/Notification`;
}

export function unreadCount(entries: readonly Partial<MemberNotification>[]): number {
  return entries.filter((entry) => entry.Status === 'Unread').length;
}
