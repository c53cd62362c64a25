import { enrolmentOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { textOf, type Fields } from '../fields.ts';
import { enrol, whyNoPlace } from '../sessions/enrol.ts';
import { changePlace } from '../sessions/places.ts';
import { disagreement } from './amounts-agree.ts';
import type { Payable } from './bill.ts';
import { whyNotDue } from './paid-parts.ts';
import { sessionBill } from './session-bill.ts';
import { requestAt, type WrittenRequest } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Places in sessions, their months and their installments. The app has written a request for them. */
export const sessionDues: Payable = {
  refusal(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return 'There is no such payment request';
    if (request.record.IsPaid) return 'This has been paid already';
    return isForNewPlaces(order)
      ? whyNoPlace(database, request.items.map(enrolmentOf))
      : whyNotDue(database, request.items);
  },

  bill(order, { database }) {
    return sessionBill(database, requestOf(order, database)!);
  },

  settle(order, { database }, amount) {
    const request = requestOf(order, database)!;
    if (isForNewPlaces(order)) enrol(database, request.items.map(enrolmentOf));
    const odd = disagreement(database, request, amount);
    if (odd) console.warn(`Amounts disagree in payment ${request.key}: ${odd}`);
    settleRequest(database, request);
    // The card of a subscription pays the months to come.
    if (order['planId']) {
      for (const item of request.items)
        changePlace(database, enrolmentOf(item), { IsSubScribed: 1 });
    }
  },
};

function requestOf(order: Fields, database: RecordTree): WrittenRequest | undefined {
  // The name is spelled so.
  return requestAt(database, textOf(order['paymentGatewayyKey']));
}

/** Whoever pays while enrolling has no place before the payment. */
function isForNewPlaces({ isPayNow }: Fields): boolean {
  return textOf(isPayNow) === '1';
}
