import { text } from '../../services/cloud/read-record.ts';
import { momentText } from '../../services/calendar/moment-text.ts';
import { rowsOf } from '../../services/lists/rows-of.ts';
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
  return rowsOf(transactions, (transaction) => {
    const { UpdatedAt, transactionType, source, amount, availableBalance } = transaction;
    const moved = directions[transactionType];
    return {
      time: momentText(text(UpdatedAt)) ?? '',
      source: moved && text(source) !== 'n/a' ? text(source) : '',
      amount,
      moved,
      balance: availableBalance,
    };
  });
}
