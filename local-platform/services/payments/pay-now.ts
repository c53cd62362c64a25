import { enrolmentOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { done, refused } from '../nest/answer.ts';
import { enrol, whyNoPlace } from '../sessions/enrol.ts';
import { receiptOf, sendReceipt } from './receipt.ts';
import { sessionBill } from './session-bill.ts';
import { requestAt } from './session-request.ts';
import { settleRequest } from './settle-request.ts';

/** Enrols those who pay a term in cash, by transfer or by voucher while enrolling. */
export const payNowWithoutCard: Endpoint = ({ body }, platform) => {
  const { database } = platform;
  // The name is spelled so.
  const request = requestAt(database, textOf(fieldsOf(body)['paymentGatewayyKey']));
  if (!request) return refused('There is no such payment request');
  const places = request.items.map(enrolmentOf);
  const refusal = whyNoPlace(database, places);
  if (refusal) return refused(refusal);
  enrol(database, places);
  settleRequest(database, request);
  const receipt = receiptOf(sessionBill(database, request), request.record.PaymentMode);
  sendReceipt({ ...receipt }, platform);
  return done(true);
};
