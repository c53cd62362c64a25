import type { Merge } from '../../../services/cloud/merge.ts';
import type { KeyedPaymentRequest } from '../../payment/request/payment-request.ts';
import type { CashOrTransfer } from '../../payment/request/single-payment-request.ts';
import { mergesForAllCopies, type PlaceOwnerKeys } from '../../place/place-copies.ts';
import { entryMerges, entryPaths, type EntryToPay } from '../entry-record.ts';

/** A payment that the club has to verify. */
export interface OfflineEntryPayment {
  readonly mode: CashOrTransfer;
  /** Who receives the cash. */
  readonly cashPayTo?: string;
  /** Stored with the entry as a comment. */
  readonly message: string;
}

/** Saves the entry with its payment, or replaces the one that was unpaid. */
export function offlineEntryMerges(
  entry: EntryToPay,
  player: PlaceOwnerKeys,
  { key, record }: KeyedPaymentRequest,
  { cashPayTo = entry.CashPayTo, message }: OfflineEntryPayment,
): Merge[] {
  const paid = {
    ...entry,
    AmountPayStatus: 'Pending Verification',
    CashPayTo: cashPayTo,
    PaymentGatewayInfo: record,
  };
  const copies = entryPaths(entry.TournamentKey, entry.ActiveGroupKey ?? '', player);
  return [
    ...entryMerges(paid, player),
    ...(message ? mergesForAllCopies(copies, { Comments: message }, `CommentsByUser/${key}`) : []),
  ];
}
