import type { Observable } from 'rxjs';
import { type Amount, decimal, differenceText, normalisedAmount } from '../../money/money.ts';
import type { PaymentFields } from '../amounts/payment-fields.ts';

/** Something to pay for, with the record that shows whether it has been paid. */
export interface Payable {
  /** Database path of the place, booking or bill. */
  readonly path: string;
  /** A child of the record that is paid separately: "MonthlySession/Mar-2025". */
  readonly part?: string;
  /** As the member knows it: "Junior Tennis (Mia Hartley)". */
  readonly name: string;
  /**
   * The amount due that the page shows. Set it if the club can change the amount in the meantime.
   */
  readonly owed?: Amount;
  /** Set this if `AmountPayStatus` alone doesn't decide. */
  readonly notPayableReason?: NotPayableReason<never>;
  /** Emits once the payment is confirmed. Set this if the club's records don't show it. */
  readonly confirmation?: Observable<unknown>;
}

/**
 * Returns why something can't be paid any more, or undefined if it can. The text follows the name:
 * "has already been paid".
 */
export type NotPayableReason<Stored extends object> = (
  part: PaymentFields | undefined,
  record: Stored | undefined,
  payable: Payable,
) => string | undefined;

/** For records with the usual payment fields. */
export function alreadyPaidReason(part: PaymentFields | undefined): string | undefined {
  switch (part?.AmountPayStatus) {
    case 'Paid':
      return 'has already been paid';
    case 'Pending Verification':
      return 'has already been paid, and the club is checking the payment';
    default:
      return undefined;
  }
}

/** For a booked place. Checks that it's still booked, unpaid and at the same price. */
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

/** A price such as "on request" would otherwise count as zero, and the place as paid. */
function isPrice(owed: Amount): boolean {
  return normalisedAmount(owed) === '' || decimal(owed) !== undefined;
}

/** The part of the record that contains the payment fields. */
export function paymentFieldsOf(
  record: object | null,
  { part = '' }: Pick<Payable, 'part'>,
): PaymentFields | undefined {
  const keys = part.split('/').filter(Boolean);
  return keys.reduce<unknown>(childOf, record ?? undefined) as PaymentFields | undefined;
}

function childOf(node: unknown, key: string): unknown {
  return typeof node === 'object' && node ? (node as Record<string, unknown>)[key] : undefined;
}
