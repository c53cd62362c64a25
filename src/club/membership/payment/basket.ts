import type { MembershipDiscount } from '../../../services/web/nest/nest-membership.ts';
import { type Amount, exactSum, moneyText } from '../../money/money.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

/** A purchase in the basket, with its price and discounts. */
export interface BasketRow extends MembershipPurchase {
  /** "24.00" */
  readonly Price: string;
  readonly eachDiscount: 0;
  readonly DiscountType: 'No Discount';
  readonly FinalPrice: number;
  readonly Discounts?: readonly MembershipDiscount[];
}

export interface BasketTotals {
  readonly Price: number;
  readonly discount: number;
  readonly toPay: number;
}

/** `FinalPrice` is a plain number: 30 less 7.5 is 22.5, not "22.50". */
export function basketRow(
  purchase: MembershipPurchase,
  discounts: readonly MembershipDiscount[] = [],
): BasketRow {
  const Price = moneyText(purchase.Price) ?? '0.00';
  return {
    ...purchase,
    Price,
    eachDiscount: 0,
    DiscountType: 'No Discount',
    FinalPrice: exactSum([Price, -discountOf(discounts)]),
    ...(discounts.length && { Discounts: discounts }),
  };
}

export function basketTotals(rows: readonly BasketRow[]): BasketTotals {
  const price = exactSum(rows.map(({ Price }) => Price));
  const discount = discountOf(rows.flatMap(({ Discounts = [] }) => Discounts));
  return {
    Price: price,
    discount,
    toPay: exactSum([price, -discount]),
  };
}

/** The admin fee is charged once for the whole basket. */
export function totalWithFee(toPay: Amount, adminFees: Amount): number {
  return exactSum([toPay, adminFees]);
}

function discountOf(discounts: readonly MembershipDiscount[]): number {
  return exactSum(discounts.map(({ value }) => value));
}
