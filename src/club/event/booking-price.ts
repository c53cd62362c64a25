import Big from 'big.js';
import { type CalendarDay, today } from '../../services/calendar/calendar-day.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { type Amount, decimal, differenceText, moneyText } from '../money/money.ts';
import type { EventReductions } from './event-record.ts';

/** What a discount or a coupon takes off. */
export interface Reduction {
  /** "8.00" */
  readonly value: string;
  /** Whether it is a share of the price, and not a fixed amount. */
  readonly isShare: boolean;
}

/** What chosen tickets cost, before a coupon is entered. */
interface BookingPrice {
  /** Shown also where it makes way for a coupon and takes nothing off. */
  readonly discount: Reduction | undefined;
  readonly amount: string;
  /** Whether a coupon can be entered. */
  readonly takesCoupon: boolean;
}

/** The bookings that a member has of the event already. */
export type EarlierBookings = Readonly<Record<string, { readonly IsCouponApplied?: boolean }>>;

/** Whether the coupon can be used at all, so that it matters who has used it before. */
export function hasCoupon(event: EventReductions, day = today()): boolean {
  return event.IsCouponCodeAvail === true && isBefore(day, event.CouponValidUntil);
}

/**
 * The price after the event's own discount, and whether a coupon can change it. Where the two don't go
 * together, the one that takes off less is the one that counts. While the earlier bookings are not
 * known there is no coupon.
 */
export function bookingPrice(
  total: Amount,
  event: EventReductions,
  earlier: EarlierBookings | null | undefined,
  day = today(),
): BookingPrice {
  const isOn = event.DiscountAvail === true && isBefore(day, event.DiscountValidUntil);
  const discount = isOn ? reduction(total, event.DiscountAmt, event.DiscountPercentage) : undefined;
  const whole = { discount, amount: reduced(total, undefined), takesCoupon: false };
  const discounted = { ...whole, amount: reduced(total, discount) };
  if (earlier === undefined || !hasCoupon(event, day) || isUsedUp(event, earlier)) {
    return discounted;
  }
  if (event.AllowCouponDiscount === true) return { ...discounted, takesCoupon: true };
  const ofDiscount = Number(discount?.value ?? 0);
  const ofCoupon = Number(couponReduction(total, event)?.value ?? 0);
  const isCouponTheLess = ofCoupon > 0 && ofDiscount > ofCoupon;
  const isCouponAlone = ofCoupon > 0 && ofDiscount === 0;
  return isCouponTheLess || isCouponAlone ? { ...whole, takesCoupon: true } : discounted;
}

/** What the coupon takes off an amount that is still to be paid. */
export function couponReduction(amount: Amount, event: EventReductions): Reduction | undefined {
  return reduction(amount, event.CouponCodeVal, event.CouponCodePercen);
}

/** What is left, and never less than nothing. */
export function reduced(amount: Amount, off: Reduction | undefined): string {
  const left = differenceText(amount, off?.value);
  return Number(left) > 0 ? left : '0.00';
}

/** A fixed amount beside a share is the most that the share takes off. */
export function reduction(price: Amount, fixed: Amount, share: Amount): Reduction | undefined {
  const [wholeFixed, wholeShare] = [wholePart(fixed), wholePart(share)];
  if (wholeFixed === undefined || wholeShare === undefined) return undefined;
  const ofShare = (decimal(price) ?? new Big(0)).times(amountIn(share)).div(100);
  const isShare = wholeShare > 0 && (wholeFixed === 0 || ofShare.lt(amountIn(fixed)));
  if (!isShare && wholeFixed === 0) return undefined;
  return { value: moneyText(isShare ? ofShare : amountIn(fixed))!, isShare };
}

/** Clubs write 0 for "none": less than 1 counts as that. A field that says nothing is no 0. */
function wholePart(field: Amount): number | undefined {
  const [digits] = /^\d+/.exec(String(field ?? '').trim()) ?? [];
  return digits === undefined ? undefined : Number(digits);
}

function amountIn(field: Amount): Big {
  return decimal(field) ?? new Big(Number.parseFloat(String(field)) || 0);
}

/** Both are read as moments, so that the last day is the one before the date. */
function isBefore(day: CalendarDay, end: string | undefined): boolean {
  return Date.parse(day) < Date.parse(String(end));
}

/** Who hasn't booked the event yet can use the coupon, however often it is allowed. */
function isUsedUp(event: EventReductions, earlier: EarlierBookings | null): boolean {
  const bookings = Object.values(asRecords<EarlierBookings[string]>(earlier));
  const uses = bookings.filter(({ IsCouponApplied }) => IsCouponApplied === true).length;
  return bookings.length > 0 && uses >= Number(event.CouponTimesAllowed);
}
