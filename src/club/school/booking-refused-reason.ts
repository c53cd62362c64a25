import type { FamilyMember } from '../member/family.ts';
import { fullName } from '../member/full-name.ts';
import { isPaidOrPending } from '../payment/dues/dues.ts';
import type { OfferedSchoolSession } from './school-session-record.ts';

/** Why no place can be booked for the chosen person, for the member to read. */
export function bookingRefusedReason(
  { Member: places = [], GroupSize }: Pick<OfferedSchoolSession, 'Member' | 'GroupSize'>,
  family: readonly FamilyMember[],
  chosen: string,
): string | undefined {
  // Only who has paid keeps others out, also once their place was given up.
  if (Number(GroupSize) <= places.filter(isPaidOrPending).length) {
    return 'No more places available to book';
  }
  if (!family.some(({ key }) => key === chosen)) {
    return 'Select a member to book a place for the sesion';
  }
  const due = places.find(
    ({ Key, AmountPayStatus, IsActive }) =>
      AmountPayStatus === 'Due' && IsActive === true && family.some(({ key }) => key === Key),
  );
  return (
    due && `Pay due amount for ${fullName(due)} from Dashboard to book another place, Thank you.`
  );
}
