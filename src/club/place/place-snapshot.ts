import type { Merge } from '../../services/cloud/merge.ts';
import { type Dues, isPaidOrPending } from '../payment/dues/dues.ts';
import {
  mergesForAllCopies,
  mergesForCopies,
  type PlaceCopy,
  type PlaceCopyPaths,
} from './place-copies.ts';

/** For a member who still sees a session that the club has taken away. */
export const NOT_OFFERED = 'This session is no longer available';

/** What is asked of a place that somebody may hold. */
export interface PlaceStatus extends Dues {
  readonly IsActive?: boolean;
  /** 2: a monthly subscription that was cancelled. */
  readonly IsSubScribed?: number | string;
}

/** Whether the place keeps its holder from taking it again, as a cancelled subscription doesn't. */
export function isEnrolled(place: PlaceStatus | null | undefined): boolean {
  return place?.IsActive === true && !(Number(place.IsSubScribed || 0) > 1);
}

/** How a place stands in each of its copies; null where there is none. */
export type PlaceSnapshot = Readonly<Record<PlaceCopy, PlaceStatus | null>>;

/** How much is paid or being checked of a place: of itself, its months, dates and installments. */
export function countPaidParts(place: object | null): number {
  const parts = Object.values(place ?? {}).filter((value) => typeof value === 'object');
  const own = place && isPaidOrPending(place) ? 1 : 0;
  return parts.reduce((sum, part) => sum + countPaidParts(part as object | null), own);
}

/** Whether something of a place was paid, or a payment is being checked, before it is taken again. */
export function hasEarlierPayment(place: PlaceSnapshot): boolean {
  return Object.values(place).some((copy) => countPaidParts(copy) > 0);
}

/** What is written when somebody takes a place. */
interface TakenPlace {
  /** For the session's and the coach's copy. */
  readonly place: object;
  /** For the person's own copy. */
  readonly member: object;
  /** What is paid one by one, by kind and key, such as the `MonthlySession` entries. */
  readonly parts: Readonly<Record<string, Readonly<Record<string, object>> | undefined>>;
}

/**
 * Gives a place to somebody who may have had it before. What is settled of it is not due again: the
 * place keeps its payment, and a month or an installment stays as it was paid.
 */
export function placeBookingMerges(
  paths: PlaceCopyPaths,
  { place, member, parts }: TakenPlace,
  before: PlaceSnapshot,
): Merge[] {
  const copies = Object.values(before).map((copy) => copy ?? {});
  const entries = Object.entries(parts).flatMap(([kind, entriesOfKind = {}]) =>
    Object.entries(entriesOfKind).map(([key, entry]) => {
      const isPaid = copies.some((copy) => isPaidOrPending((copy as PaidParts)[kind]?.[key] ?? {}));
      return { path: `${kind}/${key}`, fields: isPaid ? { IsActive: true } : entry, isPaid };
    }),
  );
  const isPaid = copies.some(isPaidOrPending) && entries.every((entry) => entry.isPaid);
  const written = (copy: object) => (isPaid ? withoutPaymentFields(copy) : copy);
  return [
    ...mergesForCopies(paths, {
      session: written(place),
      coach: written(place),
      member: written(member),
    }),
    ...entries.flatMap(({ path, fields }) => mergesForAllCopies(paths, fields, path)),
  ];
}

type PaidParts = Readonly<Record<string, Readonly<Record<string, Dues>> | undefined>>;

/** What a payment has settled, with the price that was paid. */
const paymentFields = new Set([
  'AmountDue',
  'AmountPaid',
  'AmountPayStatus',
  'TotalFeesAmount',
  'TransactionNo',
  'TransactionDate',
  'PaidBy',
  'IsVerified',
  'SessionFee',
  'IsPaid',
]);

/** Written over what was paid before, it leaves the payment as it is noted. */
export function withoutPaymentFields(copy: object): object {
  return Object.fromEntries(Object.entries(copy).filter(([name]) => !paymentFields.has(name)));
}
