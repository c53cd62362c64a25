import type { Merge } from '../../../services/cloud/merge.ts';
import type { KeyedPaymentRequest } from '../../payment/request/payment-request.ts';
import type { CashOrTransfer } from '../../payment/request/single-payment-request.ts';
import { mergesForAllCopies, type PlaceOwnerKeys } from '../../place/place-copies.ts';
import { entryMerges, entryPaths, type EntryToPay } from '../entry-record.ts';

/** A payment that the club checks itself. */
export interface OfflineEntryPayment {
  readonly mode: CashOrTransfer;
  /** To whom cash is handed over. */
  readonly cashPayTo?: string;
  /** Stands with the entry. */
  readonly message: string;
}

/** Writes the entry, or over the one that was due, with its payment. */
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
