import { monthlyDiscount } from '../../../src/club/enrolment/checkout/monthly-discount.ts';
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { amountsOf, discountsOf } from '../../../src/club/enrolment/receipt/item-amounts.ts';
import {
  type Amount,
  type AnyAmount,
  difference,
  type Money,
  moneyText,
  sumOf,
} from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/amounts/discounts.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { getPlace, getSession } from '../sessions/places.ts';
import { paidParts } from './paid-parts.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

export const PRICE_CHANGED =
  'The price has changed. Please go back to the home screen and try again.';

/**
 * Returns a message for the member if the price isn't the one in the request. The club may have
 * changed it, or the app has made a mistake. The log shows which amounts differ.
 */
export function validatePrice(
  database: RecordTree,
  request: StoredSessionRequest,
  charged: Amount = request.record.TotalAmount,
  priceOf = amountDue,
): string | undefined {
  const mismatch = amountMismatch(database, request, charged, priceOf);
  if (!mismatch) return undefined;
  console.warn(`Amount mismatch in payment ${request.key}: ${mismatch}`);
  return PRICE_CHANGED;
}

/**
 * Compares the charge with the request, its items and the current prices. Returns all four if they
 * differ.
 */
function amountMismatch(
  database: RecordTree,
  { record, items }: StoredSessionRequest,
  charged: Amount,
  priceOf: typeof amountDue,
): string | undefined {
  const total = (amounts: readonly AnyAmount[]) => {
    const sum = sumOf(amounts);
    const payable = difference(sum, discountOnMonths(database, items, sum));
    return sumOf([payable, record.ExtraCharge]);
  };
  const discounts = items.flatMap(discountsOf).map(({ DiscountApplied }) => DiscountApplied);
  const owed = sumOf(items.map((item) => priceOf(database, item)));
  const totals = {
    card: charged,
    request: record.TotalAmount,
    items: total(items.flatMap(amountsOf)),
    places: total([difference(owed, sumOf(discounts))]),
  };
  // Rounding can change each discount by a penny.
  const isSame = (amount: AnyAmount) =>
    difference(amount, charged).abs().times(100).lte(discounts.length);
  if (Object.values(totals).every(isSame)) return undefined;
  return Object.entries(totals)
    .map(([source, amount]) => `${source} ${moneyText(amount)}`)
    .join(', ');
}

/** An installment session has a price of its own if it's paid as a whole. */
function amountDue(database: RecordTree, item: PaidItem): Amount {
  if (item.HasAppliedFullSessionAmount)
    return getPlace(database, enrolmentKeysOf(item))?.FullInstallmentAmount;
  return moneyText(sumOf(paidParts(database, item).map((part) => part?.AmountDue)));
}

/** Paying for several months at once gives a discount on the total, not on the items. */
function discountOnMonths(database: RecordTree, items: readonly PaidItem[], sum: Money): Amount {
  const months = items.filter(({ MonthlySessionKey }) => MonthlySessionKey);
  const session = months[0] && getSession(database, enrolmentKeysOf(months[0]));
  const { Discount = {} } = (session ?? {}) as { Discount?: Record<string, DiscountEntry> };
  return monthlyDiscount(Object.values(Discount), months.length, sum);
}
