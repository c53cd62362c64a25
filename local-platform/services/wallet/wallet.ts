import { type Amount, decimal, differenceText, totalText } from '../../../src/club/money/money.ts';
import type { WalletTransaction } from '../../../src/services/web/nest/nest-wallet.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf } from '../fields.ts';

/** Money that goes into a wallet or, where it is paid out, is taken from it. */
export interface Movement {
  readonly on: Date;
  readonly amount: Amount;
  readonly isPaidOut?: boolean;
  /** What the member reads about it. */
  readonly source: string;
}

export function walletPath(member: string): string {
  return `LocalPlatform/Wallet/${member}`;
}

/** What has moved in a member's wallet, the first first. */
export function walletHistory(database: RecordTree, member: string): WalletTransaction[] {
  return Object.values(fieldsOf(database.read(walletPath(member)))) as WalletTransaction[];
}

/** The line that a movement adds to a wallet's history. */
export function walletLine(
  history: readonly WalletTransaction[],
  { on, amount, isPaidOut = false, source }: Movement,
) {
  const before = history.at(-1)?.availableBalance;
  const after = isPaidOut ? differenceText(before, amount) : totalText([before, amount]);
  return {
    UpdatedAt: on.toISOString(),
    transactionType: isPaidOut ? 1 : 2,
    source,
    amount: Number(amount),
    availableBalance: Number(after),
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

/** Takes a payment from a member's wallet; false when there is not enough in it. */
export function payFromWallet(
  database: RecordTree,
  member: string,
  amount: Amount,
  source: string,
): boolean {
  const history = walletHistory(database, member);
  const held = decimal(history.at(-1)?.availableBalance);
  if (!held?.gte(decimal(amount) ?? 0)) return false;
  const payment = { on: new Date(), amount, isPaidOut: true, source };
  database.push(walletPath(member), walletLine(history, payment));
  return true;
}
