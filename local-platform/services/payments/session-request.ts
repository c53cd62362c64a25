/*
 * Reads a stored session payment request and hands it on with its key and its items as a list.
 */
import type {
  SessionPaymentItem,
  SessionPaymentRequest,
} from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { paymentRequestsPath } from '../../../src/club/payment/request/payment-request.ts';
import type { RecordTree } from '../../database/record-tree.ts';

export interface StoredSessionRequest {
  readonly key: string;
  readonly record: SessionPaymentRequest;
  readonly items: readonly PaidItem[];
}

/** Only the platform writes items for the dates of weekly sessions. */
export interface PaidItem extends SessionPaymentItem {
  readonly WeeklySessionKey?: string;
  readonly WeeklySessionName?: string;
}

export function getPaymentRequest(
  database: RecordTree,
  key: string,
): StoredSessionRequest | undefined {
  const record = database.read<SessionPaymentRequest>(sessionRequestPath(key));
  const items = Object.values(record?.SessionDetails ?? {});
  // A request without items counts as missing, so callers can rely on a first item.
  return record && items.length ? { key, record, items } : undefined;
}

/**
 * The key is the last part of the path, so it has to be filled in: an empty one would leave the
 * path ending in a slash.
 */
export function sessionRequestPath(key: string): string {
  return `${paymentRequestsPath('Session')}/${key}`;
}
