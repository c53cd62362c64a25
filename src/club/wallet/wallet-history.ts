import { localDateTime } from '../../services/calendar/local-date-time.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { WalletTransaction } from '../../services/web/nest/nest-wallet.ts';

/** What a member reads of a change in their wallet. */
interface WalletRow {
  readonly time: string;
  /** For what or from where; empty where there is nothing to say. */
  readonly source: string;
  readonly amount: number;
  /** Whether it came in or went out; no value for what the app doesn't know. */
  readonly moved?: 'in' | 'out';
  /** What the wallet held then. */
  readonly balance: number;
}

const directions: Readonly<Record<string, 'in' | 'out'>> = { 1: 'out', 2: 'in' };

export function walletRows(transactions: readonly WalletTransaction[]): WalletRow[] {
  return safeFlatMap(transactions, (transaction) => {
    const { UpdatedAt, transactionType, source, amount, availableBalance } = transaction;
    const moved = directions[transactionType];
    return {
      time: localDateTime(asText(UpdatedAt)) ?? '',
      source: moved && asText(source) !== 'n/a' ? asText(source) : '',
      amount,
      moved,
      balance: availableBalance,
    };
  });
}
