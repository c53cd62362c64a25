import { isPaidOrPending } from '../../payment/amounts/payment-fields.ts';
import type { PlaceSnapshot } from '../../place/place-snapshot.ts';
import { sessionMonths } from '../../session/session-months.ts';
import type { MemberSession } from '../enrolment-record.ts';
import type { NewPlace } from './new-place.ts';

const SEVEN_DAYS = 7 * 24 * 60 * 60 * 1000;

/**
 * The unpaid months that nobody owes, because the parent first chose too early a month, and now
 * books the place again from a later one. After a week, unpaid months are real debts.
 */
export function mistakenMonths(
  { session, monthly }: Pick<NewPlace, 'session' | 'monthly'>,
  before: PlaceSnapshot,
  now: number,
): string[] {
  const copies = Object.values(before) as (MemberSession | null)[];
  const bookedAt = (before.member as MemberSession | null)?.UpdatedDate ?? 0;
  if (now - bookedAt > SEVEN_DAYS) return [];
  const months = sessionMonths(session).map(({ DBProp }) => DBProp);
  return months.slice(0, Math.max(months.indexOf(monthly.month?.DBProp ?? ''), 0)).filter((key) => {
    const entries = copies.flatMap((copy) => copy?.MonthlySession?.[key] ?? []);
    return entries.some(({ IsActive }) => IsActive === true) && !entries.some(isPaidOrPending);
  });
}
