import { calendarDay, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { paymentKind } from '../../session/session-record.ts';
import { type CheckoutItem, withInstallments } from './checkout-items.ts';
import type { PaymentRow } from './payment-rows.ts';

interface CheckoutOptions {
  /** The payment option of the place or session that the member tapped. */
  readonly PaymentOption?: number | string;
  /** Whether the items are months. They are paid in order, and the member can't deselect them. */
  readonly paysMonths: boolean;
  readonly today: CalendarDay;
}

/**
 * The items when the page opens, at their full prices. Those that the member tapped or has to pay
 * are selected.
 */
export function initialCheckoutItems(
  rows: readonly PaymentRow[],
  { PaymentOption, paysMonths, today }: CheckoutOptions,
): readonly CheckoutItem[] {
  const items = rows.toSorted(byPayByDate).map(toItem);
  if (paysMonths) return monthsToPay(items, today);
  const kind = paymentKind({ PaymentOption });
  const hasNoChoice = kind === 'weekly' || (kind === 'term' && items.length === 1);
  return hasNoChoice
    ? items.map((item) => ({ ...item, IsSelected: true, IsDisabled: true }))
    : items;
}

function byPayByDate(one: PaymentRow, other: PaymentRow): number {
  const [first, second] = [payByDate(one), payByDate(other)];
  return first < second ? -1 : first > second ? 1 : 0;
}

function payByDate(row: PaymentRow): string {
  return row.PaymentOption === 104 ? '' : `${row.PayByDate ?? ''}`;
}

function toItem(row: PaymentRow): CheckoutItem {
  const IsSelected = row.IsSelected === true;
  const item: CheckoutItem = { ...row, SessionFee: row.Fee, Discount: [], IsSelected };
  if (item.PaymentOption !== 104) return item;
  // Selects all installments, so that one tap on the session pays for them all.
  return { ...withInstallments(item, () => true), IsSelected };
}

/** Selects all months up to the current one. If all are in the future, it selects the first. */
function monthsToPay(items: readonly CheckoutItem[], today: CalendarDay): readonly CheckoutItem[] {
  const months = items.flatMap((item) =>
    item.PaymentOption === 101 && item.IsActive === true
      ? { item, month: firstDayOfMonth(item.MonthlySessionKey) }
      : [],
  );
  const first = months.map(({ month }) => month).toSorted()[0] ?? '';
  const last = first > today ? first : today;
  return months.map(({ item, month }) => ({
    ...item,
    IsSelected: month <= last,
    IsDisabled: true,
  }));
}

/** "2025-03-01" for "Mar-2025" */
function firstDayOfMonth(monthKey: string): CalendarDay {
  return calendarDay(`1-${monthKey}`) ?? '';
}
