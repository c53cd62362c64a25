/*
 * Keeps each wallet as a list of transactions, with no separate balance: the balance is the
 * `availableBalance` of the last one. `addToWallet` and `payFromWallet` both read the history, let
 * `walletLine` work out the next line from the last, and push it. The order of the list therefore
 * matters, and a line out of place would give a wrong balance.
 */
import {
  type Amount,
  asMoney,
  difference,
  moneyText,
  sumOf,
} from '../../../src/club/money/money.ts';
import type { WalletTransaction } from '../../../src/services/web/nest/nest-wallet.ts';
import type { RecordTree } from '../../database/record-tree.ts';

/** Money that goes into a wallet or, with `isPaidOut`, leaves it. */
export interface Movement {
  readonly on: Date;
  readonly amount: Amount;
  readonly isPaidOut?: boolean;
  /** Shown to the member. */
  readonly source: string;
}

export function walletPath(member: string): string {
  return `LocalPlatform/Wallet/${member}`;
}

/** Earliest first. */
export function walletHistory(database: RecordTree, member: string): WalletTransaction[] {
  return Object.values(database.read<Record<string, WalletTransaction>>(walletPath(member)) ?? {});
}

/** The transaction that a movement adds to the wallet's history. */
export function walletLine(
  history: readonly WalletTransaction[],
  { on, amount, isPaidOut = false, source }: Movement,
) {
  const before = history.at(-1)?.availableBalance;
  // From a balance of 20.00, paying out 8.50 gives type 1, amount 8.5 and balance 11.5. The amount
  // stays positive, as the type holds the direction.
  const after = isPaidOut ? difference(before, amount) : sumOf([before, amount]);
  return {
    UpdatedAt: on.toISOString(),
    transactionType: isPaidOut ? 1 : 2,
    source,
    amount: Number(moneyText(amount)),
    availableBalance: after.toNumber(),
  } satisfies WalletTransaction;
}

export function addToWallet(
  database: RecordTree,
  member: string,
  amount: Amount,
  source: string,
): void {
  const line = walletLine(walletHistory(database, member), { on: new Date(), amount, source });
  database.push(walletPath(member), line);
}

/** Returns false if there isn't enough in the wallet. */
export function payFromWallet(
  database: RecordTree,
  member: string,
  amount: Amount,
  source: string,
): boolean {
  const history = walletHistory(database, member);
  const balance = asMoney(history.at(-1)?.availableBalance);
  // A balance equal to the amount is enough. A wallet without transactions has no balance, so it
  // refuses any payment.
  if (!balance?.gte(asMoney(amount) ?? 0)) return false;
  const payment = { on: new Date(), amount, isPaidOut: true, source };
  database.push(walletPath(member), walletLine(history, payment));
  return true;
}
