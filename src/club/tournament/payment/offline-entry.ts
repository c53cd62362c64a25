import type { Merge } from '../../../services/cloud/merge.ts';
import type { WrittenRequest } from '../../payment/request/payment-request.ts';
import type { SingleMode } from '../../payment/request/single-payment-request.ts';
import { type HolderKeys, mergesForAllCopies } from '../../place/place-copies.ts';
import { entryMerges, entryPaths, type EntryToPay } from '../entry-record.ts';

/** A payment that the club checks itself. */
export interface OfflineEntry {
  readonly mode: SingleMode;
  /** To whom cash is handed over. */
  readonly cashPayTo?: string;
  /** Stands with the entry. */
  readonly message: string;
}

/** Writes the entry, or over the one that was due, with its payment. */
export function offlineEntryMerges(
  entry: EntryToPay,
  player: HolderKeys,
  { key, record }: WrittenRequest,
  { cashPayTo = entry.CashPayTo, message }: OfflineEntry,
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
