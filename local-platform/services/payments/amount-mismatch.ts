import { monthlyDiscount } from '../../../src/club/enrolment/checkout/monthly-discount.ts';
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { amountsOf, discountsOf } from '../../../src/club/enrolment/receipt/item-amounts.ts';
import { type Amount, decimal, differenceText, totalText } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/amounts/discounts.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { getSession } from '../sessions/places.ts';
import { paidParts } from './paid-parts.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

/**
 * Compares the charge with the request, its items and the amounts due for the places. Returns all
 * four if they differ.
 *
 * The app works out most of these amounts. Without this check, a bug there would only show up in
 * the club's accounts.
 */
export function amountMismatch(
  database: RecordTree,
  { record, items }: StoredSessionRequest,
  charged: Amount,
): string | undefined {
  const total = (amounts: readonly Amount[]) => {
    const sum = totalText(amounts);
    const payable = differenceText(sum, discountOnMonths(database, items, sum));
    return totalText([payable, record.ExtraCharge]);
  };
  const discounts = items.flatMap(discountsOf).map(({ DiscountApplied }) => DiscountApplied);
  const parts = items.flatMap((item) => paidParts(database, item));
  const owed = totalText(parts.map((part) => part?.AmountDue));
  const totals = {
    card: charged,
    request: record.TotalAmount,
    items: total(items.flatMap(amountsOf)),
    places: total([differenceText(owed, totalText(discounts))]),
  };
  // Rounding can change each discount by a penny.
  const isSame = (amount: Amount) =>
    decimal(differenceText(amount, charged))!.abs().times(100).lte(discounts.length);
  if (Object.values(totals).every(isSame)) return undefined;
  return Object.entries(totals)
    .map(([source, amount]) => `${source} ${amount}`)
    .join(', ');
}

/** Paying for several months at once gives a discount on the total, not on the items. */
function discountOnMonths(database: RecordTree, items: readonly PaidItem[], sum: string): Amount {
  const months = items.filter(({ MonthlySessionKey }) => MonthlySessionKey);
  const session = months[0] && getSession(database, enrolmentKeysOf(months[0]));
  const { Discount = {} } = (session ?? {}) as { Discount?: Record<string, DiscountEntry> };
  return monthlyDiscount(Object.values(Discount), months.length, sum);
}
