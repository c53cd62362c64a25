import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { DiscountLine } from '../../payment/amounts/discounts.ts';
import type { CampDiscount } from '../camp-record.ts';
import type { ListedCamp } from '../listed-camp.ts';
import { campDiscounts } from './camp-discounts.ts';
import { discountLines } from './discount-lines.ts';
import { type FamilyCampPlace, inBasket } from './family-camp-place.ts';

/** An unpaid place with its discounts. */
export interface DiscountedCamp extends FamilyCampPlace {
  readonly Discounts: readonly CampDiscount[];
}

/** Also has the amount that each discount takes off. */
export interface CheckoutCamp extends DiscountedCamp {
  readonly DiscountDetails: readonly DiscountLine[];
}

/**
 * The places that can be paid together with the tapped one. All must be at the same club, because a
 * payment goes to one club. Camps that the club no longer lists give no discounts.
 */
export function payableTogether(
  tapped: FamilyCampPlace,
  places: readonly FamilyCampPlace[],
  camps: readonly ListedCamp[],
  today: CalendarDay,
): DiscountedCamp[] {
  return inBasket(places)
    .filter(({ ClubKey }) => ClubKey === tapped.ClubKey)
    .map((place) => {
      const camp = camps.find(({ $key }) => $key === place.$key);
      return { ...place, Discounts: camp ? campDiscounts({ place, places, camp, today }) : [] };
    });
}

export function checkoutCamp(place: DiscountedCamp): CheckoutCamp {
  return { ...place, DiscountDetails: discountLines(place.AmountToShow, place.Discounts) };
}
