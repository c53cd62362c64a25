import {
  type KeyedPaymentRequest,
  requestPath,
} from '../../../src/club/payment/request/payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';

/** Notes on a payment request, and on each of the items in it, that the money has come. */
export function markPaid(
  database: RecordTree,
  request: Pick<KeyedPaymentRequest, 'kind' | 'key'>,
  items: 'SessionDetails' | 'CampDetails',
): void {
  const path = requestPath(request);
  const paid = { IsPaid: true, TransactionNo: request.key };
  database.merge(path, paid);
  for (const item of Object.keys(database.read(`${path}/${items}`) ?? {})) {
    database.merge(`${path}/${items}/${item}`, paid);
  }
}
