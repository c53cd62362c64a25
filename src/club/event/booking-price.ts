import { type CalendarDay, today } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import {
  type Amount,
  type AnyAmount,
  asMoney,
  difference,
  inPence,
  type Money,
  orZero,
  percentage,
  zeroOrMore,
} from '../money/money.ts';
import type { EventReductions } from './event-record.ts';

/** What a discount or a coupon takes off the price. */
export interface Reduction {
  readonly value: Money;
  /** Whether it's a percentage of the price, not a fixed amount. */
  readonly isPercentage: boolean;
}

/** The price of the chosen tickets before a coupon is entered. */
interface BookingPrice {
  readonly discount: Reduction | undefined;
  /** False if a coupon can replace the discount. Then `amount` is the full price. */
  readonly isDiscountApplied: boolean;
  readonly amount: Money;
  /** Whether a coupon can be entered. */
  readonly takesCoupon: boolean;
}

/** The bookings that a member already has for the event. */
export type EarlierBookings = Readonly<Record<string, { readonly IsCouponApplied?: boolean }>>;

/** Whether the event has a valid coupon. Only then does the price depend on earlier bookings. */
export function hasCoupon(event: EventReductions, day = today()): boolean {
  return event.IsCouponCodeAvail === true && isBefore(day, event.CouponValidUntil);
}

/**
 * The price after the event's own discount, and whether the member can enter a coupon. If the two
 * can't be combined, only the smaller one applies. The coupon can't be used until the earlier
 * bookings are known.
 */
export function bookingPrice(
  total: AnyAmount,
  event: EventReductions,
  earlier: EarlierBookings | null | undefined,
  day = today(),
): BookingPrice {
  const isDiscounted = event.DiscountAvail === true && isBefore(day, event.DiscountValidUntil);
  const discount = isDiscounted
    ? reduction(total, event.DiscountAmt, event.DiscountPercentage)
    : undefined;
  const discounted = {
    discount,
    isDiscountApplied: true,
    amount: reduced(total, discount),
    takesCoupon: false,
  };
  if (earlier === undefined || !hasCoupon(event, day) || isUsedUp(event, earlier)) {
    return discounted;
  }
  if (event.AllowCouponDiscount === true) return { ...discounted, takesCoupon: true };
  const discountValue = zeroOrMore(discount?.value);
  const couponValue = zeroOrMore(couponReduction(total, event)?.value);
  const isCouponSmaller = couponValue.gt(0) && discountValue.gt(couponValue);
  const isOnlyCoupon = couponValue.gt(0) && discountValue.eq(0);
  if (!isCouponSmaller && !isOnlyCoupon) return discounted;
  const amount = reduced(total, undefined);
  return { discount, isDiscountApplied: false, amount, takesCoupon: true };
}

export function couponReduction(amount: AnyAmount, event: EventReductions): Reduction | undefined {
  return reduction(amount, event.CouponCodeVal, event.CouponCodePercen);
}

/** The price once the coupon has been entered. Undefined if it can't be used. */
export function priceWithCoupon(price: BookingPrice, event: EventReductions): Money | undefined {
  if (!price.takesCoupon) return undefined;
  return reduced(price.amount, couponReduction(price.amount, event));
}

/** Never below zero. */
export function reduced(amount: AnyAmount, off: Reduction | undefined): Money {
  return zeroOrMore(difference(amount, off?.value));
}

/**
 * If there is both a percentage and a fixed amount, the fixed amount is the maximum. Clubs enter 0
 * for "none", and anything less than 1 counts as 0. If one of the figures is missing, there is no
 * reduction.
 */
export function reduction(price: AnyAmount, fixed: Amount, share: Amount): Reduction | undefined {
  const [amount, percent] = [asMoney(fixed), percentage(share)];
  if (!amount || !percent || amount.lt(0) || percent.lt(0)) return undefined;
  const ofShare = orZero(price).times(percent).div(100);
  const isPercentage = percent.gte(1) && (amount.lt(1) || ofShare.lt(amount));
  if (!isPercentage && amount.lt(1)) return undefined;
  return { value: inPence(isPercentage ? ofShare : amount), isPercentage };
}

/** False on the `end` date itself: the last day is the one before it. */
function isBefore(day: CalendarDay, end: string | undefined): boolean {
  return Date.parse(day) < Date.parse(String(end));
}

/** Members can always use the coupon for their first booking, even if `CouponTimesAllowed` is 0. */
function isUsedUp(event: EventReductions, earlier: EarlierBookings | null): boolean {
  const bookings = Object.values(asRecords<EarlierBookings[string]>(earlier));
  const uses = bookings.filter(({ IsCouponApplied }) => IsCouponApplied === true).length;
  return bookings.length > 0 && uses >= Number(event.CouponTimesAllowed);
}
