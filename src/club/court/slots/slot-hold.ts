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

/** The holds of a court, by the `dayKey` of their day. */
export type HoldsByDay = Readonly<Record<string, Readonly<Record<string, SlotHold>>>>;

export function courtHoldsPath(courtKey: string): string {
  return `CourtBooking/BlockCourt/${courtKey}`;
}

/** `day` is a key from `dayKey`. */
export function holdsPath(courtKey: string, day: number): string {
  return `${courtHoldsPath(courtKey)}/${day}`;
}

/**
 * Whether another member holds the slot. If several members do, because they tapped at the same
 * time, the first one keeps it. Expired holds don't count, even if they are newer than a renewed
 * one.
 */
export function isHeldByAnother(
  holds: HoldsByDay | null | undefined,
  slot: SlotTimes,
  memberKey: string,
  now = Date.now(),
): boolean {
  const [first] = Object.values(asRecords<HoldsByDay[string]>(holds))
    .flatMap((ofDay) => Object.entries(asRecords<SlotHold>(ofDay)))
    .filter(([, hold]) => isSameTime(hold, slot) && isLive(hold, now))
    .sort(([one], [other]) => (one < other ? -1 : 1));
  return first !== undefined && first[1].MemberKey !== memberKey;
}

/** Ignores seconds: a hold from 10:00:59 expires at 10:05:00. */
function isLive({ BlockedTime }: SlotHold, now: number): boolean {
  return clockMinute(now) - clockMinute(Number(BlockedTime)) < HOLD_MINUTES;
}

function clockMinute(time: number): number {
  return Math.floor(time / 60_000);
}
