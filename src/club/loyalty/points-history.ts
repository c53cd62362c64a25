/*
 * Turns raw loyalty transactions into rows of text that a page can show as they are. Each row gets
 * its direction from the transaction type, which also decides the wording around the activity and
 * the member's name. Values that can't be formatted become empty texts.
 */
import { localDateTime } from '../../services/calendar/local-date-time.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import type { LoyaltyTransaction } from '../../services/web/nest/nest-loyalty.ts';
import { moneyText } from '../money/money.ts';
import { pointTypeText } from './point-types.ts';

/** A transaction of points, formatted for the member. */
interface PointsRow {
  readonly time: string;
  /** "Rewarded for Weekly Session" */
  readonly about: string;
  /** "to Mia Hartley". Empty if the transaction names nobody. */
  readonly otherMember: string;
  /** "70.00" */
  readonly points: string;
  readonly isReward: boolean;
}

export function pointsRows(transactions: readonly LoyaltyTransaction[]): PointsRow[] {
  return safeFlatMap(transactions, (transaction) => {
    // Converted first, so that "2" counts as a reward too. Any other value, even a missing one,
    // reads as redeemed.
    const isReward = Number(transaction.TransactionType) === 2;
    const type = pointTypeText(transaction.typeCode);
    // Trimmed so that a name of only spaces counts as empty and leaves no lone "to" or "from" in
    // the row.
    const name = capitalised(asText(transaction.for_whom_member_name).trim());
    return {
      time: localDateTime(asText(transaction.UpdatedAt)) ?? '',
      about: `${isReward ? 'Rewarded' : 'Redeemed'}${type ? ` for ${type}` : ''}`,
      otherMember: name && `${isReward ? 'to' : 'from'} ${name}`,
      points: moneyText(transaction.actualAmount) ?? '',
      isReward,
    };
  });
}

/** Turns "mia hartley" into "Mia Hartley". */
function capitalised(name: string): string {
  // Matches a character with no other non-space before it, so "o'neil" becomes "O'neil" and not
  // "O'Neil". The other letters keep their case.
  return name.replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase());
}
