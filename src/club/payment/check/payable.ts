import type { Observable } from 'rxjs';
import type { KeyRange } from '../../../services/cloud/database.ts';
import { type AnyAmount, asMoney, isSameAmount } from '../../money/money.ts';
import type { PaymentFields } from '../amounts/payment-fields.ts';

/** The record that a payment changes, or the part of it that is paid separately. */
export interface PaidRecord {
  /** Database path of the place, booking or bill. */
  readonly path: string;
  /** A child of the record: "MonthlySession/Mar-2025". */
  readonly part?: string;
  /** As the member knows it: "Junior Tennis (Mia Hartley)". */
  readonly name: string;
}

/** What a payment is for, and how the app finds out whether it has arrived. */
export type PaymentTarget = PaidRecord &
  ArrivalTexts &
  (
    | {
        readonly notPayableReason: NotPayableReason<never>;
        /** Set this if `notPayableReason` only needs some of the record's children. */
        readonly children?: KeyRange;
      }
    /** Emits once the payment is confirmed, if the record alone doesn't show it. */
    | { readonly confirmation: Observable<unknown> }
  );

/** For payments that don't show on the home screen. */
interface ArrivalTexts {
  /** "Your court is booked." Replaces the general text once the payment has arrived. */
  readonly arrivedText?: string;
  /** Where the member finds it then: "Booking History", or "Family > Membership". */
  readonly shownIn?: string;
}

/** Something to check just before taking money for it. */
export interface Payable extends PaidRecord, ArrivalTexts {
  readonly notPayableReason: NotPayableReason<never>;
  /**
   * The price that the member sees. A payment stops if the club has changed it. "none" is for
   * records without a price, such as a hold of a court slot.
   */
  readonly price: ExpectedPrice | 'none';
  /** Set this if the record at `path` contains other families' details. It leaves them out. */
  readonly record?: Observable<object | null>;
}

export interface ExpectedPrice {
  readonly shown: AnyAmount;
  /** Reads the current price from the fresh record. By default, it's the amount due. */
  readonly current?: (record: never) => AnyAmount;
}

/** Why something can't be paid any more. */
export interface NotPayable {
  /**
   * Only "paid" confirms a payment. "closed" is everything else: the member has cancelled it on
   * another phone, the club has withdrawn it, or someone else has it now.
   */
  readonly kind: 'paid' | 'closed';
  /** Follows the name: "has already been paid". */
  readonly text: string;
}

/** Returns undefined if it can still be paid. */
export type NotPayableReason<Stored extends object> = (
  part: PayablePart | undefined,
  record: Stored | undefined,
  payable: PaidRecord,
) => NotPayable | undefined;

/** A place, or one of its months, dates or installments. */
interface PayablePart extends PaymentFields {
  readonly IsActive?: boolean;
  /** False while the club holds an installment back. */
  readonly IsAvailable?: boolean;
}

export function closed(text: string): NotPayable {
  return { kind: 'closed', text };
}

/** For records with the usual payment fields. */
export function alreadyPaidReason(part: PaymentFields | undefined): NotPayable | undefined {
  switch (part?.AmountPayStatus) {
    case 'Paid':
      return paidReason(part.AmountPaid);
    case 'Pending Verification':
      return { kind: 'paid', text: 'has already been paid, and the club is checking the payment' };
    default:
      return undefined;
  }
}

/** The member may have confirmed something free, so don't speak of a payment. */
export function paidReason(amount: AnyAmount): NotPayable {
  const text = isSameAmount(amount, 0) ? 'has already been confirmed' : 'has already been paid';
  return { kind: 'paid', text };
}

/**
 * For a booked place. Checks that the place and the part that is paid are still booked, and that the
 * part is unpaid.
 */
export const notDueReason: NotPayableReason<{ readonly IsActive?: boolean }> = (part, place) => {
  if (place?.IsActive !== true || !part) return closed('is no longer booked');
  const reason = alreadyPaidReason(part);
  if (reason) return reason;
  // Many records lack these fields.
  if (part.IsActive === false) return closed('is no longer booked');
  return part.IsAvailable === false ? closed('has been cancelled') : undefined;
};

/**
 * Returns why the price stops a payment. Without this check, a price such as "on request" would
 * count as zero, and the place as paid.
 */
export function priceReason(
  { price }: Pick<Payable, 'price'>,
  part: PaymentFields | undefined,
  record: object | undefined,
): NotPayable | undefined {
  if (price === 'none') return undefined;
  const current = price.current ? price.current(record as never) : part?.AmountDue;
  if (!asMoney(current)) return closed('has no set price. Please contact the club');
  return isSameAmount(current, price.shown) ? undefined : closed('has changed price');
}

/** The part of the record that contains the payment fields. */
export function paymentFieldsOf(
  record: object | null,
  { part = '' }: Pick<PaidRecord, 'part'>,
): PayablePart | undefined {
  const keys = part.split('/').filter(Boolean);
  return keys.reduce<unknown>(childOf, record ?? undefined) as PayablePart | undefined;
}

function childOf(node: unknown, key: string): unknown {
  return typeof node === 'object' && node ? (node as Record<string, unknown>)[key] : undefined;
}
