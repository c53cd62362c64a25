/*
 * Stores the paid state of a request, with the request's own key as the transaction number.
 */
import {
  type KeyedPaymentRequest,
  requestPath,
} from '../../../src/club/payment/request/payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';

/** Marks a payment request and each of its items as paid. */
export function markPaid(
  database: RecordTree,
  request: Pick<KeyedPaymentRequest, 'kind' | 'key'>,
  items: 'SessionDetails' | 'CampDetails',
): void {
  const path = requestPath(request);
  const paid = { IsPaid: true, TransactionNo: request.key };
  database.merge(path, paid);
  // The item keys come from the database, so a request without stored items is still marked
  // itself.
  for (const item of Object.keys(database.read(`${path}/${items}`) ?? {})) {
    database.merge(`${path}/${items}/${item}`, paid);
  }
}
