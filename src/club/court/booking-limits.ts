/** How many hours a member may book on one day and in total. */
interface BookingLimits {
  readonly onDay: unknown;
  readonly inAll: unknown;
}

/** Minutes that a member has booked or holds, including the slot they want now. */
export interface BookedMinutes {
  readonly onDay: number;
  readonly inAll: number;
}

/**
 * Why the slot is one too many, or undefined if it isn't. Without a limit from the club, nobody can
 * book.
 */
export function limitReachedReason(
  limits: BookingLimits,
  minutes: BookedMinutes,
): string | undefined {
  const isWithin =
    minutes.onDay <= Number(limits.onDay) * 60 && minutes.inAll <= Number(limits.inAll) * 60;
  return isWithin ? undefined : 'Maximum limit reached';
}
