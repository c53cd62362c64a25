import { calendarDay, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { paymentKind } from '../../session/session-record.ts';
import { type CheckoutItem, withInstallments } from './checkout-items.ts';
import type { PaymentRow } from './payment-rows.ts';

interface SelectionOpening {
  /** How the place or session is paid that the selection was opened for. */
  readonly PaymentOption?: number | string;
  /** Months are paid in their order, without a choice. */
  readonly paysMonths: boolean;
  readonly today: CalendarDay;
}

/**
 * The dues as the selection opens: at their full price, and with those chosen that were tapped or have
 * to be paid.
 */
export function initialCheckoutItems(
  rows: readonly PaymentRow[],
  { PaymentOption, paysMonths, today }: SelectionOpening,
): readonly CheckoutItem[] {
  const items = rows.toSorted(byPayByDate).map(unpaid);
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

function unpaid(row: PaymentRow): CheckoutItem {
  const IsSelected = row.IsSelected === true;
  const item: CheckoutItem = { ...row, SessionFee: row.Fee, Discount: [], IsSelected };
  if (item.PaymentOption !== 104) return item;
  // One tap on the session then pays them all.
  return { ...withInstallments(item, () => true), IsSelected };
}

/** All months up to the present one; the first, when all are still to come. */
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
