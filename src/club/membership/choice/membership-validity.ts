import { dateParts, daysBetween } from '../../../services/calendar/calendar-day.ts';
import { isPaid, type MembershipAssigned } from '../membership-record.ts';
import type { MembershipEnd } from '../membership-setup.ts';

/**
 * A new membership starts on the day after the latest one that the members have already paid for,
 * or now if there is none.
 */
export function membershipStart(existing: readonly MembershipAssigned[], now: Date): Date {
  const ends = existing
    .filter((membership) => isValidOn(now, membership))
    .map(({ Validity }) => Validity);
  if (!ends.length) return now;
  const start = new Date(Math.max(...ends));
  start.setDate(start.getDate() + 1);
  return start;
}

/** On its last day, the app has already marked a membership as inactive. */
function isValidOn(now: Date, membership: MembershipAssigned): boolean {
  const daysLeft = daysBetween(now.getTime(), membership.Validity);
  return isPaid(membership) && (daysLeft === 0 || (daysLeft > 0 && membership.IsActive === true));
}

/**
 * When a membership that starts then will end, in epoch milliseconds. Undefined if the venue's
 * setup doesn't say so in a way that the app knows. Don't assign the membership then.
 */
export function membershipValidity(
  { OptionName, CreatedDate }: MembershipEnd,
  start: Date,
): number | undefined {
  switch (OptionName) {
    case 'Financial Year':
      return endOfMonth(CreatedDate ?? '', start);
    case 'finish a month before':
      return monthsLater(start, 11);
    case 'finish at that month':
      return monthsLater(start, 12);
    default:
      return undefined;
  }
}

/** The last day of the next month with this name. That can be the current month. */
function endOfMonth(name: string, now: Date): number | undefined {
  const months = Array.from({ length: 12 }, (_, month) => dateParts(`2000-${month + 1}-1`));
  const month = months.find(
    ({ monthName }) => monthName.toLowerCase() === name.toLowerCase(),
  )?.month;
  if (!month) return undefined;
  const isOver = month <= now.getMonth();
  return new Date(now.getFullYear() + (isOver ? 1 : 0), month, 0).getTime();
}

/** Keeps the day and time. If the month is too short, uses its last day. */
function monthsLater(now: Date, months: number): number {
  const later = new Date(now);
  later.setMonth(later.getMonth() + months);
  if (later.getDate() !== now.getDate()) later.setDate(0);
  return later.getTime();
}
