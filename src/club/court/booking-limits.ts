/** Hours that a member may have booked, on one day and in all. */
interface BookingLimits {
  readonly onDay: unknown;
  readonly inAll: unknown;
}

/** Minutes that a member has booked or holds, with the slot that is wanted now. */
export interface BookedMinutes {
  readonly onDay: number;
  readonly inAll: number;
}

/** Why one more slot is too much; none where it isn't. A club that sets no limit lets nobody book. */
export function limitReachedReason(
  limits: BookingLimits,
  minutes: BookedMinutes,
): string | undefined {
  const isWithin =
    minutes.onDay <= Number(limits.onDay) * 60 && minutes.inAll <= Number(limits.inAll) * 60;
  return isWithin ? undefined : 'Maximum limit reached';
}
