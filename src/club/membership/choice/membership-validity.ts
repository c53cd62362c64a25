import { dateParts } from '../../../services/calendar/calendar-day.ts';
import type { MembershipEnd } from '../membership-setup.ts';

/**
 * When a membership that is chosen now will end, in epoch milliseconds. Undefined if the venue's
 * setup doesn't say so in a way that the app knows. Don't assign the membership then.
 */
export function membershipValidity(
  { OptionName, CreatedDate }: MembershipEnd,
  now: Date,
): number | undefined {
  switch (OptionName) {
    case 'Financial Year':
      return endOfMonth(CreatedDate ?? '', now);
    case 'finish a month before':
      return monthsLater(now, 11);
    case 'finish at that month':
      return monthsLater(now, 12);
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
