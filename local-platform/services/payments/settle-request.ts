import type { MemberSession } from '../../../src/club/enrolment/enrolment-record.ts';
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { totalBeforeSurcharge } from '../../../src/club/enrolment/receipt/paid-place.ts';
import { type Amount, totalText } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../src/services/calendar/date-text.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';
import { getPlace, updatePlaceCopies } from '../sessions/places.ts';
import { markPaid } from './mark-paid.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

type Fields = Readonly<Record<string, Json>>;

/** What a payment leaves on a place or a part of it. */
type Settled = (amount: Amount, stillDue?: string) => Fields;

/**
 * Notes a payment in all copies of the places that a request pays, and on the request itself. Money
 * that isn't there yet, such as cash, waits for the club's check.
 */
export function settleRequest(
  database: RecordTree,
  request: StoredSessionRequest,
  date = unpaddedDate(today()),
): void {
  const { key, record, items } = request;
  const isPaid = ['Online', 'Wallet'].includes(record.PaymentMode);
  const settled: Settled = (amount, stillDue = '0') => ({
    PaidBy: record.PaymentMode,
    AmountDue: stillDue,
    AmountPaid: amount ?? '0',
    AmountPayStatus: isPaid ? 'Paid' : 'Pending Verification',
    TransactionNo: key,
    TransactionDate: date,
  });

  for (const item of items) {
    const keys = enrolmentKeysOf(item);
    const place = getPlace(database, keys);
    // Several months or dates are all of one place.
    const isPart = item.WeeklySessionKey ?? item.MonthlySessionKey;
    const sum = isPart && items.length > 1 ? totalBeforeSurcharge(record) : item.SessionFee;
    const settledParts = Object.entries(place ? changes(item, place, settled, sum) : {});
    for (const [within, fields] of settledParts) updatePlaceCopies(database, keys, fields, within);
  }
  if (isPaid) markPaid(database, { kind: 'Session', key }, 'SessionDetails');
}

/** What an item changes, by the path from the place on. The sum is what was paid of the place. */
function changes(item: PaidItem, place: MemberSession, settled: Settled, sum: Amount) {
  const whole = { '': settled(sum) };
  const part = { ...settled(item.SessionFee), IsPaid: 'true' };
  const { WeeklySessionKey: date, MonthlySessionKey: month } = item;
  if (date) {
    const paid = { '': { ...whole[''], TotalFeesAmount: sum ?? '0' } };
    return { [`WeeklySession/${date}`]: part, ...placeAfter(date, place, paid) };
  }
  if (month) {
    const isLast = Object.entries(place.MonthlySession ?? {}).every(
      ([key, { AmountPayStatus }]) => key === month || AmountPayStatus !== 'Due',
    );
    return { [`MonthlySession/${month}`]: part, ...(isLast && whole) };
  }
  const isWhole = item.HasAppliedFullSessionAmount ?? true;
  // Who pays an installment session while enrolling pays all of it, and the item names no parts.
  const isPaid = (key: string) => (item.Installment ? key in item.Installment : isWhole);
  const installments = Object.entries(place.Installment ?? {})
    .filter(([key]) => isPaid(key))
    .map(([key, { AmountDue }]) => [
      `Installment/${key}`,
      settled(item.Installment?.[key]?.AmountPaid ?? AmountDue, '0.00'),
    ]);
  return { ...Object.fromEntries(installments), ...(isWhole && whole) } as Record<string, Fields>;
}

/** A weekly place says what is still due of its other dates, until all are paid. */
function placeAfter(paid: string, place: MemberSession, whole: Readonly<Record<string, Fields>>) {
  const others = Object.entries(place.WeeklySession ?? {}).filter(
    ([key, { IsActive, AmountPayStatus }]) =>
      key !== paid && IsActive === true && AmountPayStatus === 'Due',
  );
  const owed = totalText(others.map(([, { AmountDue }]) => AmountDue));
  return others.length
    ? { '': { AmountDue: owed, AmountToShow: owed, TotalFeesAmount: owed } }
    : whole;
}
