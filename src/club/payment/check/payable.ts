import type { Observable } from 'rxjs';
import { type Amount, decimal, differenceText, normalisedAmount } from '../../money/money.ts';
import type { Dues } from '../dues/dues.ts';

/** Something that is paid for, by the record that says how it stands. */
export interface Payable {
  /** Where a place, a booking or a bill lies. */
  readonly path: string;
  /** The part of it that has a payment of its own: "MonthlySession/Mar-2025". */
  readonly part?: string;
  /** As the member knows it: "Junior Tennis (Mia Hartley)". */
  readonly name: string;
  /** What the member is shown to owe for it, where the club may have changed that meanwhile. */
  readonly owed?: Amount;
  /** For a record that doesn't say in the usual way that it is paid. */
  readonly notPayableReason?: NotPayableReason<never>;
  /** Emits when its payment has arrived, for what the club's records don't tell. */
  readonly confirmation?: Observable<unknown>;
}

/**
 * Why money is no longer to be taken, in words that follow the name; none while it is. A feature
 * whose records say it in another way has a rule of its own.
 */
export type NotPayableReason<Stored extends object> = (
  part: Dues | undefined,
  record: Stored | undefined,
  payable: Payable,
) => string | undefined;

/** Where dues lie on the record as everywhere else. */
export function alreadyPaidReason(part: Dues | undefined): string | undefined {
  switch (part?.AmountPayStatus) {
    case 'Paid':
      return 'has already been paid';
    case 'Pending Verification':
      return 'has already been paid, and the club is checking the payment';
    default:
      return undefined;
  }
}

/** For a place that somebody has. */
export const notDueReason: NotPayableReason<{ readonly IsActive?: boolean }> = (
  part,
  place,
  { owed },
) => {
  if (place?.IsActive !== true || !part) return 'is no longer booked';
  const hasChanged = owed !== undefined && Number(differenceText(part.AmountDue, owed)) !== 0;
  return (
    alreadyPaidReason(part) ??
    (hasChanged ? 'has changed price' : undefined) ??
    (isPrice(owed) ? undefined : 'has no set price. Please contact the club')
  );
};

/** A text such as "on request" would count as nothing, and what it is for as paid. */
function isPrice(owed: Amount): boolean {
  return normalisedAmount(owed) === '' || decimal(owed) !== undefined;
}

/** The part of a payable's record that its payment is noted on. */
export function duesOf(
  record: object | null,
  { part = '' }: Pick<Payable, 'part'>,
): Dues | undefined {
  const keys = part.split('/').filter(Boolean);
  return keys.reduce<unknown>(childOf, record ?? undefined) as Dues | undefined;
}

function childOf(node: unknown, key: string): unknown {
  return typeof node === 'object' && node ? (node as Record<string, unknown>)[key] : undefined;
}
