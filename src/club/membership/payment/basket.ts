import type { MembershipDiscount } from '../../../services/web/nest/nest-membership.ts';
import {
  type Amount,
  asMoney,
  exactSum,
  type Money,
  moneyText,
  zeroOrMore,
} from '../../money/money.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

/** A purchase in the basket, with its price and discounts. */
export interface BasketRow extends MembershipPurchase {
  /** "24.00". Empty if the club has set no price. */
  readonly Price: string;
  readonly eachDiscount: 0;
  readonly DiscountType: 'No Discount';
  /** After the discounts: 22.5. Undefined if the club has set no price. */
  readonly FinalPrice: number | undefined;
  readonly Discounts?: readonly MembershipDiscount[];
}

/** Plain numbers: 30 less 7.5 is 22.5, not "22.50". */
export interface BasketTotals {
  readonly Price: number;
  readonly discount: number;
  /** Null if the club has set no price for one of the memberships. */
  readonly toPay: number | null;
}

export function basketRow(
  purchase: MembershipPurchase,
  discounts: readonly MembershipDiscount[] = [],
): BasketRow {
  const Price = moneyText(purchase.Price) ?? '';
  return {
    ...purchase,
    Price,
    eachDiscount: 0,
    DiscountType: 'No Discount',
    FinalPrice: priceAfterDiscounts(Price, discounts)?.toNumber(),
    ...(discounts.length && ({ Discounts: discounts } satisfies Partial<BasketRow>)),
  };
}

export function basketTotals(rows: readonly BasketRow[]): BasketTotals {
  const prices = rows.map(({ FinalPrice }) => FinalPrice);
  return {
    Price: exactSum(rows.map(({ Price }) => Price)).toNumber(),
    discount: discountOf(rows.flatMap(({ Discounts = [] }) => Discounts)).toNumber(),
    toPay: prices.includes(undefined) ? null : exactSum(prices).toNumber(),
  };
}

/** Never below zero, and undefined without a price. */
export function priceAfterDiscounts(
  price: Amount,
  discounts: readonly MembershipDiscount[] = [],
): Money | undefined {
  const full = asMoney(price);
  return full && zeroOrMore(full.minus(discountOf(discounts)));
}

/** The admin fee is charged once for the whole basket. */
export function totalWithFee(toPay: Amount, adminFees: Amount): number {
  return exactSum([toPay, adminFees]).toNumber();
}

function discountOf(discounts: readonly MembershipDiscount[]): Money {
  return exactSum(discounts.map(({ value }) => value));
}
