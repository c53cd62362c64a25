import type { WithKey } from '../../../services/cloud/database.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { isSameTime, type SlotTimes } from '../slot-times.ts';

/** Keeps a slot for a member who is booking it. It carries the slot's own fields too. */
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

/** Minutes for which a hold counts. Nobody clears old ones. */
const LASTS = 5;

/** Where the holds of a court on one day lie. */
export function holdsPath(courtKey: string, day: number): string {
  return `CourtBooking/BlockCourt/${courtKey}/${day}`;
}

/** All holds of a court on one day, the first first. */
export function holdsInOrder(
  node: Readonly<Record<string, SlotHold>> | null | undefined,
): WithKey<SlotHold>[] {
  return Object.entries(asRecords<SlotHold>(node))
    .map(([$key, hold]) => ({ ...hold, $key }))
    .sort((one, other) => (one.$key < other.$key ? -1 : 1));
}

/** Whether somebody else holds the slot: of all holds on it, in their order, the last one decides. */
export function isHeldByAnother(
  holds: readonly SlotHold[],
  slot: SlotTimes,
  memberKey: string,
  now = Date.now(),
): boolean {
  const last = holds.findLast((hold) => isSameTime(hold, slot));
  return last !== undefined && last.MemberKey !== memberKey && isLive(last, now);
}

/** Minutes count as the clock shows them: a hold of 10:00:59 has ended at 10:05:00. */
function isLive({ BlockedTime }: SlotHold, now: number): boolean {
  return clockMinute(now) - clockMinute(Number(BlockedTime)) < LASTS;
}

function clockMinute(time: number): number {
  return Math.floor(time / 60_000);
}
