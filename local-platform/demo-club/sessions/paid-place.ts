/*
 * Works out what a demo place still owes and pays it with the club app's own checkout and merge
 * code. Due records are loaded into a fresh record tree, the payments run one after another, and
 * the same paths are read back together with one path for each payment request. A payment goes
 * from the stored place to checkout items, to totals, to a stored request, and then either through
 * `settleRequest` or through direct merges. The payments share one tree, so their order matters: a
 * later one starts from what an earlier one has left.
 */
import { discountedItems } from '../../../src/club/enrolment/checkout/checkout-discounts.ts';
import {
  type CheckoutItem,
  withInstallments,
} from '../../../src/club/enrolment/checkout/checkout-items.ts';
import { checkoutTotals } from '../../../src/club/enrolment/checkout/checkout-totals.ts';
import { initialCheckoutItems } from '../../../src/club/enrolment/checkout/initial-checkout-items.ts';
import { placeToPay } from '../../../src/club/enrolment/checkout/place-to-pay.ts';
import type { EnrolmentKeys } from '../../../src/club/enrolment/enrolment-record.ts';
import { enrolmentRow } from '../../../src/club/enrolment/enrolment-rows.ts';
import type { SessionParticipant } from '../../../src/club/enrolment/joining/session-participant.ts';
import { commentMerges, paidMerges } from '../../../src/club/enrolment/payment/payment-merges.ts';
import { sessionPaymentRequest } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { fullName } from '../../../src/club/member/full-name.ts';
import { moneyText, sumOf } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/amounts/discounts.ts';
import { withoutNullish } from '../../../src/services/cloud/without-nullish.ts';
import { RecordTree } from '../../database/record-tree.ts';
import { getPaymentRequest, sessionRequestPath } from '../../services/payments/session-request.ts';
import { settleRequest } from '../../services/payments/settle-request.ts';
import { getPlace } from '../../services/sessions/places.ts';
import { isoDate, unpaddedDate } from '../days.ts';
import { cardFields, type DemoPayment, orderNumber, paymentKey } from '../payments.ts';
import { type DemoRecords, numberedKey } from '../records.ts';

/** A payment for what is due for a place. The app's own code works out the amount. */
export interface DemoPlacePayment extends Pick<DemoPayment, 'number' | 'by' | 'on' | 'charge'> {
  /** The month or installment to pay for, if the place has any. */
  readonly part?: string;
  /**
   * Counts as an activity discount. Club and sibling discounts are not granted here.
   */
  readonly discount?: DiscountEntry;
}

/** Pays for a place as the app and the platform would. Includes the payment requests. */
export function withPayments(
  due: DemoRecords,
  keys: EnrolmentKeys,
  person: SessionParticipant,
  payments: readonly DemoPlacePayment[],
): DemoRecords {
  // The closure holds the keys and the person, so `afterPayments` needs to know nothing of a
  // payment but its number.
  return afterPayments(due, payments, (database, payment) => pay(database, keys, person, payment));
}

/** Calls `pay` for each payment. Returns the changed records and the payment requests. */
export function afterPayments<P extends Pick<DemoPayment, 'number'>>(
  due: DemoRecords,
  payments: readonly P[],
  pay: (database: RecordTree, payment: P) => void,
): DemoRecords {
  const database = new RecordTree();
  for (const [path, record] of Object.entries(due)) database.write(path, record);
  for (const payment of payments) pay(database, payment);
  // `due` has no requests in it, so their paths come from the payment numbers. Two payments with
  // the same number would share one path and leave a single entry in the result.
  const requests = payments.map(({ number }) => sessionRequestPath(paymentKey(number)));
  // Only these paths are returned, and a change that a payment makes elsewhere in the tree is left
  // behind. Three due records and two payments give five entries.
  const paths = [...Object.keys(due), ...requests];
  return Object.fromEntries(paths.map((path) => [path, database.read(path)]));
}

function pay(
  database: RecordTree,
  keys: EnrolmentKeys,
  person: SessionParticipant,
  payment: DemoPlacePayment,
) {
  const { number, by, on, charge = '0.00' } = payment;
  const items = duesOf(database, keys, person, payment);
  // The charge goes on top of `payable` in the total but not in the subtotal. With 96.00 payable
  // and a charge of 1.50, the subtotal is 96.00 and the total 97.50.
  const { payable } = checkoutTotals(items);
  const request = {
    kind: 'Session',
    key: paymentKey(number),
    record: sessionPaymentRequest(
      {
        PaymentMode: by,
        ...cardFields(payment),
        TotalAmount: moneyText(sumOf([payable, charge])),
        SubTotalAmount: payable,
        OrderNo: orderNumber(on, number),
      },
      items,
      { paymentDate: unpaddedDate(on), newKey: newKeys() },
    ),
  };
  // Must come before settling, because the online branch reads the request back by its key.
  database.write(sessionRequestPath(request.key), withoutNullish(request.record));
  // An online payment ends here, so the merges below apply only to the other ways to pay.
  if (by === 'Online') {
    return settleRequest(database, getPaymentRequest(database, request.key)!, unpaddedDate(on));
  }
  const merges = [
    ...paidMerges(request, by === 'Cash' ? 'Coach' : undefined, unpaddedDate(on)),
    ...commentMerges(request, 'Thank you for a great start'),
  ];
  // Applied in list order: first the fields for the payment, then those for the comment.
  for (const { path, fields } of merges) database.merge(path, withoutNullish(fields));
}

/** What the app's payment page passes on once the member has chosen what to pay. */
function duesOf(
  database: RecordTree,
  keys: EnrolmentKeys,
  { Key, ParentKey, FirstName, LastName, IsChild }: SessionParticipant,
  { on, part, discount }: DemoPlacePayment,
): readonly CheckoutItem[] {
  // Spread over the stored place below, so these values win where both have the same field.
  const owner = { $key: keys.sessionKey, key: Key, MemberKey: Key, FirstName, LastName, IsChild };
  // Read again for each payment, so that the dues reflect the payments before it. The place must
  // already be in the tree.
  const place = enrolmentRow({ ...getPlace(database, keys)!, ...owner }, isoDate(on));
  // A parent pays for a child. `||` also passes over an empty `ParentKey`, so a person without a
  // parent is their own payer.
  const payer = {
    kind: 'member',
    parentClubKey: keys.ParentClubKey,
    clubKey: keys.memberClubKey,
    memberKey: ParentKey || Key,
    name: fullName({ FirstName, LastName }),
    email: '',
  } as const;
  const { sessionDetails } = placeToPay(place, undefined, [place], payer)!;
  const opened = initialCheckoutItems(sessionDetails, { paysMonths: false, today: isoDate(on) });
  const granted = { activity: discount ? [discount] : [], club: [], forSiblings: false };
  // An empty array drops an item. Of three monthly items with `part` set to the key of the second,
  // only the second stays and is selected.
  return discountedItems(opened, granted, on).flatMap((item) => {
    // An installment place remains one item; the choice is made among the installments inside it.
    if (item.PaymentOption === 104) return withInstallments(item, ({ Key }) => Key === part);
    // Items other than monthly ones are paid in full, whatever `part` holds.
    const isPaid = item.PaymentOption !== 101 || item.MonthlySessionKey === part;
    return isPaid ? { ...item, IsSelected: true } : [];
  });
}

/** Makes keys that are unique within one request. */
function newKeys(): () => string {
  // Starts afresh for each request, so the first item gets number 1.
  let number = 0;
  return () => numberedKey('PaidItem', ++number);
}
