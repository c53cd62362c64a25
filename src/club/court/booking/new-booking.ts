/*
 * Builds the record for one booked slot. It merges the fixed starting values, the first member's
 * key and name, the slot, and the members, with the slot and each member under a key from
 * `newKey`.
 */
import { withoutNullish } from '../../../services/cloud/without-nullish.ts';
import type { BookedMember, BookedSlot, CourtBooking } from '../slots/booked-slots.ts';

/** A booking of one slot, as stored in the database. The first member is the one who books. */
export function newBooking(
  slot: BookedSlot,
  members: readonly BookedMember[],
  newKey: () => string,
  BookTime = Date.now(),
): Required<CourtBooking> & Readonly<Record<string, unknown>> {
  // With an empty list, `booker` is undefined: the key becomes '' and the name a single space.
  const [booker] = members;
  return {
    AmountPaystatus: 'Paid',
    IsActive: true,
    IsEnable: true,
    CreatedDate: '',
    UpdatedDate: '',
    BookTime,
    IsCancel: 'false',
    CancelTime: '',
    BookedMemberKey: booker?.MemberKey ?? '',
    BookedMemberName: `${booker?.FirstName ?? ''} ${booker?.LastName ?? ''}`,
    SlotInfo: { [newKey()]: withoutNullish({ ...slot, IsEnable: false }) as BookedSlot },
    Member: Object.fromEntries(
      members.map((member) => [newKey(), withoutNullish(member) as BookedMember]),
    ),
  };
}
