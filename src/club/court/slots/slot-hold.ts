import type { WithKey } from '../../../services/cloud/database.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { isSameTime, type SlotTimes } from '../slot-times.ts';

/** Reserves a slot while a member books it. The record also has the slot's own fields. */
export interface SlotHold extends SlotTimes {
  MemberKey: string;
  MemberName: string;
  EmailId: string;
  ClubKey: string;
  /** The day's key, as in the path. */
  Date: number;
  /** Epoch milliseconds. */
  BlockedTime: number;
}

/** Holds expire after this many minutes, but stay in the database. */
const HOLD_MINUTES = 5;

/** `day` is a key from `dayKey`. */
export function holdsPath(courtKey: string, day: number): string {
  return `CourtBooking/BlockCourt/${courtKey}/${day}`;
}

/** Oldest first. */
export function holdsInOrder(
  node: Readonly<Record<string, SlotHold>> | null | undefined,
): WithKey<SlotHold>[] {
  return Object.entries(asRecords<SlotHold>(node))
    .map(([$key, hold]) => ({ ...hold, $key }))
    .sort((one, other) => (one.$key < other.$key ? -1 : 1));
}

/**
 * Whether another member holds the slot. If there are several holds on it, only the latest counts.
 */
export function isHeldByAnother(
  holds: readonly SlotHold[],
  slot: SlotTimes,
  memberKey: string,
  now = Date.now(),
): boolean {
  const last = holds.findLast((hold) => isSameTime(hold, slot));
  return last !== undefined && last.MemberKey !== memberKey && isLive(last, now);
}

/** Ignores seconds: a hold from 10:00:59 expires at 10:05:00. */
function isLive({ BlockedTime }: SlotHold, now: number): boolean {
  return clockMinute(now) - clockMinute(Number(BlockedTime)) < HOLD_MINUTES;
}

function clockMinute(time: number): number {
  return Math.floor(time / 60_000);
}
