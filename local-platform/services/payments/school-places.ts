/*
 * Decides whether a school place can be paid for, draws up its bill and records the payment. The
 * order supplies just a key; names, fees and totals come from the stored request, and the booking
 * state comes from the place itself. `bill` and `settle` don't check anything again, so they
 * depend on `refusal` having found no objection.
 */
import { isSettled, type Dues } from '../../../src/club/payment/dues/dues.ts';
import {
  requestPath,
  type WrittenRequest,
} from '../../../src/club/payment/request/payment-request.ts';
import {
  copiesOf,
  type SchoolPaymentItem,
  type SchoolPaymentRequest,
  schoolSettlement,
} from '../../../src/club/school/payment/school-payment-request.ts';
import { today } from '../../../src/services/calendar/calendar-day.ts';
import { unpadded } from '../../../src/services/calendar/date-text.ts';
import { filledFields } from '../../../src/services/cloud/filled-fields.ts';
import type { Json, RecordTree } from '../../database/record-tree.ts';
import { textOf, type Fields } from '../fields.ts';
import { contactOf, memberName } from '../people.ts';
import type { Payable } from './bill.ts';
import { markPaid } from './mark-paid.ts';

const kind = 'SchoolSession';

/** Places in schools. The app has written a request for each. */
export const schoolPlaces: Payable = {
  refusal(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return 'There is no such payment request';
    const item = itemOf(request);
    // `read` gives untyped data here, so the cast names just the fields that the checks below use.
    // Nothing verifies them at runtime.
    const place = database.read(copiesOf(item).member) as (Dues & { IsActive?: boolean }) | null;
    const whose = `${item.SessionName} for ${memberName(database, item.ParentClubKey, item.MemberKey)}`;
    if (place?.IsActive !== true) return `${whose} is not booked`;
    // The result is undefined when nothing stands in the way of paying.
    return isSettled(place) ? `${whose} has been paid already` : undefined;
  },

  bill(order, { database }) {
    // The `!` holds only if the request is still there. Without one, `itemOf` would throw.
    const request = requestOf(order, database)!;
    const { ParentClubKey, MemberKey, ParentMemberKey, SessionName, SessionFee } = itemOf(request);
    // The defaults cover fields that the request leaves out: the bill then shows a charge of 0.00
    // and a blank order number.
    const { OrderNo = '', ExtraCharge = '0.00', TotalAmount } = request.record;
    return {
      parentClub: ParentClubKey,
      payer: contactOf(database, ParentClubKey, ParentMemberKey || MemberKey),
      orderNumber: OrderNo,
      lines: [
        {
          what: SessionName,
          whose: memberName(database, ParentClubKey, MemberKey),
          amount: textOf(SessionFee),
        },
      ],
      charge: ExtraCharge,
      total: TotalAmount,
    };
  },

  settle(order, { database }) {
    const request = requestOf(order, database)!;
    // The date is worked out once, before the loop, so every record gets the same one even around
    // midnight.
    for (const { path, fields } of schoolSettlement(request, unpadded(today()))) {
      database.merge(path, filledFields(fields) as Record<string, Json>);
    }
    markPaid(database, request, 'SessionDetails');
  },
};

function requestOf(
  order: Fields,
  database: RecordTree,
): WrittenRequest<SchoolPaymentRequest> | undefined {
  const key = textOf(order['paymentGatewayKey']);
  const record = key && database.read(requestPath({ kind, key }));
  // Adds the kind and key to the record, because `markPaid` needs them to tell which request was
  // paid.
  return record ? { kind, key, record: record as unknown as SchoolPaymentRequest } : undefined;
}

function itemOf({ record }: WrittenRequest<SchoolPaymentRequest>): SchoolPaymentItem {
  return Object.values(record.SessionDetails)[0]!;
}
