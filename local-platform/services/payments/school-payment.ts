/*
 * Checks, invoices and settles the payment for one place in a school session. Each step starts
 * from the order alone: it looks up the stored request by the order's key and works on the first
 * item in it. The invoice and the settlement take for granted that the request exists, so
 * validation has to come first. Settling updates the place's records, then marks the request as
 * paid.
 */
import { isSameAmount } from '../../../src/club/money/money.ts';
import { isPaidOrPending } from '../../../src/club/payment/amounts/payment-fields.ts';
import {
  type KeyedPaymentRequest,
  requestPath,
} from '../../../src/club/payment/request/payment-request.ts';
import {
  copiesOf,
  schoolPaidMerges,
  type SchoolPaymentItem,
  type SchoolPaymentRequest,
} from '../../../src/club/school/payment/school-payment-request.ts';
import type { MemberSchoolSession } from '../../../src/club/school/school-place-record.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpaddedDate } from '../../../src/services/calendar/date-text.ts';
import { withoutNullish } from '../../../src/services/cloud/without-nullish.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { contactOf, memberName } from '../people.ts';
import { markPaid } from './mark-paid.ts';
import type { PaymentHandler } from './payment-handler.ts';

/**
 * Used both to find the request and to label it for `markPaid`, so the two agree.
 */
const kind = 'SchoolSession';

/** Places in school sessions. The app writes a payment request for each one. */
export const schoolPayment: PaymentHandler = {
  validate(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return "We can't find this payment.";
    const item = itemOf(request);
    const place = database.read<MemberSchoolSession>(copiesOf(item).member);
    const description = `${item.SessionName} for ${memberName(database, item.ParentClubKey, item.MemberKey)}`;
    // A place that no longer exists gets the same answer as an inactive one. From here on, `place`
    // can't be null.
    if (place?.IsActive !== true) return `${description} isn't booked.`;
    if (isPaidOrPending(place)) return `${description} has already been paid.`;
    // The item keeps the fee from when the request was written, while the place has the current
    // one. If the item says 40 and the place now says 45, the member gets the message.
    return isSameAmount(place.SessionFee, item.SessionFee)
      ? undefined
      : `${description} has changed price.`;
  },

  invoice(order, { database }) {
    const request = requestOf(order, database)!;
    // An empty `ParentMemberKey` counts as none, so the member is then the payer.
    const { ParentClubKey, MemberKey, ParentMemberKey, SessionName, SessionFee } = itemOf(request);
    const { OrderNo = '', ExtraCharge = '0.00', TotalAmount } = request.record;
    return {
      parentClub: ParentClubKey,
      payer: contactOf(database, ParentClubKey, ParentMemberKey || MemberKey),
      orderNumber: OrderNo,
      lines: [
        {
          description: SessionName,
          forMember: memberName(database, ParentClubKey, MemberKey),
          amount: textOf(SessionFee),
        },
      ],
      charge: ExtraCharge,
      total: TotalAmount,
    };
  },

  settle(order, { database }) {
    const request = requestOf(order, database)!;
    for (const { path, fields } of schoolPaidMerges(request, unpaddedDate(today()))) {
      database.merge(path, withoutNullish(fields));
    }
    // Comes last: if one of the merges throws, the request isn't marked as paid.
    markPaid(database, request, 'SessionDetails');
  },
};

function requestOf(
  order: Fields,
  database: RecordTree,
): KeyedPaymentRequest<SchoolPaymentRequest> | undefined {
  const key = textOf(order['paymentGatewayKey']);
  // Without a key there's no read, and the result is undefined, as it is for a key with no record.
  const record = key && database.read<SchoolPaymentRequest>(requestPath({ kind, key }));
  return record ? { kind, key, record } : undefined;
}

/**
 * Needs at least one entry in `SessionDetails`, and ignores any after the first.
 */
function itemOf({ record }: KeyedPaymentRequest<SchoolPaymentRequest>): SchoolPaymentItem {
  return Object.values(record.SessionDetails)[0]!;
}
