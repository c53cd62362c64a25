import type { Merge } from '../../../services/cloud/merge.ts';
import type { OfflineMode, PaymentRequest, WrittenRequest } from '../../payment/payment-request.ts';
import { type HolderKeys, mergesForAllCopies } from '../../place/place-copies.ts';
import { entryMerges, entryPaths, type EntryToPay } from '../entry-record.ts';

/** One attempt to pay an entry without a card. */
export interface EntryPaymentRequest extends PaymentRequest {
  readonly PaymentOption: 100 | 101;
}

/** A payment that the club checks itself. */
export interface OfflineEntry {
  readonly mode: Extract<OfflineMode, 'Cash' | 'BACS'>;
  /** To whom cash is handed over. */
  readonly cashPayTo?: string;
  /** Stands with the entry. */
  readonly message: string;
}

export function entryRequest(
  entry: EntryToPay,
  mode: OfflineEntry['mode'],
  { key, OrderNo }: { readonly key: string; readonly OrderNo: string },
): WrittenRequest<EntryPaymentRequest> {
  const TotalAmount = `${entry.TotalAmount ?? ''}`;
  const record: EntryPaymentRequest = {
    TotalAmount,
    SubTotalAmount: mode === 'Cash' ? '0' : TotalAmount,
    IsPaid: false,
    TransactionNo: '',
    PaymentMode: mode,
    OrderNo,
    PaymentOption: mode === 'Cash' ? 101 : 100,
  };
  return { kind: `Tournament/${entry.TournamentKey}`, key, record };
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
