import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { DiscountLine } from '../../payment/dues/discounts.ts';
import type { CampDiscount } from '../camp-record.ts';
import type { ListedCamp } from '../listed-camp.ts';
import { campDiscounts } from './camp-discounts.ts';
import { discountLines } from './discount-lines.ts';
import { type FamilyCampPlace, inBasket } from './family-camp-place.ts';

/** A place that waits to be paid, with the discounts that it gets. */
export interface DiscountedCamp extends FamilyCampPlace {
  readonly Discounts: readonly CampDiscount[];
}

/** The same with what each discount takes off, as its payment needs it. */
export interface CheckoutCamp extends DiscountedCamp {
  readonly DiscountDetails: readonly DiscountLine[];
}

/**
 * What can be paid together with the tapped place: all that waits at its club, since a payment goes
 * to one. A camp that the club doesn't show any more gives no discounts.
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
