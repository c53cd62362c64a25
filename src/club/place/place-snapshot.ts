import { daysBetween } from '../../services/calendar/calendar-day.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { isPaidOrPending, type PaymentFields } from '../payment/amounts/payment-fields.ts';
import {
  mergesForAllCopies,
  mergesForCopies,
  type PlaceCopy,
  type PlaceCopyPaths,
} from './place-copies.ts';

/** Shown if the club has removed the session since the page was opened. */
export const NOT_OFFERED = 'This session is no longer available';

/** The fields that show whether someone has a place, and what is paid of it. */
export interface PlaceStatus extends PaymentFields {
  readonly IsActive?: boolean;
  /** 2 means that the monthly subscription was cancelled. */
  readonly IsSubScribed?: number | string;
  /** The last day of what was booked. Only in the person's own copy. */
  readonly EndDate?: string;
}

/** Whether the person has the place now. After a cancelled subscription, they can book it again. */
export function isEnrolled(place: PlaceStatus | null | undefined): boolean {
  return place?.IsActive === true && !(Number(place.IsSubScribed || 0) > 1);
}

/** All copies of a place as they are now. Null if a copy doesn't exist. */
export type PlaceSnapshot = Readonly<Record<PlaceCopy, PlaceStatus | null>>;

const notBookedBefore: PlaceSnapshot = { session: null, coach: null, member: null };

/**
 * What counts for a new booking. Some clubs reuse a session's record for the next term. Payments
 * for a term that ended before don't pay for the new one.
 */
export function placeSince(startDate: string | undefined, place: PlaceSnapshot): PlaceSnapshot {
  const isFromEarlierTerm = daysBetween(place.member?.EndDate ?? '', startDate ?? '') > 0;
  return isFromEarlierTerm ? notBookedBefore : place;
}

/** Counts what is paid or pending: the place itself, and its months, dates and installments. */
export function countPaidParts(place: object | null): number {
  const parts = Object.values(place ?? {}).filter((value) => typeof value === 'object');
  const own = place && isPaidOrPending(place) ? 1 : 0;
  return parts.reduce((sum, part) => sum + countPaidParts(part as object | null), own);
}

/** Whether any part was already paid, or is pending, when the place is booked again. */
export function hasEarlierPayment(place: PlaceSnapshot): boolean {
  return Object.values(place).some((copy) => countPaidParts(copy) > 0);
}

/** The fields to save when someone books a place. */
interface NewPlaceFields {
  /** For the session's and the coach's copy. */
  readonly place: object;
  /** For the person's own copy. */
  readonly member: object;
  /** Parts that are paid separately, by kind and key, such as the `MonthlySession` entries. */
  readonly parts: Readonly<Record<string, Readonly<Record<string, object>> | undefined>>;
}

/**
 * Books a place for someone who may have had it before. Whatever they have already paid stays
 * paid.
 */
export function placeBookingMerges(
  paths: PlaceCopyPaths,
  { place, member, parts }: NewPlaceFields,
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
  const isNew = Object.values(before).every((copy) => copy === null);
  return [
    ...(isNew ? Object.values(paths).map((path) => ({ path, fields: noPayment })) : []),
    ...mergesForCopies(paths, {
      session: written(place),
      coach: written(place),
      member: written(member),
    }),
    ...entries.flatMap(({ path, fields }) => mergesForAllCopies(paths, fields, path)),
  ];
}

type PaidParts = Readonly<Record<string, Readonly<Record<string, PaymentFields>> | undefined>>;

/** The fields that belong to a payment, including the price that was paid. */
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

/** Removes a payment for an earlier term. The place's record may still have it. */
const noPayment = Object.fromEntries([...paymentFields].map((field) => [field, null]));

/** Use this to write to a place that is already paid. The payment on record stays as it is. */
export function withoutPaymentFields(copy: object): object {
  return Object.fromEntries(Object.entries(copy).filter(([name]) => !paymentFields.has(name)));
}
