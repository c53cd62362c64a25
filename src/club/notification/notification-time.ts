import { dateText, unpaddedDate } from '../../services/calendar/date-text.ts';
import { timeAgo } from '../../services/calendar/time-ago.ts';

/** When a notification was written, as its record stores it. */
export interface NotificationTime {
  /** "2027-3-5", usually without leading zeros. */
  ComposeOn: string;
  /** Epoch milliseconds, or "Fri Mar 05 2027 14:03:12 GMT+0000 (Greenwich Mean Time)". */
  CreatedTime: number | string;
}

export function writtenAt(moment = new Date()): NotificationTime & { CreatedTime: number } {
  return { ComposeOn: unpaddedDate(moment.getTime()), CreatedTime: moment.getTime() };
}

/** In the format that the apps of coaches and administrators expect. This app reads both. */
export function writtenAtInWords(moment = new Date()): NotificationTime & { CreatedTime: string } {
  return { ...writtenAt(moment), CreatedTime: String(moment) };
}

/** "5-Mar". Empty if there is no valid date. */
export function notificationDay({ ComposeOn }: Partial<NotificationTime>): string {
  return dateText(ComposeOn, 'D-MMM') ?? '';
}

/** "5 mins". Empty if the time is invalid or in the future. */
export function notificationAge(
  { CreatedTime }: Partial<NotificationTime>,
  now = Date.now(),
): string {
  const isNumber = /^\d+$/.test(`${CreatedTime}`);
  return timeAgo(isNumber ? Number(CreatedTime) : CreatedTime, now);
}
