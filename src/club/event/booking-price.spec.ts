/*
 * Tests the price rules in two tables. The first checks a single reduction, the second a whole
 * booking: the price before a coupon, then the price with it. The helpers create a valid discount
 * or coupon, and each row overrides only what it is about. The day is passed in, so the results
 * don't depend on when the tests run.
 */
import { asMoney } from '../money/money.ts';
import { bookingPrice, priceWithCoupon, reduction } from './booking-price.ts';
import type { EventReductions } from './event-record.ts';

const today = '2027-03-05';
const tomorrow = '2027-03-06';
/**
 * Both figures default to 0 and not to undefined, because a missing figure cancels the reduction
 * even if the other one is set.
 */
const discount = (fields: EventReductions): EventReductions => ({
  DiscountAvail: true,
  DiscountValidUntil: tomorrow,
  DiscountAmt: 0,
  DiscountPercentage: 0,
  ...fields,
});
/**
 * One use is allowed, so the single booking in `used` exhausts the coupon, while `unused` doesn't
 * count towards it.
 */
const coupon = (fields: EventReductions): EventReductions => ({
  IsCouponCodeAvail: true,
  CouponValidUntil: tomorrow,
  CouponTimesAllowed: 1,
  CouponCodeVal: 0,
  CouponCodePercen: 0,
  ...fields,
});
const used = { one: { IsCouponApplied: true } };
const unused = { one: { IsCouponApplied: false } };

// With 10 and 10 per cent, a price of 80 gives 8.00, below the maximum. A price of 200 would give
// 20.00 and is held at 10.00. At 100 both are equal, and the fixed amount is reported. Rows
// without `value` expect no reduction.
it.each([
  { fixed: 10, share: 10, of: 80, value: '8.00', isPercentage: true },
  { fixed: 10, share: 10, of: 200, value: '10.00', isPercentage: false },
  { fixed: 10, share: 10, of: 100, value: '10.00', isPercentage: false },
  { fixed: '4.50', share: '0', of: 80, value: '4.50', isPercentage: false },
  { fixed: 0, share: 2.5, of: 50, value: '1.25', isPercentage: true },
  { fixed: '£12,50', share: '10%', of: 100, value: '10.00', isPercentage: true },
  { fixed: '£12,50', share: '20%', of: 100, value: '12.50', isPercentage: false },
  { fixed: 0, share: 0.5, of: 100 },
  { fixed: undefined, share: 10, of: 100 },
  { fixed: '', share: 10, of: 100 },
  { fixed: -1, share: 10, of: 100 },
])(
  '$fixed and $share per cent take $value off $of',
  ({ fixed, share, of, value, isPercentage }) => {
    expect(reduction(of, fixed, share)).toEqual(value && { value: asMoney(value), isPercentage });
  },
);

// Rows without `total` cost 100.00, and rows without `withCoupon` expect that no coupon can be
// entered. When both can be combined, 10 per cent leaves 90.00 and the coupon of 5 then leaves
// 85.00.
it.each([
  {
    when: 'there is only a discount',
    event: discount({ DiscountPercentage: 10, DiscountAmt: 10 }),
    total: '80.00',
    amount: '72.00',
  },
  {
    when: 'the discount ended yesterday',
    event: discount({ DiscountAmt: 10, DiscountValidUntil: today }),
    total: '80.00',
    amount: '80.00',
  },
  {
    when: 'the discount is larger than the price',
    event: discount({ DiscountAmt: 10 }),
    total: '8.00',
    amount: '0.00',
  },
  {
    when: 'discount and coupon can be combined',
    event: {
      ...discount({ DiscountPercentage: 10 }),
      ...coupon({ CouponCodeVal: 5, AllowCouponDiscount: true }),
    },
    amount: '90.00',
    withCoupon: '85.00',
  },
  {
    when: 'only the smaller applies, the coupon',
    event: { ...discount({ DiscountAmt: 10 }), ...coupon({ CouponCodeVal: 5 }) },
    amount: '100.00',
    withCoupon: '95.00',
  },
  {
    when: 'only the smaller applies, the discount',
    event: { ...discount({ DiscountAmt: 5 }), ...coupon({ CouponCodeVal: 10 }) },
    amount: '95.00',
  },
  {
    when: 'the same applies to a second booking',
    event: {
      ...discount({ DiscountAmt: 5 }),
      ...coupon({ CouponCodeVal: 10, CouponTimesAllowed: 3 }),
    },
    earlier: unused,
    amount: '95.00',
  },
  {
    when: 'there is only a coupon',
    event: coupon({ CouponCodePercen: 25 }),
    amount: '100.00',
    withCoupon: '75.00',
  },
  {
    when: 'the coupon ended yesterday',
    event: coupon({ CouponCodeVal: 5, CouponValidUntil: today }),
    amount: '100.00',
  },
  {
    when: 'the member has used up the coupon',
    event: { ...discount({ DiscountAmt: 10 }), ...coupon({ CouponCodeVal: 5 }) },
    earlier: used,
    amount: '90.00',
  },
  {
    when: 'a first booking has a coupon for 0 uses',
    event: coupon({ CouponCodeVal: 5, CouponTimesAllowed: 0 }),
    amount: '100.00',
    withCoupon: '95.00',
  },
  {
    when: 'the earlier bookings are unknown',
    event: { ...discount({ DiscountAmt: 10 }), ...coupon({ CouponCodeVal: 5 }) },
    earlier: undefined,
    amount: '90.00',
  },
])('costs $amount, and $withCoupon with the coupon, if $when', (booking) => {
  const { event, total = '100.00', amount, withCoupon } = booking;
  // Tells a row without `earlier`, meaning no bookings, from one that sets it to undefined,
  // meaning not known yet. A `??` would merge the two.
  const earlier = 'earlier' in booking ? booking.earlier : null;
  const price = bookingPrice(total, event, earlier, today);
  const prices = [price.amount, priceWithCoupon(price, event)];
  expect(prices).toEqual([amount, withCoupon].map(asMoney));
});
