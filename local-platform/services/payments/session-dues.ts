import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { enrol, validateEnrolment } from '../sessions/enrol.ts';
import { updatePlaceCopies } from '../sessions/places.ts';
import { amountMismatch } from './amount-mismatch.ts';
import { validateDues } from './paid-parts.ts';
import type { PaymentHandler } from './payment-handler.ts';
import { sessionInvoice } from './session-invoice.ts';
import { getPaymentRequest, type StoredSessionRequest } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Places in sessions, their months and their installments. The app has written a request for them. */
export const sessionDues: PaymentHandler = {
  validate(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return "We can't find this payment.";
    if (request.record.IsPaid) return 'This has already been paid.';
    return isForNewPlaces(order)
      ? validateEnrolment(database, request.items.map(enrolmentKeysOf))
      : validateDues(database, request.items);
  },

  invoice(order, { database }) {
    return sessionInvoice(database, requestOf(order, database)!);
  },

  settle(order, { database }, amount) {
    const request = requestOf(order, database)!;
    if (isForNewPlaces(order)) enrol(database, request.items.map(enrolmentKeysOf));
    const odd = amountMismatch(database, request, amount);
    if (odd) console.warn(`Amounts disagree in payment ${request.key}: ${odd}`);
    settleRequest(database, request);
    // The card of a subscription pays the months to come.
    if (order['planId']) {
      for (const item of request.items)
        updatePlaceCopies(database, enrolmentKeysOf(item), { IsSubScribed: 1 });
    }
  },
};

function requestOf(order: Fields, database: RecordTree): StoredSessionRequest | undefined {
  // The name is spelled so.
  return getPaymentRequest(database, textOf(order['paymentGatewayyKey']));
}

/** Whoever pays while enrolling has no place before the payment. */
function isForNewPlaces({ isPayNow }: Fields): boolean {
  return textOf(isPayNow) === '1';
}
