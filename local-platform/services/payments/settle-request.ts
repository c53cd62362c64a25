import type { MemberSession } from '../../../src/club/enrolment/enrolment-record.ts';
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { type Amount, difference, moneyText, sumOf } from '../../../src/club/money/money.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../src/services/calendar/date-text.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';
import { getPlace, updatePlaceCopies } from '../sessions/places.ts';
import { markPaid } from './mark-paid.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

type Fields = Readonly<Record<string, Json>>;

/** Returns the fields that record a payment on a place, or on a part of it. */
type PaidFields = (amount: Amount, stillDue?: string) => Fields;

/**
 * Records a payment on all copies of its places, and on the request. Payments that the club has to
 * verify, such as cash, are marked as pending.
 */
export function settleRequest(
  database: RecordTree,
  request: StoredSessionRequest,
  date = unpaddedDate(today()),
): void {
  const { key, record, items } = request;
  const isPaid = ['Online', 'Wallet'].includes(record.PaymentMode);
  const paidFields: PaidFields = (amount, stillDue = '0') => ({
    PaidBy: record.PaymentMode,
    AmountDue: stillDue,
    AmountPaid: amount ?? '0',
    AmountPayStatus: isPaid ? 'Paid' : 'Pending Verification',
    TransactionNo: key,
    TransactionDate: date,
  });

  // Includes discounts for paying several at once. The items don't.
  const totalOfParts = moneyText(difference(record.TotalAmount, record.ExtraCharge));
  for (const item of items) {
    const keys = enrolmentKeysOf(item);
    const place = getPlace(database, keys);
    // Several months or dates always belong to one place.
    const isPart = item.WeeklySessionKey ?? item.MonthlySessionKey;
    const sum = isPart && items.length > 1 ? totalOfParts : item.SessionFee;
    const changedParts = Object.entries(place ? changes(item, place, paidFields, sum) : {});
    for (const [within, fields] of changedParts) updatePlaceCopies(database, keys, fields, within);
  }
  if (isPaid) markPaid(database, { kind: 'Session', key }, 'SessionDetails');
}

/** The changes to a place, by their path within it. `sum` is the total paid for the place. */
function changes(item: PaidItem, place: MemberSession, paidFields: PaidFields, sum: Amount) {
  const whole = { '': paidFields(sum) };
  const part = { ...paidFields(item.SessionFee), IsPaid: 'true' };
  const { WeeklySessionKey: date, MonthlySessionKey: month } = item;
  if (date) {
    const paid = { '': { ...whole[''], TotalFeesAmount: sum ?? '0' } };
    return { [`WeeklySession/${date}`]: part, ...placeFieldsAfter(date, place, paid) };
  }
  if (month) {
    const isLast = Object.entries(place.MonthlySession ?? {}).every(
      ([key, { AmountPayStatus }]) => key === month || AmountPayStatus !== 'Due',
    );
    return { [`MonthlySession/${month}`]: part, ...(isLast && whole) };
  }
  const isWhole = item.HasAppliedFullSessionAmount ?? true;
  // Members who pay while enrolling pay all installments, and the item doesn't list them.
  const isPaid = (key: string) => (item.Installment ? key in item.Installment : isWhole);
  const installments = Object.entries(place.Installment ?? {})
    .filter(([key]) => isPaid(key))
    .map(([key, { AmountDue }]) => [
      `Installment/${key}`,
      paidFields(item.Installment?.[key]?.AmountPaid ?? AmountDue, '0.00'),
    ]);
  return { ...Object.fromEntries(installments), ...(isWhole && whole) } as Record<string, Fields>;
}

/** While a weekly place has other unpaid dates, it shows what is still due for them. */
function placeFieldsAfter(
  paid: string,
  place: MemberSession,
  whole: Readonly<Record<string, Fields>>,
) {
  const others = Object.entries(place.WeeklySession ?? {}).filter(
    ([key, { IsActive, AmountPayStatus }]) =>
      key !== paid && IsActive === true && AmountPayStatus === 'Due',
  );
  const owed = moneyText(sumOf(others.map(([, { AmountDue }]) => AmountDue)));
  return others.length
    ? { '': { AmountDue: owed, AmountToShow: owed, TotalFeesAmount: owed } }
    : whole;
}
