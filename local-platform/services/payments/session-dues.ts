import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { type Fields, textOf } from '../fields.ts';
import { enrol } from '../sessions/enrol.ts';
import { updatePlaceCopies } from '../sessions/places.ts';
import { validatePrice } from './validate-price.ts';
import { validateDues } from './paid-parts.ts';
import { validatePayNow } from './pay-now.ts';
import type { PaymentHandler } from './payment-handler.ts';
import { sessionInvoice } from './session-invoice.ts';
import { getPaymentRequest, type StoredSessionRequest } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/**
 * Places in sessions, and their months and installments. The app writes a payment request for them.
 */
export const sessionDues: PaymentHandler = {
  validate(order, { database }) {
    const request = requestOf(order, database);
    if (!request) return "We can't find this payment.";
    if (request.record.IsPaid) return 'This has already been paid.';
    const amount = textOf(order['amount']) || undefined;
    return isForNewPlaces(order)
      ? validatePayNow(database, request, amount)
      : (validateDues(database, request.items) ?? validatePrice(database, request, amount));
  },

  invoice(order, { database }) {
    return sessionInvoice(database, requestOf(order, database)!);
  },

  settle(order, { database }) {
    const request = requestOf(order, database)!;
    if (isForNewPlaces(order)) enrol(database, request.items.map(enrolmentKeysOf));
    settleRequest(database, request);
    // The card will also pay for the following months.
    if (order['planId']) {
      for (const item of request.items)
        updatePlaceCopies(database, enrolmentKeysOf(item), { IsSubScribed: 1 });
    }
  },
};

function requestOf(order: Fields, database: RecordTree): StoredSessionRequest | undefined {
  // This isn't a typo: the app spells the field like this.
  return getPaymentRequest(database, textOf(order['paymentGatewayyKey']));
}

/** Members who pay while enrolling only get their place with the payment. */
function isForNewPlaces({ isPayNow }: Fields): boolean {
  return textOf(isPayNow) === '1';
}
