import type { FamilyMember } from '../../member/family.ts';
import { fullName } from '../../member/full-name.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import type { MemberHolidayCamp } from '../member-camp.ts';

/** A place as the basket and the pages behind it know it. */
export interface FamilyCampPlace extends MemberHolidayCamp {
  /** The camp's key. */
  readonly $key: string;
  readonly MemberKey: string;
  /** The signed-in member, for a child; otherwise empty. */
  readonly ParentMemberKey: string;
  /** The signed-in member's, also for a child. */
  readonly MemberClubKey: string;
  /** A child's first name; empty for the signed-in member. */
  readonly Name: string;
  readonly UserName: string;
  /** The payment services tell the members by another field. */
  readonly IsHolidayCampMember: false;
}

/** The places that wait to be paid. The count on the tab bar is theirs too. */
export function inBasket<Place extends MemberHolidayCamp>(places: readonly Place[]): Place[] {
  return places.filter(
    ({ IsActive, AmountPayStatus }) => IsActive === true && AmountPayStatus === 'Due',
  );
}

export function familyCampPlace(
  place: MemberHolidayCamp & { readonly $key: string },
  { key, record }: FamilyMember,
  member: PersonKeys,
): FamilyCampPlace {
  const isOwn = key === member.memberKey;
  return {
    ...place,
    Key: place.$key,
    MemberKey: key,
    ParentMemberKey: isOwn ? '' : member.memberKey,
    MemberClubKey: member.clubKey,
    Name: isOwn ? '' : record.FirstName,
    UserName: fullName(record),
    IsHolidayCampMember: false,
  };
}
