import { calendarDay, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { PaymentRow } from './payment-rows.ts';
import { type SelectedDue, withInstallments } from './selected-dues.ts';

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
export function openedDues(
  rows: readonly PaymentRow[],
  { PaymentOption, paysMonths, today }: SelectionOpening,
): readonly SelectedDue[] {
  const dues = rows.toSorted(byPayByDate).map(unpaid);
  if (paysMonths) return monthsToPay(dues, today);
  const kind = paymentKind({ PaymentOption });
  const hasNoChoice = kind === 'weekly' || (kind === 'term' && dues.length === 1);
  return hasNoChoice ? dues.map((due) => ({ ...due, IsSelected: true, IsDisabled: true })) : dues;
}

function byPayByDate(one: PaymentRow, other: PaymentRow): number {
  const [first, second] = [payByDate(one), payByDate(other)];
  return first < second ? -1 : first > second ? 1 : 0;
}

function payByDate(row: PaymentRow): string {
  return row.PaymentOption === 104 ? '' : `${row.PayByDate ?? ''}`;
}

function unpaid(row: PaymentRow): SelectedDue {
  const IsSelected = row.IsSelected === true;
  const due: SelectedDue = { ...row, SessionFee: row.Fee, Discount: [], IsSelected };
  if (due.PaymentOption !== 104) return due;
  // One tap on the session then pays them all.
  return { ...withInstallments(due, () => true), IsSelected };
}

/** All months up to the present one; the first, when all are still to come. */
function monthsToPay(dues: readonly SelectedDue[], today: CalendarDay): readonly SelectedDue[] {
  const months = dues.flatMap((due) =>
    due.PaymentOption === 101 && due.IsActive === true
      ? { due, month: firstDayOfMonth(due.MonthlySessionKey) }
      : [],
  );
  const first = months.map(({ month }) => month).toSorted()[0] ?? '';
  const last = first > today ? first : today;
  return months.map(({ due, month }) => ({ ...due, IsSelected: month <= last, IsDisabled: true }));
}

/** "2025-03-01" for "Mar-2025" */
function firstDayOfMonth(monthKey: string): CalendarDay {
  return calendarDay(`1-${monthKey}`) ?? '';
}
