import type { FamilyMember } from '../../member/family.ts';
import { fullName } from '../../member/full-name.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import type { PlaceLocation } from '../../place/places-at-own-venue.ts';
import type { MemberHolidayCamp } from '../member-camp.ts';

/** A place for the basket and the pages that it opens. */
export interface FamilyCampPlace extends MemberHolidayCamp {
  /** The camp's key. */
  readonly $key: string;
  readonly MemberKey: string;
  /** The signed-in member's key for a child, otherwise empty. */
  readonly ParentMemberKey: string;
  /** Where the person's copy of the place is stored. Mostly the signed-in member's club. */
  readonly MemberClubKey: string;
  /** A child's first name; empty for the signed-in member. */
  readonly Name: string;
  readonly UserName: string;
  /** Always false. The payment services recognise these members by `SignedUpType`. */
  readonly IsHolidayCampMember: false;
}

/** The unpaid places. The tab bar shows how many there are. */
export function inBasket<Place extends MemberHolidayCamp>(places: readonly Place[]): Place[] {
  return places.filter(
    ({ IsActive, AmountPayStatus }) => IsActive === true && AmountPayStatus === 'Due',
  );
}

export function familyCampPlace(
  place: MemberHolidayCamp & PlaceLocation & { readonly $key: string },
  { key, record }: FamilyMember,
  member: PersonKeys,
): FamilyCampPlace {
  const isOwn = key === member.memberKey;
  return {
    ...place,
    Key: place.$key,
    MemberKey: key,
    ParentMemberKey: isOwn ? '' : member.memberKey,
    MemberClubKey: place.MemberClubKey ?? member.clubKey,
    Name: isOwn ? '' : record.FirstName,
    UserName: fullName(record),
    IsHolidayCampMember: false,
  };
}
