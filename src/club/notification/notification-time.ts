import { dateText, unpaddedDate } from '../../services/calendar/date-text.ts';
import { timeAgo } from '../../services/calendar/time-ago.ts';

/** When a notice was written, as its record holds it. */
export interface NotificationTime {
  /** Year, month and day joined by "-", mostly without leading zeros. */
  ComposeOn: string;
  /** Epoch milliseconds, or "Fri Mar 05 2027 14:03:12 GMT+0000 (Greenwich Mean Time)". */
  CreatedTime: number | string;
}

export function writtenAt(moment = new Date()): NotificationTime & { CreatedTime: number } {
  return { ComposeOn: unpaddedDate(moment.getTime()), CreatedTime: moment.getTime() };
}

/** As the apps of coaches and administrators expect it, and those of members understand it too. */
export function writtenAtInWords(moment = new Date()): NotificationTime & { CreatedTime: string } {
  return { ...writtenAt(moment), CreatedTime: String(moment) };
}

/** "5-Mar"; empty for a notice that names no day. */
export function noticeDay({ ComposeOn }: Partial<NotificationTime>): string {
  return dateText(ComposeOn, 'D-MMM') ?? '';
}

/** "5 mins"; empty for the future and for what is no moment. */
export function noticeAge({ CreatedTime }: Partial<NotificationTime>, now = Date.now()): string {
  const isNumber = /^\d+$/.test(`${CreatedTime}`);
  return timeAgo(isNumber ? Number(CreatedTime) : CreatedTime, now);
}
