import { isRestaurant } from '../restaurant/restaurant.ts';
import type { SlotToCheck } from '../slots/slot-check.ts';

/** What the member reads once the platform or the club's records have confirmed the booking. */
export function bookedText(slots: readonly Pick<SlotToCheck, 'court'>[]): string {
  const courts = new Set(slots.map(({ court }) => court.$key));
  const name = slots.some(({ court }) => isRestaurant(court.ActivityKey)) ? 'table' : 'court';
  return courts.size > 1 ? `Your ${name}s are booked` : `Your ${name} is booked`;
}
