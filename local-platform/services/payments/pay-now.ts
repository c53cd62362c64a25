import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { Amount } from '../../../src/club/money/money.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { enrol, feeForNewPlace, validateEnrolment } from '../sessions/enrol.ts';
import { validatePrice } from './validate-price.ts';
import { receiptOf, sendReceipt } from './receipt.ts';
import { sessionInvoice } from './session-invoice.ts';
import { getPaymentRequest, type PaidItem, type StoredSessionRequest } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Returns a message for the member if the places can't be booked, or if their price has changed. */
export function validatePayNow(
  database: RecordTree,
  request: StoredSessionRequest,
  charged?: Amount,
): string | undefined {
  return (
    validateEnrolment(database, request.items.map(enrolmentKeysOf)) ??
    validatePrice(database, request, charged, newPlacePrice)
  );
}

function newPlacePrice(database: RecordTree, item: PaidItem): Amount {
  return feeForNewPlace(database, enrolmentKeysOf(item));
}

/** Enrols members who pay for the term by cash, bank transfer or voucher while enrolling. */
export const payNowWithoutCard: Endpoint = ({ body }, context) => {
  const { database } = context;
  // This isn't a typo: the app spells the field like this.
  const request = getPaymentRequest(database, textOf(fieldsOf(body)['paymentGatewayyKey']));
  if (!request) return badRequest("We can't find this payment.");
  const error = validatePayNow(database, request);
  if (error) return badRequest(error);
  enrol(database, request.items.map(enrolmentKeysOf));
  settleRequest(database, request);
  const receipt = receiptOf(sessionInvoice(database, request), request.record.PaymentMode);
  sendReceipt({ ...receipt }, context);
  return ok(true);
};
