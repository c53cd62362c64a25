import { enrolmentKeysOf } from '../../../src/club/enrolment/payment/session-payment-request.ts';
import { type Dues, isPaidOrPending } from '../../../src/club/payment/dues/dues.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { memberName } from '../people.ts';
import { getPlace } from '../sessions/places.ts';
import type { PaidItem } from './session-request.ts';

/** What an item pays, as the club's records have it: a place, or a month, date or installments of it. */
export function paidParts(database: RecordTree, item: PaidItem): readonly (Dues | undefined)[] {
  const place = getPlace(database, enrolmentKeysOf(item));
  if (item.MonthlySessionKey) return [place?.MonthlySession?.[item.MonthlySessionKey]];
  if (item.WeeklySessionKey) return [place?.WeeklySession?.[item.WeeklySessionKey]];
  const installments = Object.entries(place?.Installment ?? {});
  if (!installments.length) return [place];
  return installments
    .filter(([key]) => !item.Installment || key in item.Installment)
    .map(([, installment]) => installment);
}

/** Why money can't be taken for them, for the member to read. */
export function validateDues(database: RecordTree, items: readonly PaidItem[]): string | undefined {
  for (const item of items) {
    const parts = paidParts(database, item);
    const whose = `${item.SessionName} for ${memberName(database, item.ParentClubKey, item.MemberKey)}`;
    const isHeld = getPlace(database, enrolmentKeysOf(item))?.IsActive === true;
    if (!isHeld || parts.some((part) => !part)) return `${whose} isn't booked.`;
    if (parts.some((part) => part && isPaidOrPending(part)))
      return `${whose} has already been paid.`;
  }
  return undefined;
}
