import type { Enrollee } from '../../../src/club/enrolment/joining/enrollee.ts';
import { discountedDues } from '../../../src/club/enrolment/dues/due-discounts.ts';
import { dueTotals } from '../../../src/club/enrolment/dues/due-totals.ts';
import { openedDues } from '../../../src/club/enrolment/dues/opened-dues.ts';
import {
  commentMerges,
  settlementMerges,
} from '../../../src/club/enrolment/payment/payment-merges.ts';
import { placeToPay } from '../../../src/club/enrolment/dues/place-to-pay.ts';
import {
  type SelectedDue,
  withInstallments,
} from '../../../src/club/enrolment/dues/selected-dues.ts';
import { sessionPaymentRequest } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import { enrolmentRow } from '../../../src/club/enrolment/enrolment-rows.ts';
import { fullName } from '../../../src/club/member/full-name.ts';
import { totalText } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/dues/discounts.ts';
import { filledFields } from '../../../src/services/cloud/filled-fields.ts';
import { type Json, RecordTree } from '../../database/record-tree.ts';
import { requestAt, requestPath } from '../../services/payments/session-request.ts';
import { settleRequest } from '../../services/payments/settle-request.ts';
import { placeAt } from '../../services/sessions/places.ts';
import { dayText, shortDay } from '../days.ts';
import { orderNumber, paymentKey, type Payment } from '../payments.ts';
import { type DemoRecords, numberedKey } from '../records.ts';

/** A payment for what a place owes. The app itself reckons the amount. */
export interface PlacePayment extends Pick<Payment, 'number' | 'by' | 'on' | 'charge'> {
  /** The month or installment that it is for, where the place has them. */
  readonly part?: string;
  readonly discount?: DiscountEntry;
}

/** A due place after its payments, with their requests: all as the app and the platform write it. */
export function withPayments(
  due: DemoRecords,
  keys: EnrolmentKeys,
  person: Enrollee,
  payments: readonly PlacePayment[],
): DemoRecords {
  return afterPayments(due, payments, (database, payment) => pay(database, keys, person, payment));
}

/** The records after payments that change them, and with the payments' requests. */
export function afterPayments<P extends Pick<Payment, 'number'>>(
  due: DemoRecords,
  payments: readonly P[],
  pay: (database: RecordTree, payment: P) => void,
): DemoRecords {
  const database = new RecordTree();
  for (const [path, record] of Object.entries(due)) database.write(path, record);
  for (const payment of payments) pay(database, payment);
  const requests = payments.map(({ number }) => requestPath(paymentKey(number)));
  const paths = [...Object.keys(due), ...requests];
  return Object.fromEntries(paths.map((path) => [path, database.read(path)]));
}

function pay(database: RecordTree, keys: EnrolmentKeys, person: Enrollee, payment: PlacePayment) {
  const { number, by, on, charge = '0.00' } = payment;
  const dues = duesOf(database, keys, person, payment);
  const { payable } = dueTotals(dues);
  const request = {
    kind: 'Session',
    key: paymentKey(number),
    record: sessionPaymentRequest(
      {
        PaymentMode: by,
        ...(by === 'Online' && { PaymentCardType: 'UK Debit', ExtraCharge: charge }),
        TotalAmount: totalText([payable, charge]),
        SubTotalAmount: payable,
        OrderNo: orderNumber(on, number),
      },
      dues,
      { paymentDate: shortDay(on), newKey: newKeys() },
    ),
  };
  database.write(requestPath(request.key), filledFields(request.record) as Json);
  if (by === 'Online') {
    return settleRequest(database, requestAt(database, request.key)!, shortDay(on));
  }
  const merges = [
    ...settlementMerges(request, by === 'Cash' ? 'Coach' : undefined, shortDay(on)),
    ...commentMerges(request, 'Thank you for the good start'),
  ];
  for (const { path, fields } of merges)
    database.merge(path, filledFields(fields) as Record<string, Json>);
}

/** What the payment selection hands on when somebody chooses what is paid. */
function duesOf(
  database: RecordTree,
  keys: EnrolmentKeys,
  { Key, ParentKey, FirstName, LastName, IsChild }: Enrollee,
  { on, part, discount }: PlacePayment,
): readonly SelectedDue[] {
  const owner = { $key: keys.sessionKey, key: Key, MemberKey: Key, FirstName, LastName, IsChild };
  const place = enrolmentRow({ ...placeAt(database, keys)!, ...owner }, dayText(on));
  const payer = {
    kind: 'member',
    parentClubKey: keys.ParentClubKey,
    clubKey: keys.memberClubKey,
    memberKey: ParentKey || Key,
    name: fullName({ FirstName, LastName }),
    email: '',
  } as const;
  const { sessionDetails } = placeToPay(place, undefined, [place], payer)!;
  const opened = openedDues(sessionDetails, { paysMonths: false, today: dayText(on) });
  const granted = { activity: discount ? [discount] : [], club: [], forSiblings: false };
  return discountedDues(opened, granted, on).flatMap((due) => {
    if (due.PaymentOption === 104) return withInstallments(due, ({ Key }) => Key === part);
    const isPaid = due.PaymentOption !== 101 || due.MonthlySessionKey === part;
    return isPaid ? { ...due, IsSelected: true } : [];
  });
}

/** Keys that are new within one request. */
function newKeys(): () => string {
  let number = 0;
  return () => numberedKey('PaidItem', ++number);
}
