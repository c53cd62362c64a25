import { monthlyDiscount } from '../../../src/club/enrolment/checkout/monthly-discount.ts';
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { amountsOf, discountsOf } from '../../../src/club/enrolment/receipt/item-amounts.ts';
import { type Amount, decimal, differenceText, totalText } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/dues/discounts.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { getSession } from '../sessions/places.ts';
import { paidParts } from './paid-parts.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

/**
 * What a payment comes to as the card, the request, its items and the paid places have it, when they
 * disagree. The app reckons most of it, and a fault there would else show only in a club's accounts.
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
    'the card paid': charged,
    'the request says': record.TotalAmount,
    'its items make': total(items.flatMap(amountsOf)),
    'the places owe': total([differenceText(owed, totalText(discounts))]),
  };
  // Each discount may have been rounded by a penny.
  const isSame = (amount: Amount) =>
    decimal(differenceText(amount, charged))!.abs().times(100).lte(discounts.length);
  if (Object.values(totals).every(isSame)) return undefined;
  return Object.entries(totals)
    .map(([who, amount]) => `${who} ${amount}`)
    .join(', ');
}

/** Who pays several months at once gets a discount that only the total has. */
function discountOnMonths(database: RecordTree, items: readonly PaidItem[], sum: string): Amount {
  const months = items.filter(({ MonthlySessionKey }) => MonthlySessionKey);
  const session = months[0] && getSession(database, enrolmentKeysOf(months[0]));
  const { Discount = {} } = (session ?? {}) as { Discount?: Record<string, DiscountEntry> };
  return monthlyDiscount(Object.values(Discount), months.length, sum);
}
