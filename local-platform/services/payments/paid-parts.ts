/*
 * Connects the items of a payment request with the stored records that they pay for. paidParts
 * looks up those records, and validateDues uses it to decide whether every item can still be paid,
 * stopping at the first problem. Both only read.
 */
import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import {
  isPaidOrPending,
  type PaymentFields,
} from '../../../src/club/payment/amounts/payment-fields.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { memberName } from '../people.ts';
import { getPlace } from '../sessions/places.ts';
import type { PaidItem } from './session-request.ts';

interface PaidPart extends PaymentFields {
  readonly IsActive?: boolean;
  /** Only installments have this. */
  readonly IsAvailable?: boolean;
}

/** The records that an item pays for: a whole place, or a month, a date or installments of it. */
export function paidParts(database: RecordTree, item: PaidItem): readonly (PaidPart | undefined)[] {
  const place = getPlace(database, enrolmentKeysOf(item));
  // A missing month or date stays in the list as undefined, so that validateDues can tell it from
  // a part that exists.
  if (item.MonthlySessionKey) return [place?.MonthlySession?.[item.MonthlySessionKey]];
  if (item.WeeklySessionKey) return [place?.WeeklySession?.[item.WeeklySessionKey]];
  const installments = Object.entries(place?.Installment ?? {});
  if (!installments.length) return [place];
  // An item that names no installments pays for all of them. Otherwise only the named keys are
  // kept.
  return installments
    .filter(([key]) => !item.Installment || key in item.Installment)
    .map(([, installment]) => installment);
}

/** Returns a message for the member if an item can't be paid. */
export function validateDues(database: RecordTree, items: readonly PaidItem[]): string | undefined {
  for (const item of items) {
    const parts = paidParts(database, item);
    const description = `${item.SessionName} for ${memberName(database, item.ParentClubKey, item.MemberKey)}`;
    const place = getPlace(database, enrolmentKeysOf(item));
    // The place must be explicitly active, while a part without the field counts as active.
    const isBooked = place?.IsActive === true && parts.every((part) => part?.IsActive !== false);
    if (!isBooked || parts.some((part) => !part)) return `${description} isn't booked.`;
    // Payment is checked before availability, so a paid installment that was later cancelled is
    // reported as paid.
    if (parts.some((part) => part && isPaidOrPending(part)))
      return `${description} has already been paid.`;
    if (parts.some((part) => part?.IsAvailable === false))
      return `${description} has been cancelled.`;
  }
  return undefined;
}
