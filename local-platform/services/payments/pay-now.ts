import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { enrol, validateEnrolment } from '../sessions/enrol.ts';
import { receiptOf, sendReceipt } from './receipt.ts';
import { sessionInvoice } from './session-invoice.ts';
import { getPaymentRequest } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Enrols members who pay for the term by cash, bank transfer or voucher while enrolling. */
export const payNowWithoutCard: Endpoint = ({ body }, context) => {
  const { database } = context;
  // This isn't a typo: the app spells the field like this.
  const request = getPaymentRequest(database, textOf(fieldsOf(body)['paymentGatewayyKey']));
  if (!request) return badRequest("We can't find this payment.");
  const places = request.items.map(enrolmentKeysOf);
  const error = validateEnrolment(database, places);
  if (error) return badRequest(error);
  enrol(database, places);
  settleRequest(database, request);
  const receipt = receiptOf(sessionInvoice(database, request), request.record.PaymentMode);
  sendReceipt({ ...receipt }, context);
  return ok(true);
};
