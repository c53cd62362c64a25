/*
 * Takes card payments for holiday camp places. An order holds just the key of a payment request,
 * and each step loads that request from the database again. validate compares the request with the
 * places as they are now, and has to pass before invoice or settle is called, because those two
 * don't check again. settleCamps writes the payment to the copies of each place and then marks the
 * request itself.
 */
import { dueSessions } from '../../../src/club/holiday-camp/basket/camp-discounts.ts';
import {
  amountAfterDiscounts,
  campPaidMerges,
  type CampPaymentItem,
  type CampRequest,
  copiesOf,
  hasAddedSessions,
} from '../../../src/club/holiday-camp/payment/camp-payment-request.ts';
import type { MemberHolidayCamp } from '../../../src/club/holiday-camp/member-camp.ts';
import { difference, moneyText } from '../../../src/club/money/money.ts';
import { isPaidOrPending } from '../../../src/club/payment/amounts/payment-fields.ts';
import { requestPath } from '../../../src/club/payment/request/payment-request.ts';
import { mergesForAllCopies } from '../../../src/club/place/place-copies.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { withoutNullish } from '../../../src/services/cloud/without-nullish.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { contactOf, memberName } from '../people.ts';
import { markPaid } from './mark-paid.ts';
import type { PaymentHandler } from './payment-handler.ts';

const kind = 'HolidayCamp';

/** Places in holiday camps. Those that are paid together have one payment request. */
export const campPayment: PaymentHandler = {
  validate(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return "We can't find this payment.";
    // The request has one total for all its items, so a single item that can't be paid refuses the
    // whole payment.
    for (const item of itemsOf(request)) {
      const place = currentPlace(database, copiesOf(item).member);
      const description = `${item.CampName} for ${memberName(database, item.ParentClubKey, item.MemberKey)}`;
      if (!place.IsActive) return `${description} isn't booked.`;
      if (isPaidOrPending(place)) return `${description} has already been paid.`;
      if (!areSessionsDue(item, place)) return `${description} has changed.`;
      if (hasChangedPrice(item, place)) return `${description} has changed price.`;
    }
    return undefined;
  },

  invoice(order, { database }) {
    // This relies on validate having found the request. The same goes for settle.
    const request = requestOf(order, database)!;
    const { OrderNo = '', ExtraCharge = '0.00', TotalAmount } = request.record;
    const items = itemsOf(request);
    // requestOf only returns requests with at least one item, so the first one exists. Its parent
    // is the payer, or the member if ParentMemberKey is empty.
    const [{ ParentClubKey, MemberKey, ParentMemberKey }] = items as [CampPaymentItem];
    return {
      parentClub: ParentClubKey,
      payer: contactOf(database, ParentClubKey, ParentMemberKey || MemberKey),
      orderNumber: OrderNo,
      lines: items.map((item) => ({
        description: item.CampName,
        forMember: memberName(database, ParentClubKey, item.MemberKey),
        amount: moneyText(amountAfterDiscounts(item)),
      })),
      charge: ExtraCharge,
      total: TotalAmount,
    };
  },

  settle(order, { database }) {
    settleCamps(database, requestOf(order, database)!);
  },
};

/** Marks the request and its places as paid by card. */
export function settleCamps(database: RecordTree, request: CampRequest, date = today()): void {
  const transaction = { TransactionNo: request.key, TransactionDate: date };
  // The full list of changes is worked out before the first write, so currentPlace still sees the
  // amounts and sessions from before the payment.
  const merges = [
    ...campPaidMerges(request, {
      today: date,
      currentPlace: (path) => currentPlace(database, path),
    }),
    ...itemsOf(request).flatMap((item) => mergesForAllCopies(copiesOf(item), transaction)),
  ];
  for (const { path, fields } of merges) {
    database.merge(path, withoutNullish(fields));
  }
  markPaid(database, request, 'CampDetails');
}

function currentPlace(database: RecordTree, path: string): MemberHolidayCamp {
  // A place that no longer exists counts as inactive, so validate reports it as not booked instead
  // of failing. A stored IsActive replaces the default.
  return { IsActive: false, ...database.read<MemberHolidayCamp>(path) };
}

/** Whether every session in the request is still booked and unpaid. */
function areSessionsDue({ Session }: CampPaymentItem, place: MemberHolidayCamp): boolean {
  const due = dueSessions(place).map(({ Key }) => Key);
  // Sessions that are due but not in the request don't matter here. If the request is for Monday
  // and only Tuesday is still due, the result is false.
  return Object.values(Session ?? []).every(({ SessionKey }) => due.includes(SessionKey));
}

/** Sessions that were added since the request can be paid later. */
function hasChangedPrice(item: CampPaymentItem, place: MemberHolidayCamp): boolean {
  const rest = difference(place.AmountDue, item.CampFee);
  // With a fee of 20.00 in the request and 35.00 due, the extra 15.00 is fine if a session was
  // added, and only a negative rest is refused. Without an added session the two must match
  // exactly, so 25.00 due is a changed price.
  return hasAddedSessions(item, place) ? rest.lt(0) : !rest.eq(0);
}

function requestOf(order: Fields, database: RecordTree): CampRequest | undefined {
  const key = textOf(order['paymentGatewayKey']);
  // An empty key skips the read, so it can't address anything other than a single request.
  const record = key && database.read<CampRequest['record']>(requestPath({ kind, key }));
  const request = record && { kind, key, record };
  // A request without items is treated as not found, which validate, invoice and settle depend on.
  return request && itemsOf(request).length ? request : undefined;
}

function itemsOf({ record }: CampRequest): CampPaymentItem[] {
  return Object.values(record.CampDetails ?? {});
}
