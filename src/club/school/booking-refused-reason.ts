import type { FamilyMember } from '../member/family.ts';
import { fullName } from '../member/full-name.ts';
import { isPaidOrPending } from '../payment/amounts/payment-fields.ts';
import type { OfferedSchoolSession } from './school-session-record.ts';

/** Returns why the chosen person can't get a place. The member sees this text. */
export function bookingRefusedReason(
  { Member: places = [], GroupSize }: Pick<OfferedSchoolSession, 'Member' | 'GroupSize'>,
  family: readonly FamilyMember[],
  chosen: string,
): string | undefined {
  // Only paid places count, even if they were cancelled afterwards.
  if (Number(GroupSize) <= places.filter(isPaidOrPending).length) {
    return 'No more places available to book';
  }
  if (!family.some(({ key }) => key === chosen)) {
    return 'Select a member to book a place for the session';
  }
  const due = places.find(
    ({ Key, AmountPayStatus, IsActive }) =>
      AmountPayStatus === 'Due' && IsActive === true && family.some(({ key }) => key === Key),
  );
  return (
    due && `Pay due amount for ${fullName(due)} from Dashboard to book another place, Thank you.`
  );
}
