import { localDateTime } from '../../services/calendar/local-date-time.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { WalletTransaction } from '../../services/web/nest/nest-wallet.ts';

/** A transaction in the wallet, formatted for the member. */
interface WalletRow {
  readonly time: string;
  /** What the money was for, or where it came from. Empty if unknown. */
  readonly source: string;
  readonly amount?: number;
  /** Undefined if the amount is missing or the app doesn't know the type of the transaction. */
  readonly moved?: 'in' | 'out';
  /** The balance after the transaction. */
  readonly balance?: number;
}

const directions: Readonly<Record<string, 'in' | 'out'>> = { 1: 'out', 2: 'in' };

export function walletRows(transactions: readonly WalletTransaction[]): WalletRow[] {
  return safeFlatMap(transactions, (transaction) => {
    const { UpdatedAt, transactionType, source, amount, availableBalance } = transaction;
    const direction = directions[transactionType];
    return {
      time: localDateTime(asText(UpdatedAt)) ?? '',
      source: direction && asText(source) !== 'n/a' ? asText(source) : '',
      amount,
      moved: asText(amount) ? direction : undefined,
      balance: availableBalance,
    };
  });
}
