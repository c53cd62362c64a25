import type { Court } from '../court-record.ts';
import { isRestaurant } from '../restaurant/restaurant.ts';

/** What the member reads once the platform or the club's records have confirmed the booking. */
export function bookedText({ ActivityKey }: Pick<Court, 'ActivityKey'>): string {
  return `Your ${isRestaurant(ActivityKey) ? 'table' : 'court'} is booked`;
}
